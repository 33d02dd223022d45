/*
 * Passes the default attack on to ActSelect, or gives the act back unchanged when there is none;
 * the first attack does nothing unless overridden.
 */
namespace Vorn.Battle;

partial class ActSelectBaseController
{
    public BattleActData GetDefaultAttack(BattleActData actData) => ActSelect?.GetDefaultAttack(actData) ?? actData;

    public virtual void ActSelectFirstAttack() { }
}
