namespace Vorn.Battle;

partial class ViewDamageEntity
{
    /// <summary>Called once, when the number goes.</summary>
    public void SetEndAnimationDelegate(Action end) => endAnimationDelegate = end;
}
