/*
 * A party member must be in the order before IsActSelectCheck is asked; other units need just that
 * check.
 */
namespace Vorn.Battle;

partial class BattleProgressATB
{
    public override bool IsNextTurn(BattleUnitData unit) =>
        (unit is not BattlePlayerData member || IsOrder(member)) && IsActSelectCheck(unit);
}
