using System.Numerics;
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Systems;
using Vorn.UI;

// What acts and their staging ask of parts that nobody has made yet. A member of the same name in the class itself takes precedence at once;
// whoever makes a class takes its lines from here.

namespace Vorn.Battle
{
    static class ComingForActs
    {
        extension(MagicSealSwordConditionFunction sword) { public bool needEffectReaction { get => false; set { } } }

        extension(ActSelectSelecting mind) { public int ContinuousActionCount => 1; }
        extension(Integrator scripts) { public bool IsBattleAICoreAlive(int uniqueId) => true; }

        extension(EffectEntityController effects) { public OrderedMap<BattleUnitData, ICalcResult>? ICalcResult { set { } } }
    }
}

namespace Vorn.UI
{
    static class ComingBattleMenus
    {
        extension(BattleUIManager)
        {
            public static Battle.BattlePlayerData? GetSelectedTarget() => null;
            public static void ForceExit() { }
            public static Node? MenuParent => null;
            public static void UpdateATBView(Battle.BattlePlayerData player, float value) { }
            public static bool IsForceWaiting() => false;
            public static bool IsEscape() => false;
            public static void SetCommandMessage(string message) { }
            public static void SetData(IReadOnlyList<Battle.BattlePlayerData> players, IReadOnlyList<Battle.BattleEnemyData> enemys, IReadOnlyList<Battle.BattleEnemyData> startEnemys) { }
            public static bool isViewUpdate { set { } }
        }
    }
}
