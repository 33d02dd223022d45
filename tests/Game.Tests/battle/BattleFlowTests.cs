/*
 * Plays whole fights in the running game and checks what is left of them on the field, in a saved
 * game or at the title. Each test opens a PlayedBattle, changes hit points, gil or flags by hand,
 * and lets time run with Until or Pass until a battle state or the field is reached; leaving the
 * using block closes the fight. PlayedBattle's static members and UserDataManager.Instance show
 * the same shared game, so whatever a test compares with has to be read before the fight is
 * decided.
 */
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>From the field into a fight, through it, and whatever way it ends.</summary>
[Trait("Speed", "Slow")]
public sealed class BattleFlowTests
{
    /// <summary>
    /// Looked up anew at each use, so that after a load or a restart the tests read the instance
    /// that is current then.
    /// </summary>
    static UserDataManager Data => UserDataManager.Instance;

    [Fact]
    public void What_a_won_fight_brings_is_the_partys_on_the_field()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var enemies = PlayedBattle.Enemies;
        Assert.Equal((2, 3), (PlayedBattle.Players.Length, enemies.Length));
        // Read before anybody falls, because rewards are checked as differences and the starting
        // values are whatever the game begins with.
        var (gil, exp, wins) = (Data.OwendGil, Data.OwnedCharacterList[0].CurrentExp, Data.WinCount);
        // The wound is given to the unit in battle and looked for below on the owned character: 7
        // there shows that hit points are carried over even after a victory.
        PlayedBattle.Players[1].BattleUnitDataInfo.Parameter!.CurrentHP = 7;
        // Sets the drop by hand, so that chance has no say; the count of item 3 must then rise by
        // exactly three.
        PlayedBattle.Parts.BattleItemDropPlug.SetLotData(new(3, 3));
        // Null means that the party owns none yet, which counts as 0.
        int potions = Data.SearchOwnedItem(3)?.Count ?? 0;
        PlayedBattle.Fell(enemies);
        battle.Until(BattleState.WinResult);
        battle.LeaveResult();
        Assert.Equal(gil + enemies.Sum(e => e.MonsterMaster!.Gill), Data.OwendGil);
        // Experience is divided among the two members in whole numbers, so a sum of 15 would give
        // 7 to each, while the gil above goes undivided to the party.
        Assert.Equal(exp + enemies.Sum(e => e.MonsterMaster!.Exp) / 2, Data.OwnedCharacterList[0].CurrentExp);
        Assert.Equal(
            (wins + 1, potions + 3, 7),
            (Data.WinCount, Data.SearchOwnedItem(3)!.Count, Data.OwnedCharacterList[1].Parameter.CurrentHP)
        );
        Assert.False(PlayedBattle.Parts.isBattle);
    }

    [Fact]
    public void Whoever_flees_keeps_his_wounds_and_gains_nothing()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var (gil, escapes) = (Data.OwendGil, Data.EscapeCount);
        PlayedBattle.Players[0].BattleUnitDataInfo.Parameter!.CurrentHP = 5;
        // The condition is put on both members directly, so the escape depends neither on held
        // keys nor on chance.
        foreach (var player in PlayedBattle.Players)
            BattleUtility.AddCondition(player.BattleUnitDataInfo.Parameter!, ConditionType.Escape, false);
        battle.Until(() => PlayedBattle.Now == State.Player, 8);
        Assert.Equal((gil, escapes + 1, 5), (Data.OwendGil, Data.EscapeCount, Data.OwnedCharacterList[0].Parameter.CurrentHP));
        // The Escape condition belongs to the fight only; left on a character, it would go with
        // him into the next one.
        Assert.All(Data.OwnedCharacterList, c => Assert.Empty(c.Parameter.CurrentConditionList));
    }

    /// <summary>Elsewhere the same key chooses.</summary>
    [Fact]
    public void The_key_for_the_next_friend_is_told_while_another_one_waits()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        // Holds the monsters back, so that no blow disturbs the choice while the members' turns
        // come up.
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        static bool IsTold() => Scenes.Any<BattlePlayerInfomationController>()!.Node.Find("nextFriendIcon")!.IsShown;
        battle.Until(static () => BattleUIManager.GetSelectedTarget() is not null);
        Assert.False(IsTold());
        // The first member is still undecided here, so the icon can only appear because the second
        // has become ready too.
        battle.Until(IsTold);
        var first = BattleUIManager.GetSelectedTarget();
        battle.Press(Key.Return);
        Assert.NotEqual(first, BattleUIManager.GetSelectedTarget());
        Assert.True(IsTold());
        battle.Press(Key.DownArrow, Key.Z); // he braces, and only the first one is left
        battle.Until(() => BattleUIManager.GetSelectedTarget() == first);
        // A moment for the display to follow the new selection before the icon is looked at.
        battle.Pass(.1f);
        Assert.False(IsTold());
    }

    [Fact]
    public void After_a_defeat_the_newest_saved_game_goes_on()
    {
        // Saves to slot 3 before the fight. The test doesn't await anything, so it insists that
        // the save is complete when the call returns.
        using var battle = new PlayedBattle(2, members: [1, 2], prepare: _ =>
            Assert.True(SaveSlotManager.Instance.Save(3).IsCompletedSuccessfully)
        );
        // These 500 gil come after the save and mark the unsaved game: they must be gone once the
        // saved one is loaded.
        Data.OwendGil += 500;
        static bool IsTold(string sign) => Scenes.Any<BattleMenuController>()!.Node.Find($"signs/{sign}")!.IsShown;
        Assert.True(IsTold("autoButton") && !IsTold("nextKeys"));
        PlayedBattle.Fell(PlayedBattle.Players);
        battle.Until(BattleState.LoseResult);
        battle.Pass(.1f);
        Assert.DoesNotContain(new[] { "escapeButton", "autoButton", "pauseButton", "nextKeys" }, IsTold); // nothing counts yet
        // The key pressed next only counts once this sign is shown, hence the wait for it and not
        // just for LoseResult.
        battle.Until(static () => IsTold("nextKeys"));
        battle.Press(Key.Z);
        battle.Until(BattleState.GameOverPopup, 8);
        // Taken before the key that loads the game, so it still contains the 500.
        int gil = Data.OwendGil;
        battle.Press(Key.Z);
        battle.Until(() => PlayedBattle.Now == State.Player, 12);
        Assert.Equal(gil - 500, Data.OwendGil);
        Assert.All(Data.OwnedCharacterList, c => Assert.True(c.Parameter.CurrentHP > 0));
    }

    [Fact]
    public void After_a_defeat_without_a_saved_game_the_title_is_left()
    {
        using var battle = new PlayedBattle(2, members: [1]);
        SaveSlotManager.Instance = new(); // the game has saved itself on the way here
        PlayedBattle.Fell(PlayedBattle.Players);
        battle.Until(BattleState.LoseResult);
        // Lets the time go by in which a key doesn't count yet after a defeat.
        battle.Pass(3);
        battle.Press(Key.Z);
        battle.Until(BattleState.GameOverPopup, 8);
        battle.Press(Key.Z);
        battle.Until(() => Scenes.Active?.Name == "Title", 12);
        var field = FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kField);
        Assert.Same(field, FrontRenderTarget.Material!.Texture("_MainGameTex")); // the next game is seen
    }

    [Fact]
    public void Surprised_from_behind_the_party_stands_the_other_way_round_and_afterwards_as_before()
    {
        using var battle = new PlayedBattle(2, members: [1, 2], opening: BattlePopPlug.PreeMptiveState.BackAttack);
        Assert.All(PlayedBattle.Players, p => Assert.Equal(CorpsId.Back, p.corps!.Id));
        Assert.True(
            PlayedBattle.Players[0].BattleUnitDataInfo.BattleSpriteEntity!.Node.WorldPlace.X
                < PlayedBattle.Enemies[0].BattleUnitDataInfo.BattleSpriteEntity!.Node.WorldPlace.X
        );
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(BattleState.WinResult);
        battle.LeaveResult();
        // The corps was turned round for the fight only; the user data of both members must say
        // Front again.
        Assert.All(Data.corpsList.Take(2), c => Assert.Equal(CorpsId.Front, c.Id));
    }

    [Fact]
    public void A_fight_that_begins_anew_is_the_same_fight()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        int gil = Data.OwendGil;
        // Two changes made during the fight, gil and a wound, which the restart must both take
        // back.
        Data.OwendGil -= 10;
        PlayedBattle.Players[0].BattleUnitDataInfo.Parameter!.CurrentHP = 1;
        PlayedBattle.Parts.BattleEndJugment.RestartBattle();
        // Has to come first: the fight is in Play already, so waiting for Play alone would be over
        // before anything had begun anew.
        battle.Until(BattleState.RestartBattle);
        battle.Until(BattleState.Play, 10);
        battle.Pass(.5f);
        // Three monsters and two members as at the start, so the restart has not added a second
        // set of units to the first.
        Assert.Equal((gil, 3, 2), (Data.OwendGil, PlayedBattle.Enemies.Length, PlayedBattle.Players.Length));
        Assert.True(PlayedBattle.Players[0].BattleUnitDataInfo.Parameter!.CurrentHP > 1);
        Assert.Equal(BattleState.Play, PlayedBattle.Controller.State);
    }

    [Theory]
    [InlineData(BattleFlagType.NoResultNoSave, false, false)]
    [InlineData(BattleFlagType.NoExp, true, false)]
    [InlineData(BattleFlagType.NoFanfareNoResult, true, true)]
    public void Fights_of_the_story_may_count_for_less(BattleFlagType flag, bool keepsWounds, bool pays)
    {
        using var battle = new PlayedBattle(2, members: [1]);
        PlayedBattle.Parts.BattleFlagTypes = [flag];
        // The unhurt hit points are kept because a fight with NoResultNoSave must give them back,
        // whereas the other two flags leave the 5 set below.
        int gil = Data.OwendGil,
            hp = Data.OwnedCharacterList[0].Parameter.CurrentHP;
        PlayedBattle.Players[0].BattleUnitDataInfo.Parameter!.CurrentHP = 5;
        PlayedBattle.Fell(PlayedBattle.Enemies);
        // With these flags the fight goes back to the field by itself, so no result screen is
        // waited for or left.
        battle.Until(() => PlayedBattle.Now == State.Player, 10);
        Assert.Equal(keepsWounds ? 5 : hp, Data.OwnedCharacterList[0].Parameter.CurrentHP);
        Assert.Equal(pays, Data.OwendGil > gil);
    }

    [Fact]
    public void Nothing_of_a_fight_is_left_in_the_next()
    {
        using var battle = new PlayedBattle(2);
        var parts = PlayedBattle.Parts;
        // Takes the first map object that has a standing picture, since without one there would be
        // nothing to place beside the monsters.
        var (standing, enemies) = (
            MasterManager.GetList<Mapobject>().First(m => AssetSet.Get<Sprite>(m.AssetName, "Default_00") != null),
            parts.EnemyTransform!
        );
        parts.EventCommand.CreateNpcEntity(standing.Id);
        // Reads the children at each call, so the same question can be asked before and after the
        // second fight.
        bool StandsBy() => Array.Exists(enemies.Children.ToArray(), n => n.Name.StartsWith("BattleNpc"));
        Assert.True(StandsBy());
        parts.BattleOption.SetGameSpeed(.5f);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.LeaveResult();
        Assert.Empty(PlayedBattle.Parts.GetUnits());
        // Begins the second fight in the same running game; a new PlayedBattle would not show what
        // the first had left behind.
        battle.Begin(2);
        battle.Until(BattleState.Play, 10);
        Assert.False(StandsBy());
        Assert.Equal(1, PlayedBattle.Parts.BattleOption.timeScale);
    }
}
