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
    /// <summary>HP of who strikes, in per cent: some blows come from wounds.</summary>
    public int Health { get; init; } = 100;

    /// <summary>Nobody in the game notices anything of it.</summary>
    public ResultController Run(int times) =>
        BattlePlugManager.Aside(() =>
        {
            var results = new ResultController();
            for (int i = 0; i < times; i++)
                results.SetValue(Strike(results.Rules));
            return results;
        });

    TrialResult Strike(RuleTrail rules)
    {
        MockBattle.Begin([Member], [(1, Monster)]);
        BattlePlugManager.Instance.RuleFollowed = rules.Note;
        BattleUnitData user = IsMonsterActing ? MockBattle.Monsters[0] : MockBattle.Party[0],
            target = IsMonsterActing ? MockBattle.Party[0] : MockBattle.Monsters[0];
        var own = user.BattleUnitDataInfo.Parameter!;
        own.CurrentHP = Math.Max(1, own.ConfirmedMaxHp() * Health / 100);
        var staging = new ActPreparation(Act(user, target)).Run();
        if (staging is UnexplodedActFunction)
            return new(HitType.Miss, 0, []);
        var functions = new FunctionGroupInfo(staging.BattleActData);
        functions.HitCalc(false, false);
        var results = functions.GetICalcResult();
        if (!results.ContainsKey(target) && results.Count > 0)
            target = results.Keys.First(); // it helps its own side
        var result = results.GetValueOrDefault(target);
        return new(
            result?.GetHitType() ?? HitType.Non,
            result?.GetValue(false) ?? 0,
            [.. target.BattleUnitDataInfo.Parameter!.CurrentConditionList]
        );
    }

    BattleActData Act(BattleUnitData user, BattleUnitData target) =>
        !IsMonsterActing && ActUtility.IsFight(Ability)
            ? BattleProvider.CreateFightActData(user, target, BattleActData.ActType.Normal)
            : new(user, [target], null, [Ability], BattleActData.ActType.Normal);
}
