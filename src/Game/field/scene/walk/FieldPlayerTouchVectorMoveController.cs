namespace Vorn.Map;

/// <summary>Walks in the direction in which a finger pulls.</summary>
public abstract partial class FieldPlayerTouchVectorMoveController : FieldPlayerController;
