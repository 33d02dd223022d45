/*
 * Plays small maps and checks what steps, presses and countdowns set off there: talk, chests,
 * scripts, doors, shops and scenes. A test hands PlayedField a map drawn as text, a list of things
 * with their cells, and often an action that fills messages and tables. It then walks, turns and
 * presses, and waits for the state Player where the game has to be free before the next input.
 * Now, Words and Place are read from PlayedField afresh at each use.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.UI;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>What happens on maps when the player does something there.</summary>
[Trait("Speed", "Slow")]
public sealed class EventTests
{
    static void Say(string key, string text) => MessageManager.Instance!.AddMessage(key, text);

    [Fact]
    public void People_answer_and_turn_to_the_player()
    {
        // Rows are parted by a slash, and @ is where the player starts. The person's cell, 2,0, is
        // the third of the first row.
        using var field = new PlayedField("@..../..##./.....", ["2,0 NPC action_id=2 message_key=HELLO direction=4"], () =>
            Say("HELLO", "Good morning.<P>Mind the step.")
        );
        var person = Find<FieldNonPlayer>(2);
        // Four cells are asked for, but the person at 2,0 stops the walk after one.
        field.Walk(4, 0);
        Assert.Equal(new(1, 0), Place); // somebody stands there
        Assert.True(person.InteractiveIcon!.IsActive);
        field.Press();
        Assert.Equal((State.Message, "Good morning.", new(-1, 0)), (Now, Words, person.GetNormalizedDirectionVector()));
        field.Press(Key.RightArrow); // turns the page like every key; nobody walks meanwhile
        Assert.Equal((new(1, 0), "Mind the step."), (Place, Words));
        field.Press();
        field.Until(State.Player);
        field.Host.Step(2);
        // When the talk is over, the text is gone and the person looks away from the player again.
        Assert.Equal(("", new(0, -1)), (Words, person.GetNormalizedDirectionVector()));
        field.Turn(0, 1);
        field.Press(); // only who stands in front
        Assert.Equal(State.Player, Now);
    }

    [Fact]
    public void Who_has_nothing_to_say_opens_no_window()
    {
        using var field = new PlayedField("@..", "1,0 NPC action_id=2 direction=4");
        field.Turn(1, 0);
        field.Press();
        field.Until(State.Player);
        Assert.False(MessageWindowClient.Instance.IsPlaying());
    }

    [Fact]
    public void A_counter_lets_one_talk_over_it()
    {
        using var field = new PlayedField("@.#..", ["2,0 RelayInteraction", "3,0 NPC action_id=2 message_key=SHOP direction=8"], () =>
            Say("SHOP", "Yes?")
        );
        // Two cells from the counter the press does nothing. One step on, the counter at 2,0 is in
        // front and passes the press to the person behind it at 3,0.
        field.Press();
        Assert.Equal(State.Player, Now);
        field.Walk(1, 0);
        field.Press();
        Assert.Equal("Yes?", Words);
    }

    [Fact]
    public void Chests_give_what_is_in_them_once()
    {
        // Two chests have collision and stand on either side of the player; the third has none, so
        // one can step on its cell. Each has a flag of its own, so that opening one doesn't empty
        // another.
        using var field = new PlayedField(
            "..@../.....",
            [
                "3,0 TreasureBox action_id=10 collision=true content_id=9001 content_num=3 flag_id=300 message_key=FOUND interactive_icon_type=5",
                "1,0 TreasureBox action_id=10 collision=true content_id=9002 content_num=50 flag_id=301 message_key=MONEY interactive_icon_type=5",
                "2,1 TreasureBox action_id=10 content_id=9001 content_num=3 flag_id=302 message_key=FOUND",
            ],
            () =>
            {
                Tables.Fill<Content>("ID=9001 type_id=1 type_value=9001 mes_id_name=ROPE", "ID=9002 type_id=5");
                Tables.Fill<Item>("ID=9001 type_id=1");
                // MAX_ITEM decides the end of the test: with 4 as the limit, the second 3 ropes
                // raise the count from 3 to 4.
                Tables.Fill<GameConstantInt>(
                    "id=1 key_name=MAX_ITEM value1=4",
                    "id=2 key_name=MAX_GIL value1=1000",
                    "id=3 key_name=MAX_STEPS value1=99"
                );
                foreach (var (key, text) in new[] { ("ROPE", "rope"), ("FOUND", "(ITEM_N)!"), ("MONEY", "(NUM) crowns!") })
                    Say(key, text);
            }
        );
        var data = UserDataManager.Instance;
        // The money at the start isn't set here, so the gain is measured against it.
        int money = data.OwendGil;
        field.Turn(1, 0);
        field.Press();
        Assert.Equal(
            (State.Message, "3 × rope!", 3, true),
            (Now, Words, data.SearchOwnedItem(9001)?.Count, EventProcedure.GetFlag(EventProcedure.DataStorageType.Treasure, 300))
        );
        field.Press();
        field.Until(State.Player);
        field.Press();
        Assert.Equal((State.Message, 3), (Now, data.SearchOwnedItem(9001)?.Count)); // it is empty
        field.Press();
        field.Until(State.Player);
        field.Turn(-1, 0);
        field.Press();
        Assert.Equal(("50 crowns!", money + 50), (Words, data.OwendGil));
        field.Press();
        field.Until(State.Player);
        field.Walk(0, 1); // something lies hidden there
        field.Press();
        // The message names what the chest held, 3, and not the one rope that still fitted.
        Assert.Equal(("3 × rope!", 4), (Words, data.SearchOwnedItem(9001)?.Count));
        field.Press();
        Assert.Equal(State.Message, Now); // one cannot carry more
    }

    /// <summary>Otherwise it would be forgotten in the bags.</summary>
    [Fact]
    public void A_chest_tells_who_could_wear_what_nobody_can_wear_now()
    {
        using var field = new PlayedField(
            "@..",
            ["1,0 TreasureBox action_id=10 collision=true content_id=114 content_num=1 flag_id=300 message_key=FOUND"],
            () => Say("FOUND", "(ITEM_N)!")
        );
        // Every job is released but all members are dockers: nobody can wear the find now, though
        // somebody could after a change of job. That is when the second page comes.
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
            member.JobId = Rows.Job.docker;
        field.Turn(1, 0);
        field.Press();
        Assert.Equal("Woodpecker!", Words);
        field.Press();
        field.Host.Step(10);
        Assert.Equal("Who can wear it: Sea Cook, Walker", Words);
    }

    [Fact]
    public void Steps_set_off_what_lies_there_once_for_each_visit()
    {
        using var field = new PlayedField("@.....", ["2,0 Event action_id=1 script_id=901", "4,0 SavePoint action_id=7"], () =>
        {
            Tables.Fill<Script>("ID=901 script_name=nothing");
            // The player walks 1 + 1 + 2 + 1 = 5 cells below, but the count stops at 4.
            Tables.Fill<GameConstantInt>("id=1 key_name=MAX_STEPS value1=4");
        });
        int steps = UserDataManager.Instance.Steps;
        field.Walk(1, 0);
        Assert.False(FieldMapProvisionInformation.Instance.CanSave());
        field.Walk(1, 0);
        field.Until(State.Player);
        Assert.Equal(new(2, 0), Place);
        // Ten more frames on the same cell: the event must not begin again while the player stays.
        field.Host.Step(10);
        Assert.Equal(State.Player, Now);
        field.Walk(2, 0);
        Assert.True(FieldMapProvisionInformation.Instance.IsSavePoint());
        field.Walk(1, 0);
        Assert.False(FieldMapProvisionInformation.Instance.IsSavePoint());
        Assert.Equal(4, UserDataManager.Instance.Steps - steps);
    }

    [Fact]
    public void Doors_open_for_who_walks_against_them_and_ways_out_lead_on()
    {
        using var field = new PlayedField(
            "@.....",
            "1,0 OpenTrigger action_id=8 link_object_id=77",
            "3,0 GotoMap action_id=5 map_id=1 point_id=1"
        );
        // The door at 1,0 opens on the way, and the walk goes on through it to the cell behind.
        field.Walk(2, 0);
        Assert.Equal(new(2, 0), Place);
        field.Walk(1, 0);
        // The load data is read during ChangeMap and holds the map_id and point_id of the way out.
        field.Until(State.ChangeMap);
        Assert.Equal(
            (1, 1),
            (
                Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.GetLoadMapData()!.MapId,
                Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.GetLoadMapData()!.Point
            )
        );
        field.Until(State.Player, 10);
    }

    [Fact]
    public void A_short_tap_on_a_door_leads_in()
    {
        using var field = new PlayedField("@.....", "1,0 OpenTrigger action_id=8 link_object_id=77");
        field.Turn(1, 0);
        // The key is down for just four frames; the 30 that follow let the step run to its end.
        field.Host.Hold(Key.RightArrow, 4);
        field.Host.Step(30);
        Assert.Equal(new(1, 0), Place);
    }

    [Theory] // a shop, and somebody who changes names
    [InlineData(3)]
    [InlineData(4)]
    public void Whoever_trades_greets_and_says_goodbye(int action)
    {
        using var field = new PlayedField("@..", [$"1,0 ShopNPC action_id={action} message_key=HELLO close_message_key=BYE"], () =>
        {
            Say("HELLO", "What do you need?");
            Say("BYE", "Come again.");
        });
        field.Turn(1, 0);
        field.Press();
        Assert.Equal("What do you need?", Words);
        field.Press();
        field.Host.Step(60);
        // One menu can lie behind another, so X is tapped until no MenuScreen is left, with five
        // frames between the taps.
        while (Scenes.Any<MenuScreen>() != null) // out of the store, or from the desk
        {
            field.Host.Tap(Key.X);
            field.Host.Step(5);
        }
        // Both conditions are needed: the text must be the farewell, and the window must be
        // waiting before a press can close it.
        field.Host.Until(() => Words == "Come again." && MessageWindowClient.Instance.IsEndWaiting(), 3);
        field.Press();
        field.Until(State.Player);
    }

    [Fact]
    public void A_countdown_waits_for_the_end_of_the_step()
    {
        using var field = new PlayedField("@.........");
        PlayedField.Map.SetTimer(.3f, [State.Player], ["nothing"], false);
        // The key stays down for the rest of the test, so the player walks on as soon as he may.
        Input.Put(InputEvent.Press(Key.RightArrow));
        field.Until(State.Event, 1);
        // Cells are 8 wide: a remainder of 0 and no movement mean that the step was finished
        // before the scene began.
        Assert.Equal((false, 0f), (Player.IsMoving, Player.Node.Place.X % 8));
        field.Until(State.Player, 1);
        field.Host.Step(30);
        Assert.Equal(State.Player, Now);
        Assert.True(Place.X > 3);
    }

    /// <summary>In whichever frame he acts. The menu's dark picture would stay over the game, and one could walk about in a scene.</summary>
    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Z)]
    public void A_countdown_ends_before_or_after_what_the_player_begins(Key key)
    {
        PlayedField.Play = ScriptText.Script("Wait 0.3; Exit");
        using var field = new PlayedField("@..", "1,0 NPC object_id=7 action_id=2 asset_id=1 message_key=CHEST_EMPTY direction=8");
        field.Turn(1, 0);
        // The countdown of half a second ends at about frame 30, so the taps after 26 to 31 frames
        // fall shortly before and after its end.
        for (int frame = 26; frame < 32; frame++)
        {
            PlayedField.Map.SetTimer(.5f, [State.Player], ["scene"], false);
            field.Host.Step(frame);
            field.Host.Tap(key);
            // Runs on until the scene has been seen at work and the player is free again; 600
            // frames without that fail and name the state.
            for (int i = 0, scenes = 0; scenes == 0 || Now != State.Player; i++)
            {
                Assert.True(i < 600, $"In {Now}");
                bool isScene = Interpreter.Integrator.Instance!.working;
                Assert.False(isScene && Now != State.Event, $"A scene goes on in {Now}");
                scenes += isScene ? 1 : 0;
                // What waits for a key is closed every 40 frames, a menu with X and anything else
                // with Z, but no key is tapped while the scene works.
                if (i % 40 == 39 && !isScene)
                    field.Host.Tap(Now == State.Menu ? Key.X : Key.Z);
                field.Host.Step();
            }
        }
    }
}
