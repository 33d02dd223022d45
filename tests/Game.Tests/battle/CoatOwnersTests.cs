/*
 * Plays battles against the boss_unsteered party with party members 1 to 4 and checks how the
 * wave's messages, its on-screen writing and the menu behave together. Each test first builds a
 * PlayedBattle, because the static Players, Enemies and Parts are then read for the running fight,
 * and disposes it on leaving. A test forces a situation by writing CurrentMode, hit points or the
 * gauge directly, then lets the battle run through Until, Pass and Press before asserting. Cursors
 * and IsDown turn the resulting state into values that can be compared.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Game.Tests.Battle;

/// <summary>The end of the last fight.</summary>
[Trait("Speed", "Slow")]
public sealed class CoatOwnersTests
{
    /// <summary>
    /// The first is written to CurrentMode, the second is a hit point threshold, and the third is
    /// the index read from ScenarioFlag1.
    /// </summary>
    const int lastOfAll = 7,
        notYetWeak = 1001,
        written = 184;

    [Fact]
    public void Everybody_is_on_his_feet_when_Ilse_writes()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        PlayedBattle.Fell(PlayedBattle.Players[..1]);
        // The fall has to register before the mode changes; otherwise the final check could pass
        // without anybody having been down.
        battle.Until(() => IsDown(PlayedBattle.Players[0]));
        ((Vorn.Data.EnemyCharacterParameter)PlayedBattle.Enemies[0].BattleUnitDataInfo.Parameter!).CurrentMode = lastOfAll;
        battle.Until(MessageWindowClient.Instance.IsPlaying, 20);
        battle.Pass(1);
        Assert.DoesNotContain(PlayedBattle.Players, IsDown);
    }

    /// <summary>She has to write its name, however strong somebody has become.</summary>
    [Fact]
    public void No_blow_ends_it_before_Ilse_has_written()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        var (member, wave) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        // Any damage takes the wave from 1001 to 1000 or less, which is how the wait after the
        // blow knows that it landed.
        Skirmish.Of(wave).CurrentHP = notYetWeak;
        ((Vorn.Data.PlayerCharacterParameter)Skirmish.Of(member)).AddtionalPower = 999;
        PlayedBattle.Parts.BattleProgress.SetActData(BattleProvider.CreateFightActData(member, wave, BattleActData.ActType.Normal));
        battle.Until(() => Skirmish.Of(wave).CurrentHP < notYetWeak, 20);
        // The flag must still become 1 after the strengthened blow, so a fight that ended on the
        // blow alone would fail here.
        battle.Until(() => DataStorage.Instance.Get("ScenarioFlag1", written) == 1, 60);
    }

    /// <summary>Keys turn its pages on the screens for fingers, too.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Her_name_for_it_stands_on_the_wave(bool isTouch)
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4], isTouch: isTouch);
        ((Vorn.Data.EnemyCharacterParameter)PlayedBattle.Enemies[0].BattleUnitDataInfo.Parameter!).CurrentMode = lastOfAll;
        // The number of messages is not fixed here: each round waits for one to play and presses
        // Z, until the writing exists.
        while (Scenes.Any<WaveWriting>() is null)
        {
            battle.Until(MessageWindowClient.Instance.IsPlaying, 20);
            battle.Press(Key.Z);
            battle.Pass(.5f);
        }
        var name = Scenes.Any<WaveWriting>()!.Node.Below<Label>()!;
        Assert.Equal(MessageManager.Instance!.GetMessage("MAP_EVENMOUTH"), name.Text);
        var wave = Vorn.UI.BattleCursorUtility.BoundsOf(PlayedBattle.Enemies[0]);
        var left = Vorn.UI.BattleCursorUtility.ToCanvas(new(wave.X, wave.Y));
        var right = Vorn.UI.BattleCursorUtility.ToCanvas(new(wave.Right, wave.Top));
        // The label must be at least 100 wide yet no wider than the wave, whose two corners are
        // converted to canvas coordinates first so that the widths are comparable.
        Assert.InRange(name.FullWidth, 100, right.X - left.X);

        battle.Pass(3.5f); // it is written from left to right
        List<Engine.Area> covered = [],
            windows = [];
        // A box that clips or is called "window" counts as a cover. Of the rest, a name such as
        // "w12" counts as a window; "window" itself could not match that pattern, since its second
        // character is no digit.
        foreach (var box in Scenes.Any<WaveWriting>()!.Node.Gather<Box>())
            if (box.Clips || box.Node.Name == "window")
                covered.Add(PlaceOf(box)); // by writing, or by her who leans out
            else if (box.Node.Name is ['w', >= '0' and <= '9', ..])
                windows.Add(PlaceOf(box));
        // The counts guard the overlap check below, which would pass trivially if either list were
        // empty.
        Assert.Equal((3, 30), (covered.Count, windows.Count));
        // Two areas overlap only if they do so on both axes. Comparisons are strict, so a cover
        // spanning 10 to 20 and a window spanning 20 to 30 merely touch and are accepted.
        Assert.All(windows, w => Assert.DoesNotContain(covered, l => l.X < w.Right && w.X < l.Right && l.Y < w.Top && w.Y < l.Top));

        static Engine.Area PlaceOf(Box box) => new(box.Offset.X, box.Offset.Y, box.Size.X, box.Size.Y);
    }

    /// <summary>One window serves both; whoever speaks last closes it.</summary>
    [Fact]
    public void A_wave_that_was_interrupted_thinks_on()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        var (wave, talk) = (PlayedBattle.Enemies[0], MessageWindowClient.Instance);
        battle.Until(talk.IsPlaying, 60);
        ((Vorn.Data.EnemyCharacterParameter)Skirmish.Of(wave)).CurrentMode = 1;
        battle.Pass(1);
        // Stops as soon as the talk closes, and after 20 presses at the latest, so a message that
        // never closes cannot hang the loop.
        for (int i = 0; i < 20 && talk.IsPlaying(); i++)
            battle.Press(Key.Z);
        int before = Skirmish.Of(wave).CurrentHP;
        PlayedBattle.Parts.BattleProgress.SetActData(
            BattleProvider.CreateFightActData(PlayedBattle.Players[0], wave, BattleActData.ActType.Normal)
        );
        battle.Until(() => Skirmish.Of(wave).CurrentHP < before, 20);
        battle.Until(() => !PlayedBattle.Parts.BattleActExection.GetStatingAct(), 10);
    }

    /// <summary>There is time to read it, and whoever is choosing goes on.</summary>
    [Theory]
    [InlineData("", Key.UpArrow)]
    [InlineData("Z RightArrow", Key.LeftArrow)]
    public void A_friend_speaks_beside_the_menu(string deeper, Key next)
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        var talk = MessageWindowClient.Instance;
        battle.Until(() => BattleUIManager.GetSelectedTarget() != null && !talk.IsPlaying(), 30);
        battle.Pass(1);
        battle.Press(Key.DownArrow, Key.DownArrow, Key.DownArrow);
        // An empty string yields no keys and stays in the first list; "Z RightArrow" presses Z and
        // then RightArrow before the friend speaks.
        foreach (string key in deeper.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            battle.Press(Enum.Parse<Key>(key));
        string before = Cursors();
        ((Vorn.Data.EnemyCharacterParameter)Skirmish.Of(PlayedBattle.Enemies[0])).CurrentMode = 2;
        battle.Until(() => talk.CurrentMessageId.StartsWith("HELP_"), 20);
        battle.Pass(1);
        Assert.StartsWith("HELP_", talk.CurrentMessageId);
        // Equal text means the message moved neither the target nor a visible cursor; the key
        // pressed next must then change it.
        Assert.Equal(before, Cursors());
        battle.Press(next);
        Assert.NotEqual(before, Cursors());
        // Only an arrow key was pressed since the message appeared, so it has to go away without
        // being confirmed.
        battle.Until(() => talk.CurrentMessageId == "", 10);
    }

    [Fact]
    public void A_wave_lets_a_friend_finish()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        var (wave, talk) = (PlayedBattle.Enemies[0], MessageWindowClient.Instance);
        ((Vorn.Data.EnemyCharacterParameter)Skirmish.Of(wave)).CurrentMode = 2;
        battle.Until(() => talk.CurrentMessageId.StartsWith("HELP_"), 60);
        ((BattleProgressATB)PlayedBattle.Parts.BattleProgress).ChangeATBGaugeByUnitData(wave, BattleProgressATB.MaxATBGauge);
        battle.Pass(2);
        Assert.StartsWith("HELP_", talk.CurrentMessageId);
        // An empty id is excluded so that the gap between two messages does not pass for the
        // wave's own.
        battle.Until(() => !talk.CurrentMessageId.StartsWith("HELP_") && talk.CurrentMessageId != "", 10);
    }

    /// <summary>Who is asked, and the place of the cursor in each list in sight.</summary>
    static string Cursors()
    {
        // With no target the text starts with a bare colon. Visible cursors at 3 and 1 add " 3 1",
        // in the order they are gathered; hidden ones are left out because they say nothing about
        // the choice.
        string told = $"{BattleUIManager.GetSelectedTarget()?.ownedCharacterData?.Name}:";
        foreach (var cursor in Scenes.Any<BattleInfomationController>()!.Node.Gather<Vorn.UI.Cursor>())
            if (cursor.Node.IsShown)
                told += $" {cursor.Index}";
        return told;
    }

    /// <summary>It brings nothing, and nothing of it goes on either, even if the wave could fall.</summary>
    [Fact]
    public void What_somebody_suffers_from_ends_with_it()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        BattleUtility.AddCondition(PlayedBattle.Players[0], ConditionType.Heist);
        PlayedBattle.Enemies[0].MonsterMaster = MasterManager.GetData<Monster>(Rows.Monster.ting);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(BattleController.BattleState.WinFadeOut, 30);
        // The condition was added to a battle unit, but the check reads the owned characters,
        // which outlast the fight.
        Assert.All(UserDataManager.Instance.OwnedCharacterList, c => Assert.Empty(c.Parameter.CurrentConditionList));
    }

    /// <summary>
    /// Being down is judged by the condition, not by hit points.
    /// </summary>
    static bool IsDown(Vorn.Battle.BattleUnitData unit) => unit.HasCondition(ConditionType.UnableFight);
}
