using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>What is seen of conditions in a real battle, and that nothing of it stays.</summary>
[Trait("Speed", "Slow")]
public sealed class ConditionLookTests
{
    const int furious = 137;

    [Fact]
    public void Conditions_are_seen_until_they_end()
    {
        using var battle = new PlayedBattle(1, [1, 2, 3, 4]);
        var member = PlayedBattle.Players[1];
        var figure = (BattlePlayerEntity)member.BattleUnitDataInfo.BattleSpriteEntity!;
        float Skin(Prop value) => figure.characterSR.GetFloat(value);
        int Images() => figure.characterSR.Node.Parent!.Children.ToArray().Count(c => c.Name == "image");
        int Signs() => figure.ConditionEffectEntityController!.GetEffectCount();
        var rows = member.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        var usual = figure.characterSR.bounds;

        (Condition Row, Func<bool> IsSeen)[] cases =
        [
            (ConditionUtility.First(ConditionType.Sleep)!, () => Signs() == 1 && !member.IsActable()),
            (ConditionUtility.First(ConditionType.Mineralization)!, () => Skin("_StoneLine") == 1),
            (ConditionUtility.First(ConditionType.SlowlyMineralization)!, () => Skin("_StoneLine") is > 0 and < 1),
            (MasterManager.GetData<Condition>(furious)!, () => Skin("_EnableOverrideSkin") == 1),
            (ConditionUtility.First(ConditionType.Blink)!, () => Images() == 2),
            (ConditionUtility.First(ConditionType.Rivodido)!, () => figure.GetTotalMovePos().Y > 0),
            (ConditionUtility.First(ConditionType.Child)!, () => figure.characterSR.bounds.Y < usual.Y),
        ];
        foreach (var (row, isSeen) in cases)
        {
            rows.Add(row);
            battle.Until(isSeen, 15);
            rows.Clear();
            battle.Until(() => !isSeen() && member.BattleUnitDataInfo.BattleConditionFunction.Count == 0, 15);
            member.BattleUnitDataInfo.Parameter.CurrentHP = int.MaxValue;
        }
        Assert.Equal((0, 0, 0f, 0f, 0f), (Signs(), Images(), Skin("_StoneLine"), Skin("_EnableOverrideSkin"), figure.GetTotalMovePos().Y));
        Assert.Equal(usual, figure.characterSR.bounds);
    }
}
