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
        extension(BattleFieldConditionController conditions)
        {
            public void Init() { }
            public void EntityUpdate() { }
        }

        extension(EventCommand command)
        {
            public void Init() { }
            public void SetAccessor(BattleController controller, Node players, Node enemies) { }
            public void SetIsBattlePlay(bool value) { }
            public void Update() { }
            public void Reset() { }
            public BattleEndJugment.ResultType resultType { set { } }
        }
    }
}

namespace Vorn.Management
{
    /// <summary>Tells of the next input, whatever it is.</summary>
    public sealed partial class DetectionScriptInputClient
    {
        public static DetectionScriptInputClient Instance { get; } = new();
        public bool IsDetection { get; private set; }
        public void Start(Action onInput) => onInput();
        public void Stop() => IsDetection = false;
    }

    public sealed partial class GameOverPopupClient
    {
        public static GameOverPopupClient Instance { get; } = new();
        /// <summary>Nobody can be asked yet: back to the title.</summary>
        public void Open(Action gotoLoad, Action gotoTitle) => gotoTitle();
        public void Close() { }
    }
}
