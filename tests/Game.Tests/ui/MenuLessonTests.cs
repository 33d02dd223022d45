/*
 * Plays the menu's tutorial lessons in a running field and checks what they leave behind in the
 * party, the bags, the released jobs and the settings. A test makes its own field, starts a lesson
 * with Begin, which puts a small script in place of the map's "scene" script, and waits on
 * TutorialUIClient until the lesson is over and the game is back in State.Player. Party and Things
 * turn the shared user data into strings, so that before and after can be compared at once. Window
 * size and touch mode are static and are put back in Dispose.
 */
using System.Input;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.UI;
using Key = Engine.Key;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Scenes let the menu explain itself.</summary>
[Trait("Speed", "Slow")]
public sealed class MenuLessonTests : IDisposable
{
    /// <summary>From the first new trade to the last.</summary>
    const string coat =
        "チュートリアル：ジョブ; SysCall チュートリアル：装備; SysCall チュートリアル：アビリティ; SysCall チュートリアル：白魔法ナイト①; SysCall チュートリアル：白魔法ナイト②";

    /// <summary>
    /// Empty until the test body calls PlayedField.On, so each test has to do that before anything
    /// that uses it, Dispose included.
    /// </summary>
    PlayedField field = null!;

    public MenuLessonTests() => PlayedField.Size = (1280, 720);

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// One word for each corps entry in list order: the status id, with "b" behind it for the back
    /// row, such as "1 2b 3". A change of order, of row or of person therefore gives another
    /// string. An entry whose character is not owned gives an empty id instead of an exception.
    /// </summary>
    static string Party =>
        string.Join(
            ' ',
            Data.corpsList.Select(c =>
                $"{Data.OwnedCharacterList.Find(m => m.Id == c.CharacterId)?.characterStatusId}{(c.Id == CorpsId.Back ? "b" : "")}"
            )
        );

    /// <summary>
    /// Sorted by ContentId, so the order inside the dictionary does not matter, and without removed
    /// items. An entry such as "12:3:1" means three of content 12, one of them worn, so gear that
    /// stays equipped by mistake shows as well.
    /// </summary>
    static string Things =>
        string.Join(
            ' ',
            Data.NormalOwnedItems.Values.Where(i => !i.IsRemoveItem)
                .OrderBy(i => i.ContentId)
                .Select(i => $"{i.ContentId}:{i.Count}:{i.EquipCount}")
        );

    /// <summary>
    /// Returns once the lesson is playing, not when it is over. The text goes behind "SysCall",
    /// which is why several lessons can be joined with "; SysCall " as in coat and then run one
    /// after another in one script.
    /// </summary>
    void Begin(string lesson)
    {
        MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new(
            "scene",
            ScriptText.Script($"SysCall {lesson}; Exit")
        );
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("scene", true, true);
        field.Host.Until(() => TutorialUIClient.Instance.IsPlay(), 5);
    }

    /// <summary>
    /// Plays one lesson to its end. Some lessons stop to let the player try something and wait for
    /// a key, others end by themselves, so the first wait accepts either and X is pressed only in
    /// the former case.
    /// </summary>
    void Teach(string lesson)
    {
        Begin(lesson);
        field.Host.Until(() => !TutorialUIClient.Instance.IsPlay() || TutorialUIClient.Instance.IsPlayersTurn, 60);
        if (TutorialUIClient.Instance.IsPlayersTurn)
            field.Host.Tap(Key.X);
        field.Host.Until(() => !TutorialUIClient.Instance.IsPlay(), 60);
        field.Until(State.Player);
        // A lesson drives the input by itself; if auto mode stayed on, the player would not have
        // it back.
        Assert.False(InputListener.Instance!.IsAutoMode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_she_learns_there_is_forgotten(bool isTouch)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: isTouch);
        // The party stands in another order than at the start, so a lesson that brought back the
        // starting order instead of the player's would fail the comparison below.
        CorpsClient.Instance.SortByIndex(0, 2, isChangeId: false);
        Data.Config.IsCursorMemory = true;
        new UserDataClient().AddReleaseJob(Rows.Job.seawaller); // what the party has already stays
        var (party, things, jobs) = (Party, Things, Data.ReleasedJobs.Count);
        Teach("チュートリアル：隊列");
        Assert.Equal(party, Party);
        // From here to the last of the five trade lessons the state is carried on from one to the
        // next, so their order matters and Party is compared again only after the last one.
        Teach("チュートリアル：ジョブ");
        // During these lessons the first place is held by a second Ilse with a status id of her
        // own, and the changes of job and gear are made on her.
        var learner = Data.GetMemberData(0)!;
        Assert.Equal((Rows.CharacterStatus.ilse_learning, Rows.Job.inkwright), (learner.characterStatusId, learner.JobId));
        Teach("チュートリアル：装備");
        Teach("チュートリアル：アビリティ");
        Assert.Contains(Rows.Content.run_up, Data.GetMemberData(0)!.EquipmentAbilitys);
        Teach("チュートリアル：白魔法ナイト①");
        Assert.Equal(Rows.Job.lamplighter, Data.GetMemberData(0)!.JobId);
        Teach("チュートリアル：白魔法ナイト②");
        // Searched in the whole list and not by place: the party has its former members again,
        // while the learner is still among the owned characters with what she learnt.
        learner = Data.OwnedCharacterList.Find(c => c.characterStatusId == Rows.CharacterStatus.ilse_learning)!;
        Assert.Equal(Rows.Job.seawaller, learner.JobId);
        Assert.Contains(Rows.Content.lamp_1, learner.EquipmentAbilitys);
        Assert.Equal((party, things, jobs), (Party, Things, Data.ReleasedJobs.Count));
        Assert.True(Data.Config.IsCursorMemory);
        // The real Ilse has kept her own job through all of it.
        Assert.Equal(Rows.Job.walker, Data.OwnedCharacterList.Find(c => c.characterStatusId == Rows.CharacterStatus.ilse)!.JobId);
    }

