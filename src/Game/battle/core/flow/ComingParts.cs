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
            public void SetBattleActData(List<BattleActData> acts) => acts.ForEach(execution.SetBattleActData);
            public void UpdateExection() { }
            public bool IsStackActByAbilityId(int abilityId, out BattleActData? act) { act = null; return false; }
            public void SetIsTargetAbilityCounter(bool value) { }
            public void SetDelegates(Action<BattleUnitData> actEnd, Action actFailEnd, Action updateUi) { }
            public void Clear() { }
        }

        extension(EffectEntityController effects)
        {
            public void Clear() { }
        }

        extension(BattleProvider) { public static int[] GetGuardIds(BattlePlayerData member) => []; }
    }

    partial class EffectEntityController(EffectController effectController) { public EffectController EffectController => effectController; }
    public static partial class BattleProvider;
    public sealed partial class ActSelectPlayerController : ActSelectBaseController;
    public sealed partial class ActSelectEnemyController : ActSelectBaseController;

    public sealed partial class ActSelectNon : ActSelect;
}

namespace Vorn.Battle.Effect
{
    /// <summary>Plays effects in the battle's scene.</summary>
    public sealed partial class EffectController : Component
    {
        public partial BattleBackgroundController BattleBackgroundController { get; set; }
        public void Init() => BattleBackgroundController.CreateInstance();
    }
}

namespace Vorn.UI
{
    /// <summary>What the battle brought.</summary>
    public sealed partial class ResultUIManager : SingletonComponent<ResultUIManager>
    {
        public void Show(Data.BattleResultData data, bool isReverse) { }
        public bool IsFinish() => true;
        public void Close() { }
    }
}
