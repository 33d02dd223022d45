/*
 * Gives the battle's progress, act execution, utility and provider types neutral extension members
 * that answer null, false, true or an empty array, or do nothing. GetStatingAct and
 * SetBattleActData alone work with the execution they are called on, and nothing here stores state
 * of its own.
 */
using System.Numerics;
using Engine;
using Vorn.Battle.Effect;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.UI;

// What the frame of a battle asks of parts that nobody has made yet. A member of the same name in the class itself takes precedence at once;
// whoever makes a class takes its lines from here.

namespace Vorn.Battle
{
    static class ComingParts
    {
        extension(SerialBattleUtilityBase rules) { public BattleProgress? GetProgress() => null; }

        extension(BattleProgress progress)
        {
            public void Init() { }
            public void SetPreeMptive() { }
            public void NotActProgressTurn() { }
            public bool IsActSelectCheck(BattleUnitData unit) => false;
            // Null, not an empty list, stands for no stacked acts, so a caller must test before
            // walking the result.
            public List<BattleActData>? GetStackBattleActDatas() => null;
            public void UpdateAlways() { }
            public void Update() { }
            public void UpdateUI() { }
            public void ActExectionEndDelegate(BattleUnitData unit) { }
            public void ActFailEndDelegate() { }
            public void RemoveData(BattleUnitData unit) { }
            public void Clear() { }
        }

        extension(BattleActExection execution)
        {
            public bool GetStatingAct() => execution.inStagingBattleActData != null;
            public bool IsStackAct(BattleUnitData unit) => false;
            public bool IsUpdateUI() => true;
            // Passes the acts on one by one in list order. ForEach wants a method that takes a
            // single act, which picks the execution's own overload, so this does not call itself.
            public void SetBattleActData(List<BattleActData> acts) => acts.ForEach(execution.SetBattleActData);
            public void UpdateExection() { }
            public bool IsStackActByAbilityId(int abilityId, out BattleActData? act) { act = null; return false; }
            public void SetIsTargetAbilityCounter(bool value) { }
            public void SetDelegates(Action<BattleUnitData> actEnd, Action actFailEnd, Action updateUi) { }
            public void Clear() { }
        }

        extension(BattleProvider) { public static int[] GetGuardIds(BattlePlayerData member) => []; }
    }

    public static partial class BattleProvider;
}
