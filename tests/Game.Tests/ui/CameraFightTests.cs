/*
 * Plays fights from the picture book before a camera of one colour and checks that they leave no
 * trace. The constructor runs one Host to write a save and then begins a second on the same
 * folder, with two cameras. OpenArena walks from the title to CameraScreen, Meet puts a party
 * there, and Play fights it to a chosen Ending. World and Files describe the state and the saved
 * files, to be compared before and after. Filming is shared by all of this: it holds the running
 * camera, or null.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Game.Tests.Battle;
using Misc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.InGame.Effects;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Vorn.Tests;

/// <summary>Monsters of the bestiary are fought over the picture of a camera, with the party that was saved last.</summary>
[Trait("Speed", "Slow")]
public sealed class CameraFightTests : IDisposable
{
    /// <summary>A camera that sees nothing but one colour, and another one in each frame.</summary>
    sealed class Film : CameraFeed
    {
        /// <summary>
        /// Four bytes for each of 64 by 36 pixels, 9216 in all.
        /// </summary>
        readonly byte[] pixels = new byte[64 * 36 * 4];

        public override void Update()
        {
            // Red stays at 250, which is what Red looks for in the window. Blue grows by one with
            // each frame and goes from 255 back to 0, so no two frames in a row are alike.
            for (int i = 0; i < pixels.Length; i += 4)
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (250, 20, (byte)(pixels[i + 2] + 1), 255);
            Show(64, 36, pixels);
        }

        public void Break() => IsOver = true;

        public override void Dispose()
        {
            base.Dispose();
            // The tests read null as "camera off". When cameras change, the old one must be
            // disposed of before the next is made, or this line would wipe out the new one.
            Filming = null;
        }
    }

    static Film? Filming;

    readonly string folder = Directory.CreateTempSubdirectory("camera").FullName;
    Host host;

    public CameraFightTests()
    {
        var options = UnwrittenShore.Options with { Hidden = true, Size = (1280, 720), SaveFolder = folder };
        // This host is there to write the save: a party of three, and three defeats of dog_ear. It
        // is closed before the second one opens the same folder.
        using (var before = new Host(options))
        {
            before.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
            DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 0, 0);
            PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear] = 3;
            PictureBookSaveManager.Instance.Save();
            var saving = SaveSlotManager.Instance.Save(1);
            // Saving goes on beside the frames, so the host is stepped until it is done and not
            // closed halfway.
            before.Until(() => saving.IsCompleted, 10);
        }
        // The cameras are given as functions, so no Film exists until the game turns one on.
        host = Begin(new("film", false, static () => Filming = new()), new("other", true, static () => Filming = new()));
    }

    Host Begin(params CameraDevice[] cameras)
    {
        var begun = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720), SaveFolder = folder, Cameras = cameras });
        begun.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
        return begun;
    }

    public void Dispose()
    {
        // A test may have switched to touch, so the keys are chosen again for whoever comes next.
        // The folder goes last, after the host that uses it.
        PlayedField.Choose(isTouch: false);
        host.Dispose();
        Directory.Delete(folder, true);
    }

    static bool IsClear => FadeManager.Instance!.IsFadeFinish();
    /// <summary>
    /// Non also stands for no cursor at all, or one that is not on a title command, so it can be
    /// asked at any time.
    /// </summary>
    static TitleCommandId Chosen => Scenes.Any<Vorn.UI.Cursor>()?.Node.Above<TitleCommandContentView>()?.CommandId ?? TitleCommandId.Non;
    static BattleState Fight => PlayedBattle.Controller.State;

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            host.Tap(key);
            host.Step(2);
        }
    }

    /// <summary>The first time there is a question.</summary>
    void TurnCameraOn()
    {
        Press(Key.Q);
        // Q alone must not start the camera; it starts when Z answers the question.
        Assert.Null(Filming);
        Press(Key.Z);
        Assert.NotNull(Filming);
        host.Step(2);
    }

    void ChooseOnTitle(TitleCommandId command)
    {
        // Presses nothing if the cursor is already there. The command has to be on the title's
        // current list, for nothing else ends the loop.
        while (Chosen != command)
            Press(Key.DownArrow);
        Press(Key.Z);
    }

    /// <summary>
    /// True when the camera screen is open, shows its own part and no Cover lies over it. It marks
    /// the start of each choice and also the end of a fight.
    /// </summary>
    static bool IsChoosing =>
        Scenes.Any<CameraScreen>() is { IsOpen: true } screen && screen.Node.Find("own")!.Active && Scenes.Any<Cover>() is null;

    /// <summary>How red the window is in its middle, where nobody stands.</summary>
    int Red()
    {
        var picture = Texture.FromPng("window", host.Snapshot())!.Read();
        // Pixel (640, 360) of a window 1280 wide, with four bytes each and red first: (360 * 1280
        // + 640) * 4 = 1845760. In a window of another size this would be another place.
        return picture[(360 * 1280 + 640) * 4];
    }

    [Fact]
    public void A_saved_party_fights_over_the_cameras_picture()
    {
        Press(Key.Z);
        ChooseOnTitle(TitleCommandId.Extra);
        ChooseOnTitle(TitleCommandId.PictureBook);
        host.Until(() => Scenes.Any<GuideScreen>() is { IsOpen: true } && IsClear, 5);
        // Not each row opens something, so the keys go on down the list until one does.
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        Assert.Null(Filming);
        Press(Key.Return);
        host.Until(() => IsChoosing, 20);
        Assert.Null(Filming); // nobody has asked for it
        TurnCameraOn();
        var first = Filming;
        Assert.NotNull(first);
        Press(Key.W); // the other camera
        Assert.NotNull(Filming);
        Assert.NotSame(first, Filming);

        Press(Key.Return);
        host.Until(() => Scenes.Any<BossAnimation>() is not null, 5); // what was seen gives way
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.Null(Scenes.Any<BossAnimation>());
        // The save was made with 1, 2, 3, 0, 0; the zeros are empty places and bring nobody along.
        Assert.Equal(3, PlayedBattle.Players.Length);
        Assert.True(PlayedBattle.Parts.UseArBackGround());
        Assert.True(Red() > 200);
        var menus = BattleUIManager.MenuParent!.Get<Group>()!;
        var toggle = BattleUIManager.MenuParent!.Parent!.Find("hideMenuToggle")!;
        // Return hides the menus and the toggle and stops them from taking clicks. Another key
        // brings back the toggle alone, and the next Return everything.
        Press(Key.Return); // for a picture without menus
        Assert.Equal((0, false, false), (menus.Alpha, menus.TakesHits, toggle.Active));
        Press(Key.DownArrow);
        Assert.Equal((0, true), (menus.Alpha, toggle.Active));
        Press(Key.Return);
        Assert.Equal((1, true, true), (menus.Alpha, menus.TakesHits, toggle.Active));

        PlayedBattle.Fell(PlayedBattle.Enemies);
        while (!IsChoosing)
            Press(Key.Z);
        // Still the number that the constructor saved, although the enemies were just beaten.
        Assert.Equal(3, PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear]); // that was no real one

        Press(Key.Q); // without the camera there is the monsters' own ground
        Assert.Null(Filming);
        Press(Key.Return);
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.True(Red() < 200);
        Press(Key.Space, Key.DownArrow, Key.DownArrow, Key.Z); // and one can leave
        host.Until(() => IsChoosing, 10);

        Press(Key.X);
        host.Until(() => Scenes.Any<SightingScreen>() is not null && Scenes.Any<Cover>() is null, 5);
        Press(Key.X, Key.X);
        host.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
        Assert.Null(Scenes.Any<ExtraArBattle>());
    }

    [Fact]
    public void Without_a_camera_one_fights_on_the_monsters_own_ground()
    {
        // The old host is closed first, and the new one gets an empty list of cameras. Q then has
        // nothing to ask about.
        host.Dispose();
        host = Begin();
        OpenArena(isTouch: false);
        Press(Key.Q);
        Assert.Null(Scenes.Any<CommonPopup>());
        Press(Key.Return);
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.False(PlayedBattle.Parts.UseArBackGround());
    }

    [Fact]
    public void Monsters_stay_in_sight_when_the_window_gets_narrow()
    {
        OpenArena(isTouch: false);
        var screen = Scenes.Any<CameraScreen>()!;
        // The left edge of the leftmost monster shown; the middle of the screen is 0, so it is
        // negative.
        float Left() => screen.Node.Gather<SightedView>().Living().Where(static b => b.Node.Active).Min(static b => b.Left);
        // Looks for a company that reaches far out, as a narrow one would fit into the smaller
        // window anyway.
        while (Left() > -720)
            Press(Key.Backspace); // another company
        float wide = Left();
        Window.Show(WindowMode.Window, 960, 720);
        host.Step(10);
        Assert.InRange(Left(), -screen.Node.Box!.Measured.X / 2, 0);
        Window.Show(WindowMode.Window, 1280, 720);
        host.Step(10);
        // Exactly equal, so the places must follow from the window's size and not add up from one
        // change to the next.
        Assert.Equal(wide, Left());
    }

    [Fact]
    public void Whose_system_forbids_the_camera_is_led_to_its_settings()
    {
        // Both belong to the whole process, so they are kept here and put back in the finally
        // block even if a check fails.
        var (browser, page) = (Device.Browser, Device.CameraSettings);
        string opened = "";
        host.Dispose();
        // The system knows this camera, but opening it gives null.
        host = Begin(new CameraDevice("forbidden", false, static () => null));
        try
        {
            (Device.CameraSettings, Device.Browser) = ("settings:camera", address => (opened = address) != "");
            OpenArena(isTouch: false);
            Press(Key.Q, Key.Z);
            host.Step(5);
            // The first Z agreed to the camera; this one answers what appears when it can't be
            // opened, and that leads to the settings.
            Press(Key.Z);
            Assert.Equal("settings:camera", opened);
        }
        finally
        {
            (Device.Browser, Device.CameraSettings) = (browser, page);
        }
    }

    /// <summary>Who begins anew is still before the camera and can still leave; who loses the camera sees the ground.</summary>
    [Fact]
    public void A_fight_outlives_its_own_beginning_and_the_camera()
    {
        OpenArena(isTouch: false);
        TurnCameraOn();
        Press(Key.Return);
        host.Until(() => Fight == BattleState.Play, 10);
        PlayedBattle.Parts.BattleEndJugment.RestartBattle();
        // The old fight is still in Play at this point. Without waiting for it to leave that
        // state, the next line would be content with the fight that is about to end.
        host.Until(() => Fight != BattleState.Play, 10);
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.True(PlayedBattle.Parts.UseArBackGround());
        Assert.True(Red() > 200);

        Filming!.Break();
        host.Step(2);
        // Less than 200 means that the film is gone, more than 0 that the window is not simply
        // black.
        Assert.True(Red() is > 0 and < 200);
        Press(Key.Space, Key.DownArrow, Key.DownArrow, Key.Z);
        host.Until(() => IsChoosing, 10);
    }

    /// <summary>Every fight with words of its own, however it ends: won, lost, left, or ended by its script.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Fights_of_the_story_come_to_their_end_and_leave_nothing_behind(bool isTouch)
    {
        OpenArena(isTouch);
        var files = Files();
        var all = MasterManager.GetList<MonsterParty>().Where(static p => p.ScriptNameId != 0).ToList();
        Assert.NotEmpty(all);
        // The first party gets its own ground and the others do not, so both cases occur. Play
        // reads this entry, so it must be set before the first fight.
        MiscAssetDescAccessor.Desc!.ar_battle_overwrite_background = [new() { party_id = all[0].Id }];
        foreach (var party in all)
        foreach (var end in Enum.GetValues<Ending>())
        {
            Meet(party);
            // Taken after Meet, so that the choice of a party does not count as something the
            // fight left behind.
            var before = World();
            int words = Play(end, isTouch);
            Assert.Equal(before, World());
            bool isSilent = party.Id == Rows.MonsterParty.nest; // its script only hides the young ones
            if (end == Ending.Told && !isSilent)
                Assert.NotEqual((party.Id, 0), (party.Id, words));
        }
        Assert.Equal(files, Files());
    }

    /// <summary>What belongs to the field is left out; all else is undone.</summary>
    [Theory]
    [InlineData("things", "SetFlag 3 ScenarioFlag1; GetItem 3 5; RemoveItem 1 1")]
    [InlineData("music", "PlayBGM 3 1 0 0.0; PitchBGM 0 0.5 0.0; PlayEnvSe 1 1 0 0.0; SetVolume 0 1 0.0 0.0; Wait 0.1")]
    [InlineData(
        "field",
        "HidePlayer; SetEntities x; TreasureBox 5 0 0; ChangeMap 1 1 0 0 0; AutoSave; OpenSaveWindow 1; GoToTitle; ShowGpsMenu"
    )]
    [InlineData("party", "OrganizePartySlot 1 1 0 0 0; ChangePartySlot 1 1; RecoveryHP 5 0 0 0 0; AddCondition 10 -1")]
    [InlineData("light", "ColorFade 9 9 9 255 0.1; Shake 1 1 1 1.0; FadeOut 0.1")]
    public void Whatever_a_script_does_is_undone(string what, string lines)
    {
        OpenArena(isTouch: false);
        var files = Files();
        Meet(MasterManager.GetData<MonsterParty>(Rows.MonsterParty.two_tings)!);
        var before = World();
        Press(Key.Return);
        host.Until(() => Fight == BattleState.Play, 10);
        var machine = Integrator.Instance!;
        // Clears away what the fight's own script still had to run, so that the lines of the case
        // are alone.
        machine.Purge();
        var heard = new Listener();
        machine.Execute(ScriptText.Script($"{lines}; BattleForceExit; Exit"), heard, isField: false);
        host.Until(() => IsChoosing, 20);
        // Gives sounds and fades time to come back before the state is compared.
        host.Step(30);
        Assert.Equal((what, ""), (what, heard.Trouble));
        Assert.Equal(before, World());
        Assert.Equal(files, Files());
    }

    sealed class Listener : ICallbacks
    {
        /// <summary>
        /// Errors are strung together here and the test wants it empty; warnings and the end of a
        /// script are let pass.
        /// </summary>
        public string Trouble = "";

        public void End(EndCondition end, long frames, long clocks) { }

        public void Error(ErrorFactorBase e) => Trouble += e.logMessage;

        public void Warning(WarningFactorBase e) { }
    }

    const int shownGround = Rows.BattleBackgroundAsset.wood;

    /// <summary>
    /// The story test goes through all of these by Enum.GetValues, so a new one is at once fought
    /// by each party and needs its case in Bring.
    /// </summary>
    enum Ending
    {
        Won,
        Lost,
        Left,
        Told,
    }

    void OpenArena(bool isTouch)
    {
        Press(Key.Z);
        PlayedField.Choose(isTouch);
        ChooseOnTitle(TitleCommandId.Extra);
        ChooseOnTitle(TitleCommandId.PictureBook);
        host.Until(() => Scenes.Any<GuideScreen>() is { IsOpen: true } && IsClear, 5);
        // Takes the first row that is known. The save has one, thanks to the defeats written in
        // the constructor.
        var known = Scenes.Any<GuideScreen>()!.Node.Gather<SightingRow>().Find(static r => r.Entry is { IsKnown: true })!.Node.Box!;
        // Clicks again at each check until the screen opens, and works out the middle of the row
        // anew each time, in case the list has moved.
        host.Until(
            () =>
            {
                var place = known.ToWindow(new(known.Area.X + known.Area.Width / 2, known.Area.Y + known.Area.Height / 2));
                host.Click(place.X, place.Y);
                return Scenes.Any<SightingScreen>() is { IsOpen: true };
            },
            5
        );
        Scenes.Any<SightingScreen>()!.Fight();
        host.Until(() => IsChoosing, 20);
    }

    /// <summary>Also those whom the bestiary does not offer.</summary>
    void Meet(MonsterParty party)
    {
        var screen = Scenes.Any<CameraScreen>()!;
        var company = new Company(party, shownGround);
        // The same company twice: OtherCompany moves on to another entry, and whichever it takes
        // is the party that was asked for.
        screen.For($"{party.Id}", [company, company]);
        screen.OtherCompany();
        host.Step(20);
    }

    /// <summary>Reads what is said, and brings the fight to its end.</summary>
    int Play(Ending end, bool isTouch)
    {
        Scenes.Any<CameraScreen>()!.Fight();
        host.Until(() => Fight == BattleState.Play, 10);
        var fight = PlayedBattle.Parts.InstantiateManager!;
        bool hasOwnGround = MiscAssetDescAccessor.Desc!.ar_battle_overwrite_background[0].party_id == fight.GetMonsterParty()!.Id;
        Assert.Equal(hasOwnGround ? fight.GetMonsterParty()!.BattleBackgroundAssetId : shownGround, fight.GetBackGroundId());
        host.Step(30);
        int words = 0;
        for (int frames = 0; !IsChoosing; frames++)
        {
            // A fight that hangs fails here after 3600 frames, with its party, state and last
            // words.
            Assert.True(
                frames < 60 * 60,
                $"{PlayedBattle.Parts.InstantiateManager?.GetMonsterParty()?.Id} is still in {Fight} ({end}), {PlayedField.Words}"
            );
            host.Step();
            // Words come before all else, since the fight may wait for them. Who leaves does not
            // read them, so that leaving is tried in the middle of a talk too.
            if (MessageWindowClient.Instance is { } talk && talk.IsPlaying() && talk.IsEndWaiting() && end != Ending.Left)
            {
                words++;
                GoOn(isTouch);
            }
            else if (Fight == BattleState.Play && frames % 30 == 0)
                Bring(end);
            else if (Fight is BattleState.WinResult or BattleState.LoseResult && frames % 30 == 0)
                GoOn(isTouch);
        }
        host.Step(30); // the music comes back
        return words;
    }

    void GoOn(bool isTouch)
    {
        if (isTouch)
            host.Click(640, 300);
        else
            host.Tap(Key.Return); // which otherwise hides the menus
        host.Step(2);
        // Return must have gone to the words alone: if it had also hidden the menus, their alpha
        // would be 0.
        if (Fight == BattleState.Play)
            Assert.Equal(1, BattleUIManager.MenuParent!.Get<Group>()!.Alpha);
    }

    static void Bring(Ending end)
    {
        // By its mode a monster tells the script that it is time.
        int time = PlayedBattle.Parts.InstantiateManager!.GetMonsterParty()!.Id switch
        {
            Rows.MonsterParty.boss_unsteered => 7,
            Rows.MonsterParty.the_duel => 1,
            _ => 0,
        };
        // A party with no time of its own is beaten for Told just as for Won, and its script has
        // to speak up by itself.
        if (end == Ending.Left)
            BattleUIManager.gotoArBattleTopAction!();
        else if (end == Ending.Told && time > 0)
        {
            var mind = (EnemyCharacterParameter)PlayedBattle.Enemies[0].BattleUnitDataInfo.Parameter!;
            // One step for each call and no further than time: from 0 to 7 it takes seven calls,
            // so no mode between is skipped.
            mind.CurrentMode = Math.Min(time, mind.CurrentMode + 1);
        }
        else
        {
            BattleUIManager.SetIsAuto(true); // time stands still for who has to choose
            PlayedBattle.Fell(end == Ending.Lost ? PlayedBattle.Players : PlayedBattle.Enemies);
        }
    }

    /// <summary>All that a fight could leave behind.</summary>
    static string World()
    {
        // One line for each part, so a failed comparison shows which of them has changed.
        var audio = AudioManager.Instance!;
        return string.Join(
            '\n',
            UserDataManager.Instance.ToJSON(false),
            DataStorage.Instance.Serialize(),
            $"music {audio.GetPlayingBgmId(BgmChannel.Primary)} {audio.IsPaused(BgmChannel.Primary)} {audio.IsPlaying(BgmChannel.Secondary)}",
            $"words {PlayedField.Words} {MessageWindowClient.Instance.IsPlaying()} script {Integrator.Instance!.working}",
            $"time {Clock.Scale}, light {FadeManager.Instance!.IsStateFadeIn()}"
        );
    }

    /// <summary>
    /// The path leads to a hash of the contents, so a new, missing or altered file makes two of
    /// these unequal.
    /// </summary>
    Dictionary<string, string> Files() =>
        Directory
            .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .ToDictionary(
                static f => f,
                static f => Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(File.ReadAllBytes(f)))
            );

    [Theory]
    [InlineData(1280, 720, 2400, 1080, 0, .1)]
    [InlineData(1920, 1080, 1600, 1200, .125, 0)]
    [InlineData(640, 360, 1280, 720, 0, 0)]
    public void The_picture_fills_the_window(int width, int height, int across, int down, float side, float edge)
    {
        // The margin is what is cut off at each side, as a share of the picture. 1280 by 720 in
        // 2400 by 1080 is scaled by 1.875 to a height of 1350; 270 are too many, 135 at each edge,
        // and 135 / 1350 = .1. With equal proportions nothing is cut.
        var margin = CameraView.Margin(new(width, height), new(across, down));
        Assert.True(Vector2.Distance(new(side, edge), margin) < .001f, $"{margin}");
    }
}
