/*
 * Decides how the two sides meet and keeps the answer in fixedPreeMptiveState, so that later calls
 * of Calculation repeat it. A state set beforehand wins, then a wanted formation, then a draw by
 * weight among the ways the monster party allows. GetWeight reads the flags that Calculation
 * stores just before calling it.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using VornDebug;

namespace Vorn.Battle;

/// <summary>How the two sides meet. It is drawn once for a battle.</summary>
public sealed class BattlePopPlug
{
    public enum PreeMptiveState
    {
        /// <summary>
        /// Means undecided. The states from 0 on are indexes into kinds, the flags and the weights,
        /// so these must keep one order.
        /// </summary>
        Non = -1,
        Normal,
        PreeMptive,
        BackAttack,
        EnemyPreeMptive,
        EnemySideAttack,
        SideAttack,
    }

    static readonly string[] kinds = ["NORMAL", "PREEMPTIVE_ATTACK", "BACK_ATTACK", "ENEMY_PREEMPTIVE_ATTACK", "CROSS_FIRE", "SIDE_ATTACK"];

    int[] preeMptiveFlags = new int[kinds.Length];

    public PreeMptiveState fixedPreeMptiveState { get; set; } = PreeMptiveState.Non;

    public PreeMptiveState Calculation(MonsterParty? party, BattlePlayerData[] players, BattleEnemyData[] enemies)
    {
        if (fixedPreeMptiveState != PreeMptiveState.Non)
            return fixedPreeMptiveState;
        if ((PreeMptiveState)FightFlag.Formation is not PreeMptiveState.Non and var wanted)
            return fixedPreeMptiveState = wanted;
        // The patterns follow the order of the states, not their own numbers: BattlePattern5
        // stands at index 1, PreeMptive. Without a party each flag is 0.
        preeMptiveFlags = party is null
            ? new int[kinds.Length]
            :
            [
                party.BattlePattern1,
                party.BattlePattern5,
                party.BattlePattern2,
                party.BattlePattern6,
                party.BattlePattern3,
                party.BattlePattern4,
            ];
        int[] weights = GetWeight(players, enemies);
        if (Array.TrueForAll(weights, w => w == 0))
        {
            Log.Warn($"Monster party {party?.Id} has no way to meet the player; it meets him in the usual one");
            return fixedPreeMptiveState = PreeMptiveState.Normal;
        }
        return fixedPreeMptiveState = (PreeMptiveState)CommonUtility.GetRandWeight(weights);
    }

    /// <summary>One for each state. The stronger side surprises the other more often.</summary>
    public int[] GetWeight(BattlePlayerData[] players, BattleEnemyData[] enemies)
    {
        // Equal averages take the LOW constants.
        string strength = Level(players) > Level(enemies) ? "HIGH_WALKING_" : "LOW_WALKING_";
        var party = players.Select(p => p.ownedCharacterData).OfType<Data.User.OwnedCharacterData>().ToList();
        int[] weights = new int[kinds.Length];
        // A flag above 1 counts as 1, so it only opens or shuts a way: flag 3 with a constant of
        // 20 passes on 20, flag 0 passes on 0.
        for (int i = 0; i < kinds.Length; i++)
            weights[i] = PassiveContentManagement.Instance.GetPreeMptiveWeight(
                party,
                (PreeMptiveState)i,
                Math.Min(preeMptiveFlags[i], 1) * GameConstantIntUtility.GetValue1ByKey(strength + kinds[i])
            );
        return weights;
    }

    /// <summary>
    /// A missing parameter counts as level 0, and an empty side averages 0 instead of throwing.
    /// </summary>
    static double Level(BattleUnitData[] units) =>
        units.Select(u => u.BattleUnitDataInfo.Parameter?.ConfirmedLevel() ?? 0).DefaultIfEmpty().Average();

    public PreeMptiveState GetResult() => fixedPreeMptiveState;

    public void SetPreeMptiveState(PreeMptiveState state) => fixedPreeMptiveState = state;
}
