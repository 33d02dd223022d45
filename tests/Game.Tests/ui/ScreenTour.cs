/*
 * Leads a running game from screen to screen and calls the given look at each, once for each kind
 * of letters. Go uses the keys and runs through battle, talk, menus, lessons, shops and title in
 * one game, so each part must leave the game where the next one begins. GoWithFingers builds a
 * touch field and opens the menu's screens directly. Both change the letters through Write, which
 * returns only when the new font is in place.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Goes to the game's screens in a language and both kinds of letters, and lets a test look at each.</summary>
static class ScreenTour
{
    public static readonly FontManager.FontType[] Letters = [FontManager.FontType.Font01, FontManager.FontType.Font08];

    /// <summary>
    /// The second argument of look names the place for a failure message: language, letters and
    /// screen, as in "En Font01 shop".
    /// </summary>
    public static void Go(Language language, Action<Host, string> look)
    {
        using var stage = new BattleMenuStage(new PlayedField(language), "TING", "UNWRITER");
        var host = stage.Field.Host;
        void Look(string screen)
        {
            foreach (var letters in Letters)
            {
                Write(host, letters);
                look(host, $"{language} {letters} {screen}");
            }
        }
        Fight(stage, Look);
        // The battle must be over before the talk and the menus, which belong to the field.
        stage.End();
        Talk(host, Look);
        Bags(host, Look);
        Menu(host, Look);
        Pause(stage.Field, Look);
        Lessons(Look);
        Stores(stage.Field, Look);
        stage.Field.ToTitleAgain();
        Title(host, Look);
    }

    /// <summary>The screens for fingers, each as it begins.</summary>
    public static void GoWithFingers(Language language, Action<string> look)
    {
        using var field = new PlayedField(language, isTouch: true);
        // Keywords and things are handed out first, so that the screens have rows to show instead
        // of empty lists.
        UserDataManager.Instance.OwnedKeyWaordList.AddRange(
            MasterManager.GetList<Content>().Where(c => c.TypeId == (int)ContentType.Keyword).Select(c => c.Id)
        );
        for (int content = 3; content < 30; content++)
            new OwnedItemClient().AddOwnedItem(content, 20);
        void Look(string screen)
        {
            field.Host.Step(3);
            foreach (var letters in Letters)
            {
                Write(field.Host, letters);
                look($"{language} {letters} {screen}");
            }
        }
        Look("field");
        Scenes.Any<MainGame>()!.ChangeState(State.Menu);
        field.Host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 5);
        var menu = Scenes.Any<MainMenuScreen>()!;
        Look("menu");
        foreach (var command in Enum.GetValues<MenuCommandId>())
        {
            // Commands without a screen of their own are passed over.
            if (menu.ScreenOf(command) is not { } screen)
                continue;
            // A screen about one member has to be told which, and 0 is the first.
            if (screen is MemberScreen page)
                page.Open(0);
            else
                screen.Open();
            Look($"{command}");
            if (screen is SettingsScreen)
                Help(screen, Look);
            screen.Close();
        }
        // The menu is closed through its own callback, and the shops have to wait until the field
        // is back in State.Player.
        menu.OnCloseMenu!();
        field.Until(State.Player);
        Stores(field, Look);
    }

    /// <summary>Which key does what, and all leaves that tell how to play.</summary>
    static void Help(MenuScreen settings, Action<string> look)
    {
        // Lessons and keys lie asleep inside the settings until they are opened, so sleeping nodes
        // are gathered as well.
        foreach (var part in settings.Node.Gather<MenuScreen>(asleep: true).Living().Where(s => s is LessonScreen or KeyScreen))
        {
            part.Open();
            // A lesson screen has as many leaves as its command entry has choices, while the
            // screen of keys is a single one.
            int leaves = part is LessonScreen ? part.Find(static e => e is CommandEntry)!.Value.List.Count : 1;
            for (int i = 0; i < leaves; i++)
            {
                if (part is LessonScreen)
                    part.Find(static e => e is CommandEntry)!.Value.List.Select(i);
                look($"{part.GetType().Name} {i}");
            }
            part.Close();
        }
    }

    /// <summary>The breath on the way leads to the same leaves as the settings, on another canvas.</summary>
    static void Pause(PlayedField field, Action<string> look)
    {
        Scenes.Any<MainGame>()!.ChangeState(State.FieldHelp);
        field.Host.Until(() => Scenes.Any<FieldHelpScreen>() is { IsOpen: true }, 5);
        var pause = Scenes.Any<FieldHelpScreen>()!;
        look("pause");
        Help(pause, look);
        // The pause must be left, and the player be in control again, before the next part opens
        // anything.
        pause.Back();
        field.Until(State.Player);
    }

    /// <summary>What lessons say while they have the keys.</summary>
    static void Lessons(Action<string> look)
    {
        var place = PopupManager.Instance!.AllFilter!;
        var words = UIResourceLoader.Create<LessonWindow>(UIResourceLoader.GroupName.TypeCommon, "lesson_window", place)!;
        place.Active = true;
        foreach (var type in Enum.GetValues<TutorialUIClient.Type>())
        {
            // The message key comes from the name of the type, and the invariant upper case keeps
            // it the same under any system language.
            words.Tell($"MENU_LESSON_{type}".ToUpperInvariant());
            look($"lesson {type}");
        }
        // The shared filter goes back to sleep and the window is destroyed, so that neither lies
        // over the screens that follow.
        place.Active = false;
        words.Node.Destroy();
    }

    public static void Write(Host host, FontManager.FontType letters)
    {
        host.Step(); // a screen that has just been opened hears of it, too
        SystemConfig.Instance.FontType = letters;
        bool isDone = false;
        // The font is ready only when the callback has run, so the host steps until then. Two more
        // frames let the labels settle before anyone looks.
        FontManager.Instance!.UpdateFont(() => isDone = true);
        host.Until(() => isDone, 5);
        host.Step(2);
    }

    static void Fight(BattleMenuStage stage, Action<string> look)
    {
        for (int content = 3; content < 30; content++)
            new OwnedItemClient().AddOwnedItem(content, 20);
        // The battle has its own list of things, which is filled from the bag before the refresh.
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        stage.Refresh();
        for (int member = 0; member < 4; member++)
        {
            stage.Ask(member);
            stage.Step(2);
            look($"commands {member}");
        }
        // The loop above ended with the last member, so the first is asked again before a target
        // is chosen.
        stage.Ask(0);
        stage.Step(2);
        stage.Press(Key.Z);
        stage.Step(12);
        look("target");
        // X leaves the target, and Up from the first command goes round to the last.
        stage.Press(Key.X, Key.UpArrow, Key.Z); // things are the last
        stage.Step(12);
        look("things");
        stage.Press(Key.X, Key.X);
    }

    static void Talk(Host host, Action<string> look)
    {
        MessageWindowClient.Instance.Play("MENU_TITLE_NEW_GAME", WindowType.Field, WindowAnchor.Under, true, SpeakerAnchor.Left, false);
        host.Step(60);
        look("talk");
        // The window is stopped and given time to go, because the next part opens the menu with a
        // key.
        MessageWindowClient.Instance.Stop();
        host.Step(30);
    }

    static void Bags(Host host, Action<string> look)
    {
        // All keys are tapped directly after one another and the wait comes only at the end,
        // unlike in Menu and Title, where each key has its own.
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
                host.Tap(key);
            host.Step(20);
        }
        host.Tap(Key.Return);
        host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 5);
        host.Step(60);
        // From here on each row of keys counts on the cursor being where the last one left it. A
        // key added or dropped shifts everything after it.
        Press(Key.DownArrow, Key.Z, Key.Z);
        look("bags");
        Press(Key.Z);
        look("who is it for");
        Press(Key.X, Key.X, Key.LeftArrow, Key.Z);
        look("ways to tidy up");
        Press(Key.UpArrow, Key.Z, Key.Z);
        look("how many");
        Press(Key.X, Key.X, Key.Z, Key.DownArrow, Key.DownArrow, Key.Z, Key.LeftArrow, Key.RightArrow, Key.Z, Key.Z);
        look("a thing to wear");
        // Return leaves the menu from this depth in one go, and the frames after it let the field
        // come back.
        Press(Key.Return);
        host.Step(90);
    }

    /// <summary>The menu, and whatever it leads to, as that begins.</summary>
    static void Menu(Host host, Action<string> look)
    {
        void Press(Key key)
        {
            host.Tap(key);
            host.Step(20);
        }
        // The leader gets a job and an ability, so that the screens about them have something to
        // show.
        var client = new OwnedCharacterClient();
        int leader = UserDataManager.Instance.GetMemberData(0)!.Id;
        client.ChangeCommand(leader, Rows.Job.lamplighter);
        client.SwitchJob(leader, Rows.Job.lamplighter);
        client.AddAbility(leader, Rows.Ability.candle);
        host.Tap(Key.Return);
        host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 5);
        host.Step(60);
        look("menu");
        var menu = Scenes.Any<MainMenuScreen>()!;
        // Rows without an entry are dropped, so that a row's index here is also the number of Down
        // presses that leads to it.
        var commands = menu.Node.Gather<MenuCommandRow>().Living().Where(r => r.Entry is not null).ToList();
        int at = 0;
        for (int i = 0; i < commands.Count; i++)
        {
            if (!commands[i].IsEnable || menu.ScreenOf(commands[i].Entry!.Id) is not { } screen)
                continue;
            // The cursor stays on the command last opened, so only the difference is walked: from
            // row 0 to row 2 takes two presses, even if row 1 was passed over.
            for (; at < i; at++)
                Press(Key.DownArrow);
            Press(Key.Z);
            // Some commands first ask for a member, and a second Z takes the one offered.
            if (!screen.IsOpen) // for whom?
                Press(Key.Z);
            Assert.True(screen.IsOpen);
            host.Step(30);
            look($"{commands[i].Entry!.Id}");
            if (screen is SettingsScreen)
                Help(screen, look);
            if (screen is CraftsScreen)
            {
                Press(Key.Z);
                Press(Key.Backspace);
                look("order of crafts");
            }
            // Screens differ in how many steps lead back, so X is pressed until the screen is
            // closed and the menu is at its first step, five times at most.
            for (int back = 0; back < 5 && (screen.IsOpen || menu.Step > 0); back++)
                Press(Key.X);
        }
        Press(Key.Return);
        host.Step(90);
    }

    static void Stores(PlayedField field, Action<string> look)
    {
        new OwnedItemClient().AddGil(SystemConfig.Instance.GetGilMaxCount());
        // The shop is opened as an event would open it, without walking to a shopkeeper.
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventShowShop(Rows.ProductGroup.chandler, "", "", default, State.Player);
        field.Host.Until(() => ShopUIManager.Instance.Screen is { IsOpen: true }, 5);
        field.Host.Step(60);
        look("shop");
        field.Host.Tap(Key.X);
        field.Host.Step(20);
        field.Host.Tap(Key.X);
        // The luggage is opened only when the shop has handed control back to the player.
        field.Until(State.Player);
        WarehouseWindowClient.Instance.Open();
        field.Host.Step(40);
        look("luggage");
        WarehouseWindowClient.Instance.Close();
    }

    static void Title(Host host, Action<string> look)
    {
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                host.Tap(key);
                host.Step(20);
            }
        }
        look("prompt");
        Press(Key.Return);
        look("title");
        Press(Key.Escape);
        look("question");
        // X puts the question away, and Return then opens the saved games.
        Press(Key.X, Key.Return);
        host.Step(60);
        look("saved games");
        Press(Key.X);
        host.Step(120);
        // The cursor still stands on the saved games, and Up moves from there to the settings.
        Press(Key.UpArrow, Key.Return);
        look("settings");
        Press(Key.Return);
        host.Step(60);
        look("licences");
    }
}
