namespace Vorn.Battle;

// Signs of conditions lie over the figure.
partial class BattleSpriteEntity
{
    public partial ConditionEffectEntityController? ConditionEffectEntityController { get; set; }
}
