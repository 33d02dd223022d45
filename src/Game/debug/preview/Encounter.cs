using System.Fade;
using Engine;
using Vorn.Battle;
using Vorn.Battle.Damage;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Debugs;

/// <summary>With whom monsters are tried out, and how one fights them in earnest.</summary>
static class Encounter
{
    const string place = "saltmouth:1:20-59:1,2,3,4";

    static bool IsWalking => Scenes.Any<MainGame>() is { } game && game.CurrentState() == State.Player && game.IsPlayable(State.Player);

    /// <summary>Everybody who has joined; before a game all who will.</summary>
    public static List<OwnedCharacterData> Party
    {
        get
        {
            var all = UserDataManager.Instance.OwnedCharacterList;
            if (all.Count < 2 && Scenes.Any<MainGame>() is null)
                DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 4, 0);
            return all;
        }
    }

    /// <summary>A game is played, and no fight or scene; or none is played at all.</summary>
    public static bool IsPossible => Scenes.Any<MainGame>() is null || IsWalking;

    /// <summary>Where the monster is met first. Without a game that is played a new one begins, with a party as good as the monster.</summary>
    public static void Fight(Monster monster)
    {
        var party = MasterManager
            .GetList<MonsterParty>()
            .FirstOrDefault(p => Array.Exists(new BattleEnemyInstanceData(p).GetMonsterDatum(), m => m.Monster == monster));
        if (party is null)
            VornDebug.DebugUIManager.Say($"No row of monster_party has {RowNames.Monster(monster)}.");
        else if (IsWalking)
            Meet(party);
        else
            BeginFight(party, monster.Lv).Forget();
    }

    static void Meet(MonsterParty party) => Scenes.Any<MainGame>()?.GetEventProcedureHandle()?.EventEncount(party, true, 0, 0, 0);

    static async Task BeginFight(MonsterParty party, int level)
    {
        await BeginGame(place, () =>
        {
            foreach (var member in UserDataManager.Instance.OwnedCharacterList)
                PlayerDataController.Raise(member, level, 0);
        });
        await Wait.Until(() => IsWalking);
        Meet(party);
    }

    /// <summary>A new one, wherever the player is.</summary>
    /// <param name="place">As <see cref="DataInitializeManager.Beginning"/> tells.</param>
    public static async Task BeginGame(string place, Action? prepare = null)
    {
        FadeManager.Instance!.FadeOut(.2f);
        MainGame.StopSounds();
        await Wait.Until(FadeManager.Instance.IsStateFadeOut);
        string? beginning = DataInitializeManager.Beginning;
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Beginning = place;
        DataInitializeManager.Instance.Create();
        DataInitializeManager.Beginning = beginning;
        prepare?.Invoke();
        await Wait.For(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
    }
}
