using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.Tests;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>
/// A real battle in the real program, moved by hand: <c>new PlayedBattle(2, members: [1, 2])</c> begins the fight with monster party 2 from
/// the field and stops when it can be played.
/// Then press keys and let frames pass until something is true.
/// </summary>
sealed class PlayedBattle : IDisposable
{
    readonly PlayedField place;

    public Host Host => place.Host;
    public static BattleController Controller => Scenes.Any<BattleController>()!;
    public static BattlePlugManager Parts => BattlePlugManager.Instance;
    public static BattlePlayerData[] Players => Parts.GetPlayerUnits();
    public static BattleEnemyData[] Enemies => Parts.GetEnemyUnits();
    public static State Now => PlayedField.Now;

    /// <param name="members">Of the character table; the usual beginners when there are none.</param>
    /// <param name="prepare">Changes the party before it meets the monsters.</param>
    /// <param name="opening">How the two sides meet.</param>
    /// <param name="until">Where the fight is when the test gets it.</param>
    /// <param name="isTouch">Played by fingers.</param>
    public PlayedBattle(
        int monsterParty,
        int[]? members = null,
        Action<List<OwnedCharacterData>>? prepare = null,
        BattleState until = BattleState.Play,
        int ground = 0,
        BattlePopPlug.PreeMptiveState opening = BattlePopPlug.PreeMptiveState.Normal,
        bool isTouch = false
    )
    {
        place = new("####/#@.#/####", [], isTouch ? UseFingers : null);
        if (members != null)
            DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(
                members[0],
                members.ElementAtOrDefault(1),
                members.ElementAtOrDefault(2),
                members.ElementAtOrDefault(3),
                members.ElementAtOrDefault(4)
            );
        prepare?.Invoke(UserDataManager.Instance.OwnedCharacterList);
        Parts.BattlePopPlug.SetPreeMptiveState(opening);
        Begin(monsterParty, ground);
        Until(until, 10);
    }

    public void Dispose() => place.Dispose();

    /// <summary>The screens for fingers; only this host has them.</summary>
    static void UseFingers()
    {
        InputSettingUtility.SetTouchGamepadEnabled(false);
        InputSettingUtility.DestroyInstances();
        _ = UIResourceLoader.Instance; // knows the names from now on
        UIResourceLoader.Request<Template>(UIResourceLoader.GroupName.Menu, "save_popup"); // as their title does
    }

    /// <summary>Another fight, once the field is there again.</summary>
    public void Begin(int monsterParty, int ground = 0) =>
        Scenes
            .Any<MainGame>()!
            .GetEventProcedureHandle()!
            .EventEncount(MasterManager.GetData<MonsterParty>(monsterParty)!, true, ground, 0, 0);

    public void Until(BattleState state, float seconds = 5) => Host.Until(() => Controller.State == state, seconds);

    public void Until(Func<bool> test, float seconds = 5) => Host.Until(test, seconds);

    /// <summary>Seconds of the game.</summary>
    public void Pass(float seconds) => Host.Step((int)(seconds * 60));

    public void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Host.Tap(key);
            Host.Step(4);
        }
    }

    /// <summary>Through all that is told after a victory, to the field.</summary>
    public void LeaveResult()
    {
        for (int i = 0; i < 60 && Now != State.Player; i++)
        {
            Host.Tap(Key.Z);
            Host.Step(20);
        }
        if (Now != State.Player)
            throw new InvalidOperationException($"Still {Now}");
    }

    public void Save(string picture) => Host.Save(picture);

    /// <summary>Brings all monsters, or the party, to their end.</summary>
    public static void Fell(IEnumerable<BattleUnitData> units)
    {
        foreach (var unit in units)
            unit.BattleUnitDataInfo.Parameter!.CurrentHP = 0;
    }
}
