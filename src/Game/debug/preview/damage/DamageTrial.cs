using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.Battle.Damage;

/// <summary>What one blow came to.</summary>
/// <param name="Conditions">Those that the target suffers from then on.</param>
readonly record struct TrialResult(HitType Hit, int Value, Condition[] Conditions);

/// <summary>An act between a member and a monster that can be tried as often as one likes. It is prepared and reckoned as in a fight, but for what it costs.</summary>
sealed record DamageTrial(OwnedCharacterData Member, Monster Monster, Ability Ability, bool IsMonsterActing)
{
    /// <summary>Nobody in the game notices anything of it.</summary>
    public ResultController Run(int times) =>
        BattlePlugManager.Aside(() =>
        {
            var results = new ResultController();
            for (int i = 0; i < times; i++)
                results.SetValue(Strike());
            return results;
        });

    TrialResult Strike()
    {
        MockBattle.Begin([Member], [(1, Monster)]);
        BattleUnitData user = IsMonsterActing ? MockBattle.Monsters[0] : MockBattle.Party[0],
            target = IsMonsterActing ? MockBattle.Party[0] : MockBattle.Monsters[0];
        var staging = ParameterActFunctionManagment.CreateActFunction(Act(user, target));
        if (staging is UnexplodedActFunction)
            return new(HitType.Miss, 0, []);
        var sufferer = target.BattleUnitDataInfo.Parameter!;
        Condition[] before = [.. sufferer.CurrentConditionList];
        var functions = new FunctionGroupInfo(staging.BattleActData);
        functions.HitCalc(false, false);
        var results = functions.GetICalcResult();
        var result = results.GetValueOrDefault(target) ?? results.Values.FirstOrDefault();
        return new(result?.GetHitType() ?? HitType.Non, result?.GetValue(false) ?? 0, [.. sufferer.CurrentConditionList.Except(before)]);
    }

    BattleActData Act(BattleUnitData user, BattleUnitData target) =>
        !IsMonsterActing && ActUtility.IsFight(Ability)
            ? BattleProvider.CreateFightActData(user, target, BattleActData.ActType.Normal)
            : new(
                user,
                [target],
                null,
                [Ability],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.Non,
                BattleActData.ArmType.Non,
                BattleActData.ActAbilityType.Non
            );
}
