/*
 * Plays short scripted scenes on a small field and checks what they leave behind: places,
 * directions, money, names, the clock and the state of the game. In most tests Begin stores the
 * script and opens the field, one step to the right onto 1,0 sets the scene off, and the host is
 * stepped until State.Player returns. The script, the managers, the tables and the machine are
 * reached through statics, so the field is held with using and the script has to be set before the
 * field is opened. A scene counts as survived when the player can walk again afterwards.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Scenes in which figures act.</summary>
[Trait("Speed", "Slow")]
public sealed class SceneTests
{
    /// <summary>
    /// Opens a field five cells wide and three high with the player at 0,0, the trigger at 1,0 and
    /// a person at 3,0, whom scripts and Find know as 3. The trigger's script_id 901 leads through
    /// the Script table to the name "scene". Play is set first because the constructor opens the
    /// field.
    /// </summary>
    static PlayedField Begin(string script)
    {
        PlayedField.Play = ScriptText.Script(script);
        return new("@..../...../.....", ["1,0 Event action_id=1 script_id=901", "3,0 NPC direction=4"], () =>
            Tables.Fill<Script>("ID=901 script_name=scene")
        );
    }

    [Fact]
    public void Figures_act_together_and_the_player_goes_on_where_his_figure_ended()
    {
        // Instructions are counted from 0, and the last operand of SetPuppet is the address where
        // that figure's own part begins. Here person 3 starts at the Nop at 4 and the player's
        // figure, -1001, at the Nop at 8. After inserting an instruction, count these addresses
        // anew.
        using var field = Begin(
            "SetPuppet 0 3 4; SetPuppet 1 -1001 8; ExecPuppet 0; Exit; Nop; Move 2 2; Orient -1001; Exit; Nop; Move 1 2; LookAt 2; Exit"
        );
        field.Walk(1, 0);
        Assert.Equal(State.Event, Now);
        field.Host.Step(20);
        // While his figure acts, the player's own entity may be hidden or standing, but it must
        // not walk as well.
        Assert.False(Player.Node.Active && Player.IsMoving);
        field.Until(State.Player, 5);
        var person = Find<FieldNonPlayer>(3);
        // Cells count downwards but direction vectors point upwards. The player goes from 1,0 two
        // cells right to 3,0 and looks down, which is 0,-1; the person goes down to 3,2 and turns
        // up to him, which is 0,1.
        Assert.Equal(
            (new(3, 0), new(0, -1), new(3, 2), new(0, 1)),
            (Place, Player.GetNormalizedDirectionVector(), CellOf(person), person.GetNormalizedDirectionVector())
        );
        field.Walk(0, 2);
        Assert.Equal(new(3, 1), Place); // people stand in the way again
    }

    /// <summary>
    /// The number of keys tells the two cases apart: a single Z loads the newest page, while the
    /// three keys refuse it and end at the title.
    /// </summary>
    [Theory]
    [InlineData(Key.Z)] // on from the newest page
    [InlineData(Key.X, Key.LeftArrow, Key.Z)] // not from there, but to the title
    public void Whoever_is_lost_in_a_scene_chooses_how_to_go_on(params Key[] answers)
    {
        using var field = Begin("SysCall コンティニュー画面を表示; Exit");
        UserDataManager.Instance.OwendGil = 77;
        // Saving takes frames, so the test waits for it before it lowers the money to 5. When 77
        // turns up again later, it can only have come from the saved page.
        var saving = SaveSlotManager.Instance.Save(3);
        field.Host.Until(() => saving.IsCompleted);
        UserDataManager.Instance.OwendGil = 5;
        UserDataManager.Instance.Config.BattleSpeed = 4; // set since then: it stays
        field.Walk(1, 0);
        field.Host.Until(() => FieldGameOverPopupClient.Instance.IsOpen);
        foreach (var key in answers)
        {
            // The popup gets 30 frames before each key, so that it is ready to take it.
            field.Host.Step(30);
            field.Host.Tap(key);
        }
        if (answers.Length > 1)
        {
            field.Host.Until(() => Scenes.Any<Vorn.UI.KeyInput.TitleWindowController>() is not null, 20);
            return;
        }
        field.Host.Until(() => UserDataManager.Instance.OwendGil == 77, 10);
        field.Until(State.Player, 10);
        Assert.True(Player.Node.Active && !FieldGameOverPopupClient.Instance.IsOpen);
        Assert.Equal(4, UserDataManager.Instance.Config.BattleSpeed);
    }

    /// <summary>
    /// ShowHelpAndExit needs no Exit behind it: closing the lesson ends the scene.
    /// </summary>
    [Fact]
    public void A_scene_can_end_with_how_to_play()
    {
        using var field = Begin("ShowHelpAndExit");
        field.Walk(1, 0);
        field.Host.Until(static () => Scenes.Any<Vorn.UI.KeyInput.LessonController>() is { IsOpen: true });
        field.Host.Step(60);
        field.Host.Tap(Key.X); // back to the field: no pause lies between
        field.Until(State.Player);
    }

    /// <summary>
    /// The name passes through three stages: the scene puts the former one back, typing and Return
    /// only propose "Mo", and Z accepts it. The script can read the outcome as message selection 0;
    /// going back gives 1, as the next test shows.
    /// </summary>
    [Fact]
    public void A_scene_lets_the_player_name_the_hero()
    {
        using var field = Begin("SysCall EnterNameHero; Exit");
        static string Name() => Interpreter.Instructions.Membership.Find(1)!.Name;
        string before = Name();
        // The other name is set before the scene so that the check five frames into it can see the
        // scene restoring the former one.
        new OwnedCharacterClient().UpdateName(Interpreter.Instructions.Membership.Find(1)!.Id, "Somebody");
        field.Walk(1, 0);
        field.Host.Step(5);
        Assert.Equal(before, Name());
        field.Host.Type("Mo");
        field.Host.Tap(Key.Return);
        field.Host.Step(20);
        // Return has closed the typing but changed nothing yet: the name is still the former one
        // and the scene still waits for a yes.
        Assert.Equal((before, State.Event), (Name(), Now));
        field.Host.Tap(Key.Z);
        field.Until(State.Player, 5);
        Assert.Equal("Mo", Name());
        Assert.Equal(0, Interpreter.DataStorage.Instance.Get(Interpreter.DataStorage.Category.kMessageSelection, 0));
    }

    /// <summary>
    /// Escape leaves the name alone and ends the question with message selection 1, by which a
    /// script can tell refusal from consent.
    /// </summary>
    [Fact]
    public void Whoever_does_not_want_to_name_her_goes_back()
    {
        using var field = Begin("SysCall EnterNameHero; Exit");
        string before = Interpreter.Instructions.Membership.Find(1)!.Name;
        field.Walk(1, 0);
        field.Host.Step(5);
        field.Host.Tap(Key.Escape);
        field.Until(State.Player, 5);
        Assert.Equal(
            (before, 1),
            (
                Interpreter.Instructions.Membership.Find(1)!.Name,
                Interpreter.DataStorage.Instance.Get(Interpreter.DataStorage.Category.kMessageSelection, 0)
            )
        );
    }

    /// <summary>The person stands at 3,0, the player at 1,0.</summary>
    [Theory]
    [InlineData("Move 2 2", 3, 2)]
    [InlineData("MoveTo 0 0 1 0", 1, 0)]
    [InlineData("MoveTo 1 0 2 0", 3, 2)]
    [InlineData("MoveTo 1 1 -1001 5", 3, 0)] // in one line already
    [InlineData("MoveTo 0 1 -1001 1", 2, 0)]
    [InlineData("Move 2 1; Route 0 1 0", 0, 1)]
    [InlineData("SetPos 0 2 0", 0, 2)]
    [InlineData("SetPos -1 2 0", 3, 2)]
    [InlineData("SetPos 1 1 0 1 -1001", 2, 1)]
    [InlineData("Lerp 4 1 0 0.0 16.0", 4, 1)]
    [InlineData("Lerp 4 1 0 -1.0", 4, 1)]
    [InlineData("Lerp 1 2 3 0.5 16.0", 1, 2, Engine.Layer.UpperLayer)]
    [InlineData("SetPos 1 2 1; Lerp 1 2 2 0.1", 1, 2)]
    [InlineData("MoveBirdView 0 0 1.0 0.1; MoveBirdView 1 1 0 1.0 0.0", 4, 0)]
    public void Figures_get_where_the_scene_wants_them(string part, int x, int y, Engine.Layer floor = Engine.Layer.GroundLayer)
    {
        // The person's part begins at the Nop at address 3, and ExecPuppet 0 waits for it to end.
        // Some cases traced from 3,0: MoveTo 0 0 1 0 goes along x to column 1, and MoveTo 1 0 2 0
        // along y to row 2. MoveTo 0 1 -1001 1 stops one cell short of the player, at 2,0. SetPos
        // -1 2 0 keeps the column, and SetPos 1 1 0 1 -1001 counts from the player: 1,0 plus 1,1
        // is 2,1.
        using var field = Begin($"SetPuppet 0 3 3; ExecPuppet 0; Exit; Nop; {part}; Exit");
        field.Walk(1, 0);
        field.Until(State.Player, 5);
        var person = Find<FieldNonPlayer>(3);
        // Cell, layer and depth are compared together, because a figure that changes its floor
        // must also be drawn at the depth of the new one.
        Assert.Equal(
            (new(x, y), floor, Vorn.Map.MapUtility.GetOnLayerZOrderByLayer(floor)),
            (CellOf(person), person.Node.Layer, (int)person.Node.WorldPlace.Z)
        );
    }

    /// <summary>
    /// One round of Wave takes 30 frames, at 60 frames a second. Three rounds take 90, and a factor
    /// of 2.0 stretches one round to 60. A duration of 1.2 seconds would be 72 frames, but the
    /// round under way is finished, which makes 90. Negative counts or durations and a delayed
    /// start do not hold the script up, hence 0.
    /// </summary>
    [Theory]
    [InlineData("PlayAnim Wave 0 1", 30)]
    [InlineData("PlayAnim Wave 0 0", 30)]
    [InlineData("PlayAnim Wave 0 3", 90)]
    [InlineData("PlayAnim Wave 0 1 2.0", 60)] // half as fast
    [InlineData("PlayAnim Wave 0 1 0.0 1.2", 90)] // to the end of the round
    [InlineData("PlayAnim Wave 0 -1", 0)]
    [InlineData("PlayAnim Wave 0 1 0.0 -1.0", 0)]
    [InlineData("PlayAnim Wave 0 1 0.0 0.0 0.5", 0)] // begins later
    public void A_gesture_takes_its_time(string gesture, int frames)
    {
        using var field = Begin($"SetPuppet 0 3 3; ExecPuppet 0; Exit; Nop; {gesture}; Exit");
        var machine = Interpreter.Integrator.Instance!;
        field.Walk(1, 0);
        // A gesture that takes no time may be over before the machine is seen working, so being
        // back in State.Player ends this wait too.
        field.Host.Until(() => machine.working || Now == State.Player, 1);
        int count = 0;
        for (; machine.working; count++)
            field.Host.Step();
        // Four frames either way leave room for the instructions around the gesture.
        Assert.InRange(count, frames - 4, frames + 4);
    }

    /// <summary>
    /// The key is pressed and not released. The limit of 2 is shorter than the wait of 3.0, so the
    /// text appears in time only if the held key hurries the clock. One frame after the words
    /// appear the scale must be 1 again, or the text would rush by.
    /// </summary>
    [Fact]
    public void A_held_key_hurries_while_nobody_speaks()
    {
        using var field = Begin("Wait 3.0; Msg CS_MENU_OP_ED_SKIP_02; Exit");
        field.Walk(1, 0);
        Engine.Input.Put(Engine.InputEvent.Press(Engine.Key.Z));
        field.Host.Until(() => Words != "", 2);
        field.Host.Step();
        Assert.Equal(1, Engine.Clock.Scale);
    }

    /// <summary>
    /// The scripts darken the screen and contain no FadeIn, so the light seen here was brought back
    /// by the text or the question itself.
    /// </summary>
    [Theory]
    [InlineData("Msg CS_MENU_OP_ED_SKIP_02", Key.Mouse0)]
    [InlineData("Select SPEECH_IN_OPTION_YES SPEECH_IN_OPTION_NO", Key.Z)]
    public void Nobody_speaks_or_asks_in_the_dark(string spoken, Key answer)
    {
        using var field = Begin($"FadeOut 0.1; {spoken}; Exit");
        field.Walk(1, 0);
        field.Host.Until(() => Words != "" || MessageSelectClient.Instance.IsSelecting(), 2);
        field.Host.Step(40); // who pressed for the text before has not read this one
        Assert.True(System.Fade.FadeManager.Instance!.IsStateFadeIn());
        // One press need not be enough to finish a text, so up to eight are tried with 20 frames
        // after each. The loop stops as soon as the player is free, lest a further press act on
        // the field.
        for (int i = 0; i < 8 && Now != State.Player; i++)
        {
            if (answer == Key.Mouse0)
                field.Host.Click(640, 200);
            else
                field.Host.Tap(answer);
            field.Host.Step(20);
        }
        Assert.Equal(State.Player, Now);
    }

    /// <summary>
    /// With no text found for either answer there is nothing to choose from, so Select has to let
    /// the script go on to its Exit without any key.
    /// </summary>
    [Fact]
    public void A_question_whose_answers_are_missing_holds_nobody_up()
    {
        using var field = Begin("Select NO_SUCH_ANSWER NOR_THIS_ONE; Exit");
        field.Walk(1, 0);
        field.Host.Until(() => Now == State.Player, 2);
    }

    /// <summary>
    /// Lerp carries the person from 3,0 to 3,2 in one second with a height of 16. The offset passes
    /// 15.9 only near the top, and there the cell must be the middle one, 3,1. The height is an
    /// offset on top of the place and has to be zero after landing.
    /// </summary>
    [Fact]
    public void A_jump_is_highest_in_the_middle()
    {
        using var field = Begin("SetPuppet 0 3 3; ExecPuppet 0; Exit; Nop; Lerp 3 2 0 1.0 16.0; Exit");
        field.Walk(1, 0);
        var person = Find<FieldNonPlayer>(3);
        field.Host.Until(() => person.GetAnimIntermediateOffset().Y > 15.9f, 1);
        Assert.Equal(new(3, 1), CellOf(person));
        field.Until(State.Player);
        Assert.Equal(default, person.GetAnimIntermediateOffset());
    }

    /// <summary>
    /// ExecPuppet 1 starts the figure without waiting for it, so the person walks while the text is
    /// open. With the window out of focus the person still arrives at 3,2, but the text stays until
    /// the focus is back and somebody presses.
    /// </summary>
    [Fact]
    public void A_scene_goes_on_while_the_player_looks_at_another_window()
    {
        using var field = Begin(
            "SetPuppet 0 3 6; ExecPuppet 1; Msg CS_MENU_OP_ED_SKIP_02; Wait 0.5; FinishPuppet; Exit; Nop; Move 2 2; Exit"
        );
        field.Walk(1, 0);
        field.Host.Until(() => Words != "", 2);
        Engine.Input.Put(Engine.InputEvent.Press(Engine.Key.Z)); // held when the window loses the keys
        field.Host.Focus(false);
        field.Host.Step(120);
        Assert.Equal((State.Event, new(3, 2)), (Now, CellOf(Find<FieldNonPlayer>(3)))); // who acts does not wait for the reader
        field.Host.Focus(true);
        field.Press();
        field.Until(State.Player, 5);
        // A step down shows that the key held when the focus was lost does not steer or block the
        // player afterwards.
        field.Walk(0, 1);
        Assert.Equal(new(1, 1), Place);
    }

    /// <summary>
    /// The script exits after 0.3 seconds, in the middle of a jump that takes 1.0. Wherever the
    /// person is caught, the offset must be zero and the world place exactly that of a cell, not a
    /// point between two.
    /// </summary>
    [Fact]
    public void Nobody_hangs_in_the_air_after_a_scene()
    {
        using var field = Begin("SetPuppet 0 3 5; ExecPuppet 1; Wait 0.3; Exit; Nop; Lerp 3 2 0 1.0 16.0; Exit");
        field.Walk(1, 0);
        field.Until(State.Player);
        var person = Find<FieldNonPlayer>(3);
        Assert.Equal(
            (default, PlayedField.Map.ConvertCellPositionToWorldPosition(new(CellOf(person), 1))),
            (person.GetAnimIntermediateOffset(), person.Node.WorldPlace)
        );
    }

    /// <summary>
    /// Member 5 takes over job, experience and equipment from member 3, who has to be changed while
    /// he belongs to the party. The Wait 0.1 keeps the script from sending him away for a few
    /// frames, and the test makes its changes in that gap.
    /// </summary>
    [Fact]
    public void The_fifth_goes_on_where_the_third_has_stopped()
    {
        using var field = Begin(
            "SysCall JoinPartyMember3; SysCall ジョブ開放：モンク; Wait 0.1; SysCall SecededPartyMember3; SysCall JoinPartyMember5; Exit"
        );
        field.Walk(1, 0);
        // Waiting for the member to exist places the changes behind JoinPartyMember3; no frame is
        // stepped between them, so they all fall before he leaves.
        field.Host.Until(() => Member(3) != null, 1);
        var client = new Vorn.Management.OwnedCharacterClient();
        client.AddExp(Member(3)!.Id, 500);
        client.ChangeCommand(Member(3)!.Id, 3);
        client.SwitchJob(Member(3)!.Id, 3);
        field.Until(State.Player);
        var (third, fifth) = (Member(3)!, Member(5)!);
        Assert.Equal(
            (3, third.CurrentExp, Worn(third), false, true),
            (fifth.JobId, fifth.CurrentExp, Worn(fifth), third.IsEnableCorps, fifth.IsEnableCorps)
        );
        Assert.True(fifth.Parameter.ConfirmedLevel() > 1);
        // Equal values are not enough: the two need job data of their own, or later gains of one
        // would show in the other.
        Assert.NotSame(third.OwnedJobDataList[0], fifth.OwnedJobDataList[0]);

        static Data.User.OwnedCharacterData? Member(int status) =>
            Vorn.Management.UserDataManager.Instance.OwnedCharacterList.Find(c => c.characterStatusId == status);
        static int Worn(Data.User.OwnedCharacterData c) => c.EquipmentData[Vorn.Defaine.EquipSlotType.Slot3].ContentId;
    }

    /// <summary>Whoever that is just now, and whatever has become of him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_leader_plays_himself(bool isFrog)
    {
        // -1010 stands for whoever leads. From 1,0 his figure goes two cells down to 1,2, and the
        // Wait 0.5 keeps it on stage long enough to be looked at.
        using var field = Begin("SetPuppet 0 -1010 3; ExecPuppet 0; Exit; Nop; Move 2 2; Wait 0.5; Exit");
        Interpreter.Instructions.Membership.JoinCharacter(2);
        PlayedField.Map.ChangePlayableCharacter(1);
        if (isFrog)
            Interpreter.Instructions.Health.AddCondition(
                UserDataManager.Instance.GetMemberData(1)!.Id,
                (int)Vorn.Defaine.ConditionType.Frog
            );
        field.Walk(1, 0);
        field.Host.Step(60);
        var people = Interpreter.Integrator.Instance!.entityAccessor!;
        // Several of these numbers may lead to the same entity, so duplicates are removed before
        // counting. Exactly one active figure must be left; a second one would mean that the
        // leader is seen twice.
        var seen = new[] { -1001, -1002, -1010 }.Select(people.GetFieldEntity).Where(f => f!.Node.Active).Distinct();
        Assert.Equal(new(1, 2), CellOf(Assert.Single(seen)!));
    }

    /// <summary>So that they stand before the scenery.</summary>
    [Fact]
    public void Things_come_forward_for_a_while()
    {
        PlayedField.Play = ScriptText.Script("SysCall エンディングオフセット変更１; Wait 0.5; SysCall エンディングオフセット戻す１; Exit");
        using var field = new PlayedField(
            "@..../...../.....",
            ["1,0 Event action_id=1 script_id=901", .. Enumerable.Repeat("2,2 Entity asset_id=1", 60)],
            () => Tables.Fill<Script>("ID=901 script_name=scene")
        );
        // The depth is read from the sprite's own node and not from the entity. It is taken before
        // the scene, since both later checks are relative to it: 169 less during the Wait 0.5, and
        // the same as before at the end.
        float before = Depth();
        field.Walk(1, 0);
        field.Host.Step(10);
        Assert.Equal(before - 169, Depth(), .1f);
        field.Until(State.Player);
        Assert.Equal(before, Depth(), .1f);

        static float Depth() => Find<FieldSpriteEntity>(55).SpriteRenderer!.Node.WorldPlace.Z;
    }

    /// <summary>
    /// The companion's figure, -1020, starts at address 5 with SetPos, and the player's at 8 with
    /// Move. A figure begins exactly at its address, so no Nop is needed in front.
    /// </summary>
    [Fact]
    public void The_companion_has_a_figure_too_and_stands_where_that_ended()
    {
        using var field = Begin(
            "SetPuppet 0 -1020 5; SetPuppet 1 -1001 8; ExecPuppet 0; Exit; Nop; SetPos 2 2 0; LookAt 1; Exit; Move 1 1; Exit"
        );
        var entities = Interpreter.Integrator.Instance!.entityAccessor!;
        // The companion has to be in the field and visible before the scene starts, because the
        // scene is to hide him behind the figure and show him again.
        entities.JoinCompanionEntity(1, 0);
        entities.GetCompanionEntity()!.Show(0);
        field.Walk(1, 0);
        field.Until(State.Player);
        var companion = entities.GetCompanionEntity()!;
        // The real companion takes over the cell 2,2 and the look to the right from the figure,
        // which is then hidden, so that only one of them is seen.
        Assert.Equal((new(2, 2), new(1, 0), true), (CellOf(companion), companion.GetNormalizedDirectionVector(), companion.Node.Active));
        Assert.False(entities.GetFieldEntity(-1020)!.Node.Active);
        Assert.Equal(new(2, 0), Place);
    }

    /// <summary>Six triggers lie in one of two patterns; whoever stands where one comes to lie is caught.</summary>
    [Fact]
    public void A_floor_changes_by_itself_until_it_catches_the_player()
    {
        PlayedField.Play = ScriptText.Script("SysCall ピラミッド8階のギミック設定; Exit");
        string row = new('.', 16);
        // The field is 16 by 16 with the player at 2,1. The triggers get the numbers 78 to 83 and
        // wait in column 15 until the script lays them out.
        using var field = new PlayedField(
            string.Join('/', [row, "..@.............", .. Enumerable.Repeat(row, 14)]),
            [
                "0,0 NPC direction=4 entity_id=90",
                .. Enumerable.Range(0, 6).Select(i => $"15,{i} Event action_id=1 script_id=902 entity_id={78 + i}"),
            ],
            () => Tables.Fill<Script>("ID=902 script_name=nothing")
        );
        // No trigger here leads to "scene", so the test runs it directly. It ends at once, but the
        // floor keeps changing after it.
        Interpreter.Integrator.Instance!.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
        field.Until(State.Player);
        field.Host.Step(10);
        // The first trigger tells which pattern lies: 12,11 in one and 10,11 in the other. The
        // steps of 10 and 185 frames look once before and once after a change.
        System.Numerics.Vector2 First() => CellOf(Find<EventTriggerEntity>(78));
        Assert.Equal(new(12, 11), First());
        field.Host.Step(185);
        Assert.Equal(new(10, 11), First());
        field.Walk(1, 0);
        field.Walk(0, 2); // there the last one will lie
        // The player stands still at 3,3, so only the trigger that moves under him can start this
        // event.
        field.Until(State.Event, 4);
        field.Until(State.Player);
        field.Host.Step(240);
        Assert.Equal(new(12, 11), First());
    }

    /// <summary>
    /// The scene runs twice. The first time variable 5 becomes 1, the branch is not taken and the
    /// fight begins, with "scene" named as what follows it. The second time variable 5 becomes 2,
    /// and the branch to 4 skips the fight and goes on with the result at 5.
    /// </summary>
    [Fact]
    public void The_story_goes_on_after_a_fight()
    {
        using var field = Begin(
            "Calc ScenarioVariable ＋ imm 5 1; Branch ScenarioVariable ＝ imm 5 2 4; Encount 9001 0 0 0 0 scene; Sing; Nop; SysCall 戦闘結果取得; FadeIn 0.1; Exit"
        );
        Tables.Fill<MonsterParty>("ID=9001");
        field.Walk(1, 0);
        field.Until(State.Battle);
        // Variable 5 reaching 2 is the sign that the script has started again. Until then Z is
        // tapped every 20 frames, at most 30 times.
        for (int i = 0; i < 30 && Interpreter.DataStorage.Instance.Get("ScenarioVariable", 5) != 2; i++)
        {
            field.Host.Step(20);
            field.Host.Tap(Engine.Key.Z); // through what the victory brought
        }
        field.Until(State.Player);
        // Variable 1 holds what the script fetched as the outcome of the fight: 1 after this
        // victory.
        Assert.Equal(1, Interpreter.DataStorage.Instance.Get("ScenarioVariable", 1));
        field.Walk(0, 1);
        Assert.Equal(new(1, 1), Place);
    }

    /// <summary>
    /// Asks to leave three times over: a plain no, a no to another question lying on top, and at
    /// last a yes. While a question is open the clock stands at 0, and after each final answer it
    /// must run at 1 again.
    /// </summary>
    [Fact]
    public void A_long_scene_can_be_left()
    {
        using var field = Begin("SetEventSkipMode 1 1 nothing; Wait 60.0; Sing");
        var machine = Interpreter.Integrator.Instance!;
        field.Walk(1, 0);
        field.Host.Step(10);
        field.Host.Tap(Engine.Key.X);
        Ask();
        field.Host.Tap(Engine.Key.Z); // no
        field.Host.Step(5);
        // Z alone means no, since that answer is selected first. The script goes on as if nothing
        // had been asked.
        Assert.Equal((1, true, State.Event), (Engine.Clock.Scale, machine.working, Now));
        UI.MenuKeys.HasRead();
        UI.MenuKeys.LetSee(); // a list has just opened behind a text, and time stands still
        Ask();
        Window.AskToClose(); // a second question lies over the first
        field.Host.Step(30);
        field.Host.Tap(Engine.Key.Z); // no
        field.Host.Step(30);
        // The no went to the upper question only: the one about leaving is still open and still
        // holds the time.
        Assert.Equal((0, true), (Engine.Clock.Scale, Scenes.Any<UI.KeyInput.OpEdSkipIcon>()!.IsOpenPopup()));
        field.Host.Tap(Engine.Key.LeftArrow);
        field.Host.Tap(Engine.Key.Z);
        // After the yes the machine is free at once, long before the 60 seconds are over.
        Assert.False(machine.working);
        field.Until(State.Player, 10);
        Assert.Equal((1, true), (Engine.Clock.Scale, Player.Node.Active));

        // Space brings up the question, and the clock at 0 shows that it has come. The 30 frames
        // after that let it open before a key is meant for it; the host steps on although the
        // game's time stands still.
        void Ask()
        {
            field.Host.Tap(Engine.Key.Space);
            field.Host.Until(() => Engine.Clock.Scale == 0, 1);
            field.Host.Step(30);
        }
    }

    /// <summary>
    /// The flag is cleared in the picture book, so the first pass offers no way out. Playing the
    /// scene to its end is enough for the second pass to offer one, although the story flag of the
    /// same number stays unset.
    /// </summary>
    [Fact]
    public void A_scene_that_was_seen_can_be_left_even_if_nothing_was_saved_since()
    {
        const int flag = 900;
        using var field = Begin($"SetEventSkipMode 1 1 {flag} nothing; Wait 0.5");
        Vorn.Management.PictureBookSaveManager.Instance.ScenarioFlags[flag] = false;
        foreach (bool wasSeen in new[] { false, true })
        {
            field.Walk(1, 0);
            field.Host.Step(10);
            Assert.Equal((State.Event, wasSeen), (Now, IsOffered()));
            field.Until(State.Player, 5);
            // Stepping back to 0,0 lets the next round enter the trigger again, and the offer must
            // be gone once the scene is over.
            field.Walk(-1, 0);
            Assert.False(IsOffered());
        }
        Assert.False(StoryFlag.IsSet(flag)); // nobody has left it

        static bool IsOffered() => Vorn.Systems.Indicator.SystemIndicator.Instance!.Node.Below<Vorn.UI.KeyInput.OpEdSkipIcon>() != null;
    }

    /// <summary>
    /// The result is not proportional to the argument: 0 gives the same .375 as one half, 1 stays
    /// 1, and a negative value ends at 0.
    /// </summary>
    [Theory]
    [InlineData(.5f, .375f)]
    [InlineData(0, .375f)]
    [InlineData(1, 1)]
    [InlineData(-2, 0)]
    public void The_line_between_body_and_head_moves(float at, float line) =>
        Assert.Equal(line, Interpreter.Instructions.Puppet.BorderLine(at));

    /// <summary>
    /// These scripts stop early, fail, name things that do not exist or leave the screen dark.
    /// Whatever the reason, the player must end on a cell, be able to walk and collide, and see the
    /// field.
    /// </summary>
    [Theory]
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 1; Exit; Nop; Move 1 3; Exit")] // ends before the figure does
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 1; Sing; Nop; Move 1 3; Exit")]
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 0; Exit; Nop; Move 9 1; Move 1 1 99; Sing; Exit")]
    [InlineData("SetPuppet 0 -1001 5; ExecPuppet 1; Wait 0.1; Sing; Nop; Move 1 3; Exit")]
    [InlineData("SetPuppet 0 -1001 5; ExecPuppet 1; Wait 0.1; Sing; Nop; Lerp 4 1 0 1.0 16.0; Exit")]
    [InlineData("SetPuppet 0 3 9; Exit")]
    [InlineData("ExecPuppet 0; FinishPuppet; Exit")]
    [InlineData("FadeOut 0 0 0 255 0.1; HideMob 0 0 0 0 0 0.1; ChangeMapRenderArea 0 1.0 2.0 0.0 0.0 0.0; Shake 1; Sing")]
    [InlineData("ShowGpsMenu; Exit")]
    [InlineData("ShowHelpAndExit")]
    [InlineData("SysCall 世界地図表示")]
    [InlineData("SysCall nobody")]
    [InlineData("Encount 430 0 0 0 0; Sing")]
    [InlineData("EncountBoss 99999 1 1; Sing")]
    public void Whatever_goes_wrong_the_player_can_walk(string script)
    {
        using var field = Begin(script);
        field.Walk(1, 0);
        for (int i = 0; i < 180 && Now != State.Player; i++)
        {
            // The first tap comes at frame 20 and then one every 30 frames, and only while a menu
            // is open, so that X does nothing on the field itself.
            if (i % 30 == 20 && Scenes.Any<MenuScreen>() != null)
                field.Host.Tap(Key.X); // maps and help
            field.Host.Step();
        }
        // The scripts leave the player in different cells, so the checks are relative to where he
        // is. A new case must not end in the bottom row, since he has to take one step down from
        // there.
        var place = Place;
        Assert.Equal(PlayedField.Map.ConvertCellPositionToWorldPosition(new(place, 1)), Player.Node.WorldPlace);
        field.Walk(0, 1);
        Assert.Equal((place + new System.Numerics.Vector2(0, 1), true), (Place, Player.IsOnCollision));
        field.Host.Until(System.Fade.FadeManager.Instance!.IsStateFadeIn, 1);
    }

    /// <summary>What fails ends a script: the last instruction shows that the others worked.</summary>
    [Theory]
    [InlineData(
        "FadeOut 0 0 0 255 0.1; FadeIn 0.1; Flash 255 255 255 255 0.1; ColorFade 255 0 0 128 0.1; ColorFade 0 0 0 0 0.1; BackdropColor 0 0 0 255 0.0; Shake 1 2 0; Shake 0"
    )]
    [InlineData(
        "PlaySE 99999 0; LoadSE 2; PlaySE 2 1 2; StopSE 2 0.1; SyncSE 2; PlayBGM 69 1 0; PauseBGM 0; PauseBGM 0 0; PitchBGM 0 1.0 0.0; StopBGM 0; SyncBGM 0; PlayEnvSe 2 1 1; StopEnvSe 1"
    )]
    [InlineData(
        "SetTimer 0 0 99.0 nothing; ResetTimer; FinishTimer; HidePlayer; ShowPlayer; SetRandomValue ScriptLocalVariable 1 6; BranchByEntityActive 3 0 6"
    )]
    [InlineData("BranchByPlayerDirection 9 3 9 9; Sing; Sing; Nop; BranchByNumOfMember 0 0 6 ＞; Sing; Nop")]
    [InlineData(
        "SetPuppet 0 -1001 5; ExecPuppet 0; Jump 14; Exit; Nop; Nop; SetPos 0 2 0 0; PlayAnim Default 0 1; CueAnim Default 0.0; Hide 0.1; Show 0.1; Border 0.5 0.1; SetTranslucentAtEntityBody 1; SetTranslucentAtEntityBody 0 0.1; Exit"
    )]
    [InlineData(
        "ShowMapTitle AREA_1 AREA_2; ScreenEffect 0 0 0.1; ScreenEffect 3 1 0.1; ScreenEffect 2 0 1 1 0.1; Water -1 _Speed 0.0 1.0 0.1; Water 1 _Color:R 255.0 0.0 0.0; ChangeMapRenderArea 0 1.0 1.5 0.1; ChangeMapRenderArea 0 1.5 1.0 0.0; ChangeGpsData 1; ChangeView 0 0 0 0.1"
    )]
    [InlineData(
        "HideMob 3 0.1; RestoreMob 0.1; ExecDamageFloor 0 1 0 1; BranchByLeader 1 5; Sing; Nop; BranchByOriginalAudioType 5; AddTelepoCache 1 1 1 1; RemoveTelepoCache; InvalidateTelepo 0; SetVehicle 2 1 1 1 0 0; LoseVehicle 2; SwitchVehicleActive 0; OnTheVehicle 2"
    )]
    [InlineData(
        "AddAirShipRotateChangeTask 0 1.0 1.0; AddAirShipMoveTask 0 1.0 0.0 1.0; StartAirShipAutoManipulate; RideVehicleNPC 1 3; AutoSave; SetVolume 0 0 0.1 0.5; ChangeScriptAtOnTrigger 0 3; SetEventSkipMode 1 1 x; SetEventSkipMode 1 0 x"
    )]
    [InlineData(
        "RecoveryHP 0 1 1 0 0; RecoveryMP 0 1 1 1 0; RecoveryMP 0 1 1 0 -1; SubtractionHP 0 2 50.0; AddCondition 10 0; RemoveCondition 10 0; RemoveCondition 0 0; ChangePartySlot 1 1; OrganizePartySlot 2 1 0 0 0"
    )]
    public void Scenes_can_do_it(string script)
    {
        // GetItem stands behind the tested instructions, so a script that breaks off before it
        // leaves a count of 0. Run to the end, it gives 2 plus 1 minus 1, which is 2. Branches go
        // on behind the address they name, which matters when a case is extended.
        using var field = Begin(script + "; GetItem 9001 2; GetItem 9001 1; RemoveItem 9001 1; Exit");
        // Content 9001 points to the item 9001, and MAX_ITEM allows 99 of it. The rows must be
        // there before the step that starts the scene.
        Tables.Fill<Content>("ID=9001 type_id=1 type_value=9001");
        Tables.Fill<Item>("ID=9001 type_id=1");
        Tables.Fill<GameConstantInt>("id=1 key_name=MAX_ITEM value1=99", "id=3 key_name=MAX_STEPS value1=99");
        field.Walk(1, 0);
        field.Until(State.Player, 5);
        Assert.InRange(Vorn.Management.UserDataManager.Instance.SearchOwnedItem(9001)?.Count ?? 0, 1, 2);
    }

    /// <summary>
    /// Waiting for State.ChangeMap first matters: the player's state alone could still be the one
    /// from before the change.
    /// </summary>
    [Fact]
    public void A_scene_leads_to_another_map()
    {
        using var field = Begin("ChangeMap 1 1 0 0 0; Sing");
        field.Walk(1, 0);
        field.Until(State.ChangeMap);
        field.Until(State.Player, 10);
        Assert.True(Player.Node.Active);
    }

    /// <summary>In towns the party tells where; in the open the ground does.</summary>
    [Theory]
    [InlineData("saltmouth", false)]
    [InlineData("shore", true)]
    public void A_fight_of_a_scene_takes_place_where_the_player_stands(string map, bool isGround)
    {
        using var field = PlayedField.On(map, 1, static () => { });
        var below = MasterManager
            .GetList<FootInformation>()
            .FirstOrDefault(f => f.TypeId == PlayedField.Map.GetCellAttribute(Place))
            ?.BattleBackgroundAssetId;
        // Where no ground row fits the cell, below is null, and null > 0 is false, so towns and
        // unknown ground count alike. In the open, GroundBelow must give the background of the row
        // found; in a town it gives 0.
        Assert.Equal((isGround, isGround ? below : 0), (below > 0, Interpreter.Instructions.Leaving.GroundBelow()));
    }

    /// <summary>
    /// The first script is still waiting when the delayed call throws; the second consists of one
    /// instruction that warns and has no Exit behind it. Neither may keep the player from walking.
    /// </summary>
    [Theory]
    [InlineData("Wait 0.2; Exit")]
    [InlineData("BranchByEntityActive 99 0 6")] // a warning, and nothing behind it
    public void Neither_a_late_call_that_fails_nor_a_last_warning_holds_the_player(string script)
    {
        using var field = Begin(script);
        Interpreter.Integrator.Instance!.AddInstantTimer(0, static () => throw new InvalidOperationException("late"));
        field.Walk(1, 0);
        field.Until(State.Player, 3);
        field.Walk(0, 1);
        Assert.Equal(1, Place.Y);
    }
}
