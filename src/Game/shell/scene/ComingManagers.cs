using Engine;

// Whom the parts of the main game drive, as far as they need an answer, until somebody has made them. Whoever makes one takes its class from here into its own folder.

namespace Vorn.Battle
{
    /// <summary>A battle. So far the party gets away from every one at once.</summary>
    public sealed partial class BattleController : Component
    {
        public enum AfterGameOverScene { None, LoadData, Title }

        bool isEnd;

        public AfterGameOverScene afterGameOverScene { get; set; }
        internal BattleEndJugment.ResultType Jugment { get; set; } = BattleEndJugment.ResultType.Escape;

        public void StartBattle(InstantiateManager instances, bool isArBattle, bool useArBackGround, int colosseumBetItemId)
        {
            Log.Info($"Battles are not there yet: the party gets away from monster party {instances.MonsterParty}");
            System.Fade.FadeManager.Instance?.FadeOut(0); // a battle leaves the screen covered
            isEnd = true;
        }
        public void UpdateBattle() { }
        public void Exit(bool assetUnload) => (isEnd, PrevBattleEndType) = (false, Jugment);
        /// <summary>For scenes that follow a fight.</summary>
        public static BattleEndJugment.ResultType PrevBattleEndType { get; private set; }
        public bool IsBattleEnabled() => isEnd;
        public bool IsBattlePlay() => false;
        public bool IsBattleEnd() => isEnd;
        public BattleEndJugment.ResultType GetBattleJugment() => Jugment;
    }

    /// <summary>How a battle ended.</summary>
    public sealed partial class BattleEndJugment
    {
        public enum ResultType { None, Win, Lose, Escape, Forced, Restart, ForcedOnSave }
        /// <summary>The battle begins anew.</summary>
        public void RestartBattle() { }
        public ResultType resultType { get; private set; }
        public void Force() => resultType = ResultType.Forced;
    }

    /// <summary>Where the party's members stand in one battle.</summary>
    public sealed partial class BattlePlayerInstanceData { public List<Data.User.Corps> corpsList { get; } = []; }

    /// <summary>Monsters and ground of one battle.</summary>
    public sealed partial class InstantiateManager
    {
        public int MonsterParty { get; private init; }
        public static InstantiateManager Create(int monsterParty, int backgroundAssetId) => new() { MonsterParty = monsterParty };
        public bool UpdateLoad() => true;
        public int battleBackGroundAssetId { get; set; }
        public Data.Master.MonsterParty? GetMonsterParty() => Data.Master.MasterManager.GetData<Data.Master.MonsterParty>(MonsterParty);
        public BattlePlayerInstanceData? battlePlayerInstanceData { get; set; }
    }
}

namespace Vorn.UI
{
    /// <summary>The large map of a place.</summary>
    public static class ExpandMinimapUIManager
    {
        public static void Show(Action onClose, Action onRequestGps)
        {
            Log.Info("The large map is not there yet");
            onClose();
        }
    }

    /// <summary>What the keys do on the field.</summary>
    public static class FieldHelpClient
    {
        public static void Open(Action onCancelAction)
        {
            Log.Info("The help is not there yet");
            onCancelAction();
        }
    }

    partial class MapUIManager
    {
        /// <summary>What the map of the world shows here; nothing where there is none.</summary>
        public static IEnumerator<Wait> SetupGpsAsset(Action<Gps.GpsData?> callback)
        {
            Log.Info("The map of the world is not there yet");
            callback(null);
            yield break;
        }
    }
}

namespace Vorn.UI.Gps
{
    /// <summary>The map of the world as it is asked for.</summary>
    public sealed class GpsData
    {
        public bool UseMagic { get; set; }
        public bool UseCommand { get; set; }
        public int CurrentAreaId { get; set; }
    }

    /// <summary>The map of the world.</summary>
    public static class GpsMenuUIManager { public static void Show(GpsData gpsData, Action onClose, bool isFromExpandMinimap, Action onRequestExpandMinimap) => onClose(); }
}

namespace Vorn.Scene
{
    partial class SecondMenu
    {
        /// <summary>Without maps and help the player stays on the field.</summary>
        internal static bool HasScreens { get; set; }
    }
}
