/*
 * Opens the log over a resting field and signs pages with keys or a finger, checking what was
 * really stored in the slots. Open builds the field and the screen; Step then has to drive both,
 * because the ScreenHost is updated by the test and not by the game. The test of a failed save
 * uses the game's own SaveWindowClient instead and updates it by hand in the same way.
 */
using Engine;
using Engine.Tests;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>The log as the player signs it.</summary>
[Trait("Speed", "Slow")]
public sealed class LogScreenTests : IDisposable
{
    PlayedField? field;
    ScreenHost<SignScreen>? host;
    static SaveSlotManager Slots => SaveSlotManager.Instance;
    /// <summary>
    /// Reads the money from the first saved page, not from the running game; 0 means that the page
    /// is not signed.
    /// </summary>
    static int Coins => Slots.SaveSlotDataList[0] is { IsSuccess: true } page ? UserDataManager.Read(page.UserData, false).OwendGil : 0;

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field?.Dispose();
        PlayedField.Size = (320, 180);
    }

    void Open(bool isTouch)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => PlayedField.Choose(isTouch));
        Scenes.Any<MainGame>()!.ChangeState(SubSceneManagerMainGame.State.ChangeName); // the field rests
        UIResourceLoader.Request<Template>(UIResourceLoader.GroupName.Menu, "save_popup");
        host = new(static () => UIResourceLoader.GroupName.Menu, "save_info");
        host.Open(PopupManager.Instance!.PopupParent);
        // Loading takes some frames, so the screen gets up to 100 of them to open.
        for (int i = 0; i < 100 && Scenes.Any<SignScreen>() is not { IsOpen: true }; i++)
            Step(1);
        Step(2);
    }

    void Step(int frames)
    {
        while (frames-- > 0)
        {
            field!.Host.Step();
            host!.Update();
        }
    }

    /// <summary>
    /// Press and release fall into separate frames, so that each key is seen as going down and
    /// coming up.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Put(InputEvent.Press(key));
            Step(1);
            Input.Put(InputEvent.Release(key));
            Step(1);
        }
    }

    [Fact]
    public void An_empty_page_is_signed_at_once_and_a_full_one_after_a_question()
    {
        Open(isTouch: false);
        UserDataManager.Instance.OwendGil = 100;
        Press(Key.Z);
        Assert.Equal(100, Coins);
        UserDataManager.Instance.OwendGil = 200;
        // The first key closes the message, the second picks the page, which is now full and
        // raises the question.
        Press(Key.Z, Key.Z); // "signed"; the same page again
        Press(Key.Z, Key.Z); // no, "not saved"
        Assert.Equal(100, Coins);
        // The question begins at "no", so one step to the left is needed to overwrite 100 with
        // 200.
        Press(Key.Z, Key.LeftArrow, Key.Z);
        Assert.Equal(200, Coins);
        Press(Key.Z);
        Press(Key.X);
        Assert.False(host!.IsOpen);
    }

    [Fact]
    public void A_finished_game_that_could_not_be_saved_is_not_left_by_the_first_key()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        Scenes.Any<MainGame>()!.ChangeState(SubSceneManagerMainGame.State.ChangeName);
        UIResourceLoader.Request<Template>(UIResourceLoader.GroupName.Menu, "save_popup");
        // A file takes the place of the save folder, so that writing a page has to fail.
        Directory.Delete(Path.Combine(Files.Folder, "Save"), true);
        Files.Write("Save", "no folder"u8);
        int signed = UserDataManager.Instance.SaveCompleteCount;
        var log = SaveWindowClient.Instance;
        log.Open(isCompleted: true);
        // Key.None presses nothing and only gives the window its 40 frames to open.
        foreach (var key in (Key[])[Key.None, Key.Z, Key.Z, Key.Z, Key.X, Key.Z]) // yes, the first page, "nothing was saved", away, no
        {
            if (key != Key.None)
                field.Host.Tap(key);
            for (int i = 0; i < 40; i++)
            {
                field.Host.Step();
                log.Update();
            }
        }
        Assert.True(log.IsOpen());
        // A save that failed must not count as a completed one.
        Assert.Equal(signed, UserDataManager.Instance.SaveCompleteCount);
    }

    [Fact]
    public void Fingers_look_at_a_page_first()
    {
        Open(isTouch: true);
        UserDataManager.Instance.OwendGil = 300;
        var page = Scenes.Any<SignScreen>()!.Node.Gather<SaveContentController>().Find(p => p.Entry?.Id == 2)!.clickController.Node.Box!;
        // Pages are found by Id, and Id 2 is entry 1 of the slots. The point lies inside the
        // page's area, and both taps go to this same place.
        var place = page.ToWindow(new(page.Area.X + 200, page.Area.Y + 50));
        field!.Host.Point(place.X, place.Y);
        Press(Key.Mouse0);
        Assert.False(Slots.SaveSlotDataList[1].IsSuccess);
        Press(Key.Mouse0);
        Assert.True(Slots.SaveSlotDataList[1].IsSuccess);
    }

    [Fact]
    public void The_log_takes_no_memory_while_it_stands_still()
    {
        Open(isTouch: false);
        // The frames before the measurement let the opening finish, as only the screen's own
        // updates at rest are to be counted.
        Step(10);
        Assert.Equal(
            0,
            Allocation.Of(() =>
            {
                for (int i = 0; i < 100; i++)
                    host!.Update();
            })
        );
    }
}
