namespace Vorn.InGame.Effects;

/// <summary>The map fades into black.</summary>
public sealed partial class EndingBlackAnimation : LitAnimation;
