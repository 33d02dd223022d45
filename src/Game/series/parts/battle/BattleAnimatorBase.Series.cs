namespace Vorn.Management;

partial class BattleAnimatorBase
{
    /// <summary>Called when the attack lands.</summary>
    public Action? HitEffectHandler { get; set; }
}