    [Theory]
    [InlineData(Key.X)] // back
    [InlineData(Key.Return)] // the menu's own key
    public void After_the_lesson_about_rows_the_player_may_try(Key leaves)
    {
        field = PlayedField.On("saltmouth", 1, static () => { });
        string party = Party;
        Begin("チュートリアル：隊列");
        field.Host.Until(static () => TutorialUIClient.Instance.IsPlayersTurn, 60);
        field.Host.Tap(Key.RightArrow);
        field.Host.Step(40);
        field.Host.Tap(leaves);
        field.Host.Until(static () => !TutorialUIClient.Instance.IsPlay(), 10);
        field.Until(State.Player);
        // Here the change has to stay: what the player tries on his turn is his own decision,
        // unlike what the lesson itself moved.
        Assert.NotEqual(party, Party);
        field.Host.Step(60);
        // Opening the menu and closing it again with the same key shows that the keys obey the
        // player after either way out.
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(static () => MenuManager.Instance.IsOpen, 5);
        field.Host.Step(60);
        field.Host.Tap(Key.Return);
        field.Until(State.Player);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_porter_gives_back_what_he_shows(bool isTouch)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: isTouch);
        new OwnedItemClient().AddOwnedItem(Rows.Content.red_cordial, 3);
        string[] order = [.. Bags.Things().Select(static t => $"{t.Name} {t.Count}")];
        Begin("OpenTutorialLuggage");
        // Waiting for something on the shelf proves that the lesson has really moved things;
        // without it the comparison below would also pass for a lesson that did nothing.
        field.Host.Until(static () => Parcel.OnShelf().Count > 0, 30);
        field.Host.Until(static () => !TutorialUIClient.Instance.IsPlay(), 30);
        field.Until(State.Player);
        Assert.Equal(order, Bags.Things().Select(static t => $"{t.Name} {t.Count}"));
        Assert.Empty(Parcel.OnShelf());
        Assert.False(WarehouseWindowClient.Instance.IsOpen);
    }

    /// <summary>Whoever has seen enough leaves with one press, also lessons that follow on it, and finds everything as it was.</summary>
    [Theory]
    [InlineData("チュートリアル：隊列")]
    [InlineData("OpenTutorialLuggage")]
    [InlineData(coat)]
    public void One_press_leaves_a_lesson(string lesson)
    {
        field = PlayedField.On("saltmouth", 1, static () => { });
        new OwnedItemClient().AddOwnedItem(Rows.Content.red_cordial, 3);
        var (party, things, jobs) = (Party, Things, Data.ReleasedJobs.Count);
        // Frames to wait before the press. Each pass starts the lesson anew and leaves it at
        // another point, from its very first frame to well inside it. Once it is the player's turn
        // there is no demonstration left to skip, and the loop ends.
        foreach (int moment in new[] { 1, 130, 260, 390, 520 })
        {
            Begin(lesson);
            field.Host.Step(moment);
            if (TutorialUIClient.Instance.IsPlayersTurn)
                break;
            field.Host.Tap(Key.Space);
            field.Until(State.Player, 5);
            Assert.Equal((party, things, jobs), (Party, Things, Data.ReleasedJobs.Count));
            Assert.Empty(Parcel.OnShelf());
            field.Host.Step(60);
        }
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
    }

    /// <summary>For as long as there are two of her, her things are there twice: also those of which the bags hold no more.</summary>
    [Fact]
    public void However_many_she_has_of_what_she_wears_none_is_lost()
    {
        field = PlayedField.On("saltmouth", 1, static () => { });
        var (client, ilse) = (new OwnedCharacterClient(), Data.OwnedCharacterList[0]);
        client.ChangeCommand(ilse.Id, Rows.Job.grinder);
        client.SwitchJob(ilse.Id, Rows.Job.grinder);
        new OwnedItemClient().AddOwnedItem(Rows.Content.left_regards, 2);
        // The same thing in both hands, so its EquipCount is 2 and a copy of her needs two more of
        // them.
        foreach (var hand in new[] { EquipSlotType.Slot1, EquipSlotType.Slot2 })
            client.SetEquip(ilse.Id, hand, Data.SearchOwnedItem(Rows.Content.left_regards)!);
        Assert.Equal(2, Data.SearchOwnedItem(Rows.Content.left_regards)!.EquipCount);
        foreach (int count in new[] { 99, 98, 97, 2, 1 })
        {
            foreach (var worn in Data.NormalOwnedItems.Values.Where(static i => i.EquipCount > 0))
                worn.Count = Math.Max(count, worn.EquipCount);
            string things = Things;
            Begin(coat);
            field.Host.Tap(Key.Space);
            field.Until(State.Player, 5);
            Assert.Equal(things, Things);
            field.Host.Step(60);
        }
    }

    [Fact]
    public void A_scene_that_breaks_off_leaves_the_player_his_keys()
    {
        field = PlayedField.On("saltmouth", 1, static () => { });
        Begin("チュートリアル：装備");
        field.Host.Step(200);
        // The failure comes in the middle of the lesson, so the script cannot reach its own end,
        // and the keys must come back without it.
        Integrator.Instance!.Fail(new("enough"));
        field.Until(State.Player);
        field.Host.Step(60);
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(() => MenuManager.Instance.IsOpen, 5);
        field.Host.Step(60);
        field.Host.Tap(Key.Return);
        field.Until(State.Player);
    }
}
