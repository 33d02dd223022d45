namespace Vorn.Battle;

/// <summary>The figure of a unit in battle.</summary>
public abstract partial class BattleSpriteEntity : Entity.Entities
{
    public partial AnimStateController? AnimStateController { get; set; }
}
