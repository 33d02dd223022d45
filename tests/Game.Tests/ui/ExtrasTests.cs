/*
 * Drives the whole game in a hidden window, with keys, taps, mouse and pad, to check the music
 * player, gallery and bestiary behind the title menu. xUnit makes a new instance for each test
 * case, so the constructor's host starts anew at the title. A typical test fills
 * PictureBookSaveManager first, calls Enter to walk the menu into a screen, acts through Press,
 * Tap or Use, and ends with Arrive back at the title. What is shown is read from the live scene
 * through Scenes.Any, so time must be moved on with host.Step or host.Until before state is
 * asserted.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>What the title leads to beside the story, and the way back.</summary>
[Trait("Speed", "Slow")]
public sealed class ExtrasTests : IDisposable
{
    /// <summary>
    /// Drag and click points in the tests are written for this 1280 by 720 window; 640, 360 is its
    /// centre.
    /// </summary>
    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });

    /// <summary>The frame in which an extra was chosen.</summary>
    long entered;

    /// <summary>
    /// The constructor sets it for each test; the one about the unseen land clears it again before
    /// entering the bestiary.
    /// </summary>
    const int onTheRoad = 37; // a flag of the story

    /// <summary>
    /// Waits for the title to stand without a fade before the flag is touched, so that the tests
    /// begin from a settled title with the road already walked.
    /// </summary>
    public ExtrasTests()
    {
        host.Until(() => Title != null && IsClear, 10);
        PictureBookSaveManager.Instance.ScenarioFlags[onTheRoad] = true;
    }

    /// <summary>
    /// The input choice is made through static calls and would outlast the host, so keys are chosen
    /// again before the host goes; otherwise a touch test could change the one after it.
    /// </summary>
    public void Dispose()
    {
        Choose(isTouch: false);
        host.Dispose();
    }

    static TitleWindowController? Title => Scenes.Any<TitleWindowController>();
    static SoundPlayerScreen? Organ => Scenes.Any<SoundPlayerScreen>();
    static bool IsClear => FadeManager.Instance!.IsFadeFinish();
    /// <summary>
    /// Found by climbing from the cursor to the menu entry that holds it. Non means that there is
    /// no cursor, or that it stands on something other than a title command.
    /// </summary>
    static TitleCommandId Chosen => Scenes.Any<Vorn.UI.Cursor>()?.Node.Above<TitleCommandContentView>()?.CommandId ?? TitleCommandId.Non;
    static int Playing => AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary);

    /// <summary>
    /// The argument is turned round: touch passes false to SetTouchGamepadEnabled, keys pass true.
    /// Tests that play by touch call it before Enter.
    /// </summary>
    static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    /// <summary>
    /// Keys go one after the other with two frames after each, so a later key meets what the
    /// earlier one has changed, and the caller can assert at once.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            host.Tap(key);
            host.Step(2);
        }
    }

    /// <summary>
    /// Only a shown button counts, and the first of that name is taken. If there is none, the null
    /// that Find returns fails the test right here.
    /// </summary>
    void Tap(string button) =>
        Tap(Scenes.Any<ExtraScreen>()!.Node.Gather<Button>().Find(b => b.Node.Name == button && b.Node.IsShown)!.Node.Box!);

    void Tap(Box box)
    {
        // The middle of the box is worked out in its own coordinates, then turned into window
        // pixels, which is what Click takes. This keeps taps right after the window is resized.
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        host.Click(place.X, place.Y);
        host.Step(2);
    }

    /// <summary>
    /// Works from the closed title, the main menu or the extras menu, because each step looks at
    /// Chosen first. After a visit the cursor already stands among the extras, so a second Enter
    /// skips the way through Extra. It moves by keys even when touch is chosen.
    /// </summary>
    void Enter<T>(TitleCommandId command)
        where T : ExtraScreen
    {
        if (Chosen == TitleCommandId.Non)
            Press(Key.Z);
        // Stops at the command itself too, for when the extras menu is already open and Extra is
        // not in it.
        while (Chosen is not TitleCommandId.Extra && Chosen != command)
            Press(Key.DownArrow);
        if (Chosen == TitleCommandId.Extra)
            Press(Key.Z);
        while (Chosen != command)
            Press(Key.DownArrow);
        // Taken before the key goes down, so the frames counted from here include the press and
        // its two steps.
        entered = Clock.Frame;
        Press(Key.Z);
        // Both are needed: the screen may be open while the fade still covers it.
        host.Until(() => Scenes.Any<T>() is { IsOpen: true } && IsClear, 5);
    }

    /// <summary>
    /// Checks more than the return: the cursor must stand on the command that was left, not on the
    /// menu's first entry.
    /// </summary>
    void Arrive(TitleCommandId command)
    {
        host.Until(() => Title != null && IsClear, 10);
        host.Step(2);
        Assert.Equal(command, Chosen);
    }

    /// <summary>
    /// The first visit knows only the title tune; the second knows town as well, added at the end
    /// of the first pass.
    /// </summary>
    [Fact]
    public void The_barrel_organ_plays_what_was_heard()
    {
        var heard = PictureBookSaveManager.Instance.HeardMusic;
        var config = SystemConfig.Instance;
        Assert.Equal([AudioManager.TitleBgmId], heard);
        for (int visit = 0; visit < 2; visit++)
        {
            Enter<SoundPlayerScreen>(TitleCommandId.SoundPlayer);
            // Entering silences the title music, so whatever plays later was started by the organ.
            Assert.Equal(0, Playing);
            var rows = Organ!.Node.Gather<TuneRow>().Living().Where(r => r.Entry != null).ToList();
            Assert.Equal(visit == 0 ? 1 : 2, rows.Count(r => r.Entry!.IsKnown));
            // Unheard tunes share one name, which is the one taken off. With one tune heard there
            // are two distinct names, 2 - 1 = 1; with two heard, 3 - 1 = 2.
            Assert.Equal(visit == 0 ? 1 : 2, rows.Select(r => r.Entry!.Name).Distinct().Count() - 1); // the others have no names

            Press(Key.Z);
            Assert.Equal(AudioManager.TitleBgmId, Playing);
            Press(Key.DownArrow, Key.Z); // the second tune
            // On the first visit the second row is unheard, so its Z changes nothing and the title
            // tune goes on.
            Assert.Equal(visit == 0 ? AudioManager.TitleBgmId : Rows.BgmAsset.town, Playing);
            host.Step(60);
            Press(Key.Z); // and it waits
            // Z on the tune that plays pauses it. On the first visit the cursor is still on the
            // unheard row, so nothing is paused.
            Assert.Equal(visit == 1, AudioManager.Instance!.IsPaused(BgmChannel.Primary));

            Press(Key.X);
            Arrive(TitleCommandId.SoundPlayer);
            // Leaving brings back the title tune and the usual kind of music, whatever was played
            // inside.
            Assert.Equal((AudioManager.TitleBgmId, AudioManager.BgmType.Vorn), (Playing, config.BgmType));
            heard.Add(Rows.BgmAsset.town);
            PictureBookSaveManager.Instance.FromJson(PictureBookSaveManager.Instance.ToJSON()); // it is kept
        }
    }

    [Fact]
    public void Fingers_have_buttons_for_the_organ()
    {
        PictureBookSaveManager.Instance.HeardMusic.Add(Rows.BgmAsset.town);
        // Opens the menu while keys are still chosen, so Enter finds a chosen command and leaves
        // out its own first press.
        Press(Key.Z);
        Choose(isTouch: true);
        Enter<SoundPlayerScreen>(TitleCommandId.SoundPlayer);
        Tap("play");
        Assert.Equal(AudioManager.TitleBgmId, Playing);
        Tap("next");
        Assert.Equal(Rows.BgmAsset.town, Playing);
        // Only two tunes are known here, so one step on from town leads back to the title tune.
        Tap("next"); // around the end, past what was not heard
        Assert.Equal(AudioManager.TitleBgmId, Playing);
        Tap("organ");
        Tap("play"); // the same tune as by an old machine
        // The organ switches the live setting while it plays; the lines below check that this
        // choice stays inside the screen.
        Assert.Equal(AudioManager.BgmType.Original, SystemConfig.Instance.BgmType);
        SystemConfigManager.Instance.Save(); // as when a pad is plugged in
        // The live setting is Original at this moment, yet the saved one must be Vorn: a save made
        // in the middle of a visit may not carry the organ's choice into the player's settings.
        Assert.Equal((int)AudioManager.BgmType.Vorn, SystemConfigManager.Instance.GetLatestSystemSaveData()!.BgmType);
        Tap("stop");
        Assert.True(AudioManager.Instance!.IsPaused(BgmChannel.Primary));
        Tap("back");
        host.Until(() => Title != null && IsClear, 10);
        Assert.Equal(AudioManager.BgmType.Vorn, SystemConfig.Instance.BgmType);
    }

    /// <summary>Kinds of dances, and the poses of whoever walks there with their seconds.</summary>
    static readonly (int Guest, int Host, (string, float)[] Poses)[] dances =
    [
        (
            1,
            1,
            [
                ("Default_00", .35f),
                ("HandUp_00", .35f),
                ("HandUp_01", .35f),
                ("HandUp_00", .35f),
                ("HandUp_01", .35f),
                ("HandUp_00", .35f),
                ("Default_00", .35f),
            ]
        ),
        (1, 3, [("Default_00", .35f), ("LookDown_00", .4f), ("Default_01", .4f), ("LookDown_00", .4f), ("Default_00", .25f)]),
        (2, 2, [("Default_00", .15f), ("WalkB_00", .15f), ("WalkL_00", .15f), ("Default_00", 1)]), // until the guest has turned, too
        (4, 5, [("Down_00", 2.2f), ("LookDown_00", .6f), ("Default_00", 1.2f)]),
    ];

    /// <summary>
    /// Each row of dances picks a guest by its two kinds, then the walker's poses are sampled frame
    /// by frame while the stage stands still and compared with the expected ones.
    /// </summary>
    [Fact]
    public void Who_meets_on_the_stage_dances()
    {
        Enter<SoundPlayerScreen>(TitleCommandId.SoundPlayer);
        Press(Key.Z);
        var stage = Scenes.Any<MusicStage>()!;
        var (walker, guest) = (stage.host, stage.guest);
        var everybody = MasterManager.GetList<SoundNpcList>().ToList();
        foreach (var (kind, answer, expected) in dances)
        {
            Come(kind, answer);
            // Read before the dance, to tell afterwards whether the walker has changed his group.
            string before = walker.Group;
            List<(string Pose, float Seconds)> seen = [];
            while (stage.IsRolling)
                host.Step();
            // One entry for each run of the same pose: a frame with the last pose adds its time to
            // that entry, another pose opens a new one. At 60 frames a second, 21 frames of
            // HandUp_00 make one entry of .35 seconds.
            for (; !stage.IsRolling; host.Step())
                if (seen.Count > 0 && seen[^1].Pose == walker.Shown)
                    seen[^1] = (walker.Shown, seen[^1].Seconds + Clock.Delta);
                else
                    seen.Add((walker.Shown, Clock.Delta));
            // Dropping a short entry does not join its neighbours: if one pose stood on both sides
            // of it, two entries remain and the comparison of poses fails.
            seen.RemoveAll(static s => s.Seconds < .1f); // between two poses
            Assert.Equal(expected.Select(static e => e.Item1), seen.Select(static s => s.Pose));
            for (int i = 0; i < seen.Count; i++)
                Assert.Equal(expected[i].Item2, seen[i].Seconds, .1f);
            // Only the dance of kind 4 may leave the walker in another group; after the other
            // kinds it must be the same as before.
            Assert.Equal(kind == 4, walker.Group != before); // these two change their parts
        }

        // With music, the five waving poses last 5 times .35, or 1.75 seconds, about 105 frames.
        // The 200 frames stepped below go well past that, so a hand still up shows that the pause
        // holds the wave.
        Come(1, 1);
        host.Until(() => walker.Shown == "HandUp_00", 5);
        Press(Key.Z); // in silence the wave has no end
        host.Step(200);
        Assert.StartsWith("HandUp", walker.Shown);
        Press(Key.Z);
        host.Until(() => stage.IsRolling, 3);

        // Brings on a chosen guest without waiting for his turn. The present one is moved far to
        // the right, the queue is cut down to the one wanted row, and the wait ends when that row
        // was taken and the guest has come in on the left.
        void Come(int kind, int answer)
        {
            guest.X = 2000; // whoever is there leaves
            stage.Coming.Clear();
            stage.Coming.Enqueue(everybody.Find(r => r.NpcAnimeType == kind && r.PcAnimeType == answer)!);
            host.Until(() => guest.Node.Active && stage.Coming.Count == 0 && guest.X < 0, 5);
            // Shortens the walk: the guest is put 200 before the walker, so that the two soon
            // meet.
            guest.X = walker.X - 200;
        }
    }

    /// <summary>
    /// Two monsters were beaten, and their pictures are numbers 2 and 5; what lies between them is
    /// unseen and must be skipped.
    /// </summary>
    [Fact]
    public void The_gallery_shows_what_was_met()
    {
        var book = PictureBookSaveManager.Instance;
        book.MonsterDefeats[Rows.Monster.last_light] = 1;
        book.MonsterDefeats[Rows.Monster.old_toll] = 1;
        // The second visit must begin like the first: Z opens nothing, so the cursor is back on
        // the unseen first entry although the last visit ended at number 5.
        for (int visit = 0; visit < 2; visit++)
        {
            Enter<GalleryScreen>(TitleCommandId.Gallery);
            Press(Key.Z); // the first was not seen
            Assert.Null(Scenes.Any<PictureScreen>());
            Press(Key.RightArrow, Key.Z);
            Assert.Equal(2, Scenes.Any<PictureScreen>()!.Shown.Number);
            // Left from 2 stays, as nothing seen comes before it; the first Right goes over the
            // unseen ones to 5, and the second Right stays there.
            Press(Key.LeftArrow, Key.RightArrow, Key.RightArrow); // the two are neighbours, and the ends
            Assert.Equal(5, Scenes.Any<PictureScreen>()!.Shown.Number);
            Press(Key.X); // the cursor is where the player has come to
            Assert.Null(Scenes.Any<PictureScreen>());
            Press(Key.Z);
            Assert.Equal(5, Scenes.Any<PictureScreen>()!.Shown.Number);
            // The first X closes the picture, the second leaves the gallery.
            Press(Key.X, Key.X);
            Arrive(TitleCommandId.Gallery);
        }
        Choose(isTouch: true);
        Enter<GalleryScreen>(TitleCommandId.Gallery);
        Tap(Scenes.Any<GalleryScreen>()!.Node.Gather<GalleryRow>().Find(r => r.Entry is { Number: 2 })!.Node.Box!);
        Tap("look");
        // A swipe to the left goes on to the next seen picture, here from 2 to 5.
        host.Drag(new(800, 300), new(400, 300), 10); // on, by a swipe
        host.Step(2);
        Tap("paper");
        // A tap on the paper hides what lies over the picture, but the picture stays the same.
        Assert.Equal((5, false), (Scenes.Any<PictureScreen>()!.Shown.Number, Scenes.Any<PictureScreen>()!.Node.Find("over")!.IsShown));
        Tap("paper");
        Tap("back");
        Tap("back");
        Arrive(TitleCommandId.Gallery);
    }

    /// <summary>
    /// Checks that unmet monsters stay nameless and closed, and that the numbers of the beaten
    /// reach their pages, on two visits in a row.
    /// </summary>
    [Fact]
    public void The_bestiary_tells_of_who_has_fallen()
    {
        var book = PictureBookSaveManager.Instance;
        book.MonsterDefeats[Rows.Monster.scrap_hare] = 3;
        book.MonsterDefeats[Rows.Monster.dog_ear] = 14;
        for (int visit = 0; visit < 2; visit++)
        {
            Enter<GuideScreen>(TitleCommandId.PictureBook);
            var rows = Scenes.Any<GuideScreen>()!.Node.Gather<SightingRow>().Living().Where(r => r.Entry != null).ToList();
            // Single over the distinct names: however many rows are unknown, they must share
            // exactly one name.
            Assert.Single(rows.Where(r => !r.Entry!.IsKnown).Select(r => r.Entry!.Name).Distinct()); // nobody's name
            Press(Key.Z); // the first has not been met
            Assert.Null(Scenes.Any<SightingScreen>());
            // Goes down until the row of scrap_hare is shown, enabled and lit, so the test does
            // not depend on its place in the list.
            while (!rows.Exists(r => r.Node.IsShown && r.IsEnable && r.Entry!.Monster.Id == Rows.Monster.scrap_hare && IsLit(r)))
                Press(Key.DownArrow);
            Press(Key.Z);
            Assert.Equal(3, Scenes.Any<SightingScreen>()!.Shown.Beaten);
            // Right on an open page leads to the next monster that was met, here from the one
            // beaten 3 times to the one beaten 14 times.
            Press(Key.RightArrow);
            Assert.Equal(14, Scenes.Any<SightingScreen>()!.Shown.Beaten);
            Assert.Contains("14", Scenes.Any<SightingScreen>()!.Node.Gather<Label>().Living().Select(l => l.Text));
            Press(Key.X, Key.X);
            Arrive(TitleCommandId.PictureBook);
        }
    }

    [Fact]
    public void A_monster_stays_in_its_case_when_the_window_gets_narrow()
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.unwriter] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        // Only a met monster opens a page, so trying Z on each row ends at the one that was set
        // above.
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        Window.Show(WindowMode.Window, 960, 720);
        host.Step(10);
        Assert.Equal((960, 720), Window.Size);
        var beast = Scenes.Any<SightingScreen>()!.Node.Find("case/view/beast")!.Box!;
        // How far the picture reaches from the middle of its parent: its shift plus half its
        // width. Shifted by 30 and 200 wide, it reaches 130 and needs a parent at least 260 wide.
        // The lower limit of 1 fails a centred picture that has no width.
        float reach = Math.Abs(beast.Offset.X) + beast.Measured.X / 2;
        Assert.InRange(reach, 1, beast.Node.Parent!.Box!.Measured.X / 2);
    }

    /// <summary>Every monster and every tune, in a narrow window.</summary>
    [Theory, MemberData(nameof(TextRoomTests.Languages), MemberType = typeof(TextRoomTests))]
    public void Names_have_room(Data.Parameters.Language language)
    {
        var config = SystemConfig.Instance;
        if (config.Language != language)
        {
            config.Language = language;
            DeviceSettings.BeginAnew(isKeys: true);
            // The old title has to go first; without this wait the next one would be content with
            // the title that is still there in the former language.
            host.Until(() => Title == null, 10);
            host.Until(() => Title != null && IsClear, 20);
        }
        Window.Show(WindowMode.Window, 960, 720);
        var book = PictureBookSaveManager.Instance;
        // The title tune is in the list from the start, so what is already there is left out to
        // keep it free of doubles.
        foreach (var tune in MasterManager.GetList<BgmAsset>())
            if (!book.HeardMusic.Contains(tune.Id))
                book.HeardMusic.Add(tune.Id);
        // One met monster is enough to open a page; its title label then serves to measure the
        // names of the others.
        book.MonsterDefeats[Rows.Monster.wickling] = 1;
        Enter<SoundPlayerScreen>(TitleCommandId.SoundPlayer);
        List<string> tunes = [];
        // Used to walk through the entries, not to find one: the callback collects names and
        // returns false, so no entry ends the search.
        Organ!.Find(e =>
        {
            if (e is Tune { Name: var name })
                tunes.Add(name);
            return false;
        });
        Check(Organ.Node.Gather<Label>().Find(static l => l.Node.Name == "nameText")!, tunes);
        Press(Key.X);
        Arrive(TitleCommandId.SoundPlayer);
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        Check(
            Scenes.Any<SightingScreen>()!.Node.Gather<Label>().Find(static l => l.Node.Name == "title" && l.Node.Parent!.Name == "plaque")!,
            MasterManager.GetList<Monster>().Select(static m => MenuText.Named(m.MesIdName))
        );

        // Joins the names that do not fit, so a failure lists them instead of giving a bare false.
        // An empty list of names would pass unnoticed, which NotEmpty prevents.
        static void Check(Label label, IEnumerable<string> names)
        {
            Assert.NotEmpty(names);
            Assert.Equal("", string.Join(", ", names.Where(n => !TextRoomTests.HasRoom(label, n))));
        }
    }

    /// <summary>
    /// With one monster known there is nowhere to turn and neither button may show; with two, both
    /// do.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Fingers_turn_pages_only_where_there_are_others(int known)
    {
        foreach (int monster in ((int[])[Rows.Monster.wickling, Rows.Monster.dog_ear]).Take(known))
            PictureBookSaveManager.Instance.MonsterDefeats[monster] = 1;
        Press(Key.Z);
        Choose(isTouch: true);
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        var row = Scenes.Any<GuideScreen>()!.Node.Gather<SightingRow>().Find(static r => r.Entry is { IsKnown: true })!.Node.Box!;
        // The page may need more than one tap on the row. Four are the limit, so a row that does
        // not open fails below instead of looping for ever.
        for (int i = 0; i < 4 && Scenes.Any<SightingScreen>() is null; i++)
            Tap(row);
        var buttons = Scenes.Any<SightingScreen>()!.Node.Gather<Button>().Living();
        Assert.Equal(known > 1 ? 2 : 0, buttons.Count(static b => b.Node is { Name: "before" or "after", IsShown: true }));
    }

    [Fact]
    public void Whatever_a_boss_shrugs_off_is_told()
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.last_light] = 1;
        var boss = new Bestiary().Sightings.Single(static s => s.Monster.Id == Rows.Monster.last_light);
        var all = GroupMasterUtility.GetResistanceConditionDic(boss.Monster.ResistanceCondition).Where(static c => c.Value == 1);
        // Conditions of the same type count once: three that are shrugged off, two of them of one
        // type, give 2 kinds. The longest line of marks on the page must have room for at least
        // that many.
        int kinds = all.Select(static c => MasterManager.GetData<Condition>(c.Key)!.ConditionType).Distinct().Count();
        Assert.True(SightingFacts.Traits(boss).Max(static f => f.Marks.Count) >= kinds);
    }

    [Fact]
    public void Whatever_a_page_has_to_tell_is_seen()
    {
        // Takes the monster with the longest single line of marks, the hardest case for the
        // layout.
        var longest = new Bestiary().Sightings.MaxBy(static s => SightingFacts.Traits(s).Max(static f => f.Marks.Count))!;
        PictureBookSaveManager.Instance.MonsterDefeats[longest.Monster.Id] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        var page = Scenes.Any<SightingScreen>()!;
        var words = page.Node.Gather<IconTextView>().Living().Where(static m => m.Node.IsShown);
        // Each mark of each line must have a shown view of its own; one that was cut off or hidden
        // makes the count too small.
        Assert.Equal(SightingFacts.Traits(page.Shown).Sum(static f => f.Marks.Count), words.Count());
    }

    /// <summary>
    /// Z on the open page turns to the other side and back again, seen by the title on the plaque.
    /// </summary>
    [Fact]
    public void Two_sides_of_one_monster_share_an_entry()
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.unwriter] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        var page = Scenes.Any<SightingScreen>()!;
        string first = Title();
        Press(Key.Z);
        Assert.NotEqual(first, Title());
        Press(Key.Z);
        Assert.Equal(first, Title());
        // Hides the class's Title property inside this test; here the name means the text on the
        // plaque.
        string Title() => page.Node.Gather<Label>().Living().First(l => l.Node.Name == "title" && l.Node.Parent!.Name == "plaque").Text;
    }

    [Fact]
    public void A_monster_may_have_layers_around_it()
    {
        const int stag = Rows.Monster.atlas_stag;
        PictureBookSaveManager.Instance.MonsterDefeats[stag] = 1;
        int looks = MasterManager.GetData<Monster>(stag)!.MonsterAssetId;
        // Two layers made from the monster's own picture, one in front at +50 and greyed, one
        // behind at -50, so place and colour alone tell them apart.
        MiscAssetDescAccessor.Desc!.library_monster_filter =
        [
            new()
            {
                monster_id = stag,
                filter_asset_id =
                [
                    new()
                    {
                        monster_asset_id = looks,
                        offset_x = 50,
                        is_front = true,
                        is_grayout = true,
                    },
                    new() { monster_asset_id = looks, offset_x = -50 },
                ],
            },
        ];
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        var pictures = Scenes.Any<SightingScreen>()!.Node.Gather<Picture>().Living().ToList();
        var (front, back, beast) = (Named("front1")!, Named("back1")!, Named("beast")!);
        Assert.Equal((beast.Sprite, beast.Sprite), (front.Sprite, back.Sprite));
        Assert.True(back.Box.Offset.X < beast.Box.Offset.X && beast.Box.Offset.X < front.Box.Offset.X);
        Assert.True(front.Color != back.Color);
        // Layers are numbered for front and back separately: the second of the list is back1, and
        // with a single one in front there is no front2.
        Assert.Null(Named("front2"));

        Picture? Named(string name) => pictures.Find(p => p.Node.Name == name && p.Node.IsShown);
    }

    /// <summary>
    /// Slot 1 is saved before the fight is registered and loaded after it. The two defeats must
    /// outlast both the older game and a new Initialize, so the book cannot be part of a slot.
    /// </summary>
    [Fact]
    public void The_bestiary_is_the_players_and_no_saved_games()
    {
        var book = PictureBookSaveManager.Instance;
        DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 0, 0, 0);
        Save(1); // before the fight
        book.Registration(Rows.Monster.dog_ear, 2);
        Save(2);
        var loading = SaveSlotManager.Instance.LoadAsync(SaveSlotManager.Instance.GetTargetSaveSlotData(1)!);
        host.Until(() => loading.IsCompleted, 10);
        // IsCompleted is also true for a task that failed or was cancelled, so the result is
        // checked separately.
        Assert.Equal(TaskStatus.RanToCompletion, loading.Status);
        book.Initialize(); // as it is when the program begins
        Assert.True(new Bestiary().Sightings.Single(static s => s.Monster.Id == Rows.Monster.dog_ear) is { IsKnown: true, Beaten: 2 });

        // Saving runs on while the host makes frames, so the test waits inside Until instead of
        // blocking on the task.
        void Save(int slot)
        {
            var saving = SaveSlotManager.Instance.Save(slot);
            host.Until(() => saving.IsCompleted, 10);
        }
    }

    /// <summary>
    /// The screen's base picture serves as a probe for its group of assets: not loaded before,
    /// loaded while the screen is open, and gone after the return to the title.
    /// </summary>
    [Theory]
    [InlineData(TitleCommandId.PictureBook, "key_library", "library_menu_base")]
    [InlineData(TitleCommandId.Gallery, "key_gallery", "gallerytop_base")]
    [InlineData(TitleCommandId.SoundPlayer, "key_sound", "sound_player_base")]
    public void Opening_takes_a_second_and_leaving_gives_the_memory_back(TitleCommandId command, string group, string screen)
    {
        const int second = 60; // frames
        string address = Assets.Table.Find(group, screen)!;
        Assert.False(Assets.IsDone(address));
        Enter<ExtraScreen>(command);
        // Counts from just before the key press in Enter to the end of the fade.
        Assert.InRange(Clock.Frame - entered, 1, second);
        Assert.True(Assets.IsDone(address));
        Press(Key.X);
        Arrive(command);
        Assert.False(Assets.IsDone(address));
    }

    /// <summary>Those that have no room take turns with the others.</summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(480, 3)]
    public void All_keys_that_are_told_can_be_seen(int narrower, int keys)
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.wickling] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        var line = Scenes.Any<GuideScreen>()!.Node.Below<KeyHelpController>()!;
        line.Node.Box!.Size -= new Vector2(narrower, 0);
        // Gives the line time to lay itself out in the new width before the icons are counted.
        host.Step(10);
        var seen = line.Node.Gather<KeyIconController>().Living().Where(static k => k.Node.IsShown).ToList();
        Assert.Equal(keys, seen.Count);
        // Compares left edges: an icon that begins left of the line's own edge would be cut off.
        Assert.All(seen, k => Assert.True(k.Node.Place.X + k.Node.Box!.Area.X >= line.Node.Box!.Area.X));
    }

    /// <summary>
    /// Goes into the land twice, first from the chart to a monster that stands in the open, then
    /// straight from the list to one inside a dungeon.
    /// </summary>
    [Fact]
    public void Everybody_of_the_bestiary_can_be_visited_where_he_lives()
    {
        Assert.DoesNotContain(new Bestiary().Sightings, static s => s.Lairs.Count == 0);
        var book = PictureBookSaveManager.Instance;
        book.MonsterDefeats[Rows.Monster.dog_ear] = 1;
        book.MonsterDefeats[Rows.Monster.old_toll] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        Press(Key.RightArrow); // whoever was not met has no chart to go to
        Assert.Equal(0, Scenes.Any<GuideScreen>()!.Step);
        // The first row was left unmet; four rows down is dog_ear, whose chart can be entered.
        for (int i = 0; i < 4; i++)
            Press(Key.DownArrow);
        Press(Key.RightArrow);
        Assert.Equal(1, Scenes.Any<GuideScreen>()!.Step);
        Press(Key.Z);
        long left = Clock.Frame;
        Visit();
        Assert.InRange(Clock.Frame - left, 1, 60);
        Assert.Equal(Rows.Monster.dog_ear, Land!.Target!.Beast!.Monster.Id);
        // Collects the textures the cameras draw into; OfType leaves out cameras without one.
        var pictures = Enum.GetValues<CommonCamera.CameraType>()
            .Select(static t => CommonCamera.Instance!.GetCamera(t).Target)
            .OfType<Texture>();
        Assert.InRange(pictures.Max(static p => p.Width * p.Height), 1, 1280 * 720); // one of the whole land would take a second without a card

        // 40 frames away and only 30 back leaves it about ten short, so the target comes back only
        // if the view moves the rest by itself.
        host.Hold(Key.DownArrow, 40); // away from it, and nearly back: the view finds the rest of the way
        host.Step(41);
        Assert.Null(Land.Target);
        host.Hold(Key.UpArrow, 30);
        host.Until(() => Land.Target?.Beast?.Monster.Id == Rows.Monster.dog_ear, 2);
        Press(Key.Z);
        Assert.Equal(Rows.Monster.dog_ear, Scenes.Any<SightingScreen>()!.Shown.Monster.Id);
        Press(Key.X, Key.X);
        host.Until(() => Land is null && Scenes.Any<Cover>() is null, 5);
        // Leaving the land must also let go of its map.
        Assert.Null(Vorn.Map.MapLoadProcessor.GetMapManager().CurrentMapModel);

        Press(Key.X); // from the chart to the list
        for (int i = 0; i < 4; i++)
            Press(Key.DownArrow);
        Press(Key.Return); // into the land from the list
        Visit();
        // Here the target is a place with a name; the monster is found on the screen behind it.
        Assert.Equal("The Low Guild", Land!.Target!.Lair.Name);
        Press(Key.Z);
        Assert.Single(Scenes.Any<DungeonScreen>()!.Node.Gather<StampRow>().Living(), static r => r.Entry is { IsKnown: true });
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        Assert.Equal(Rows.Monster.old_toll, Scenes.Any<SightingScreen>()!.Shown.Monster.Id);
        // Three screens to close: the monster's page, the dungeon and the land.
        Press(Key.X, Key.X, Key.X);
        host.Until(() => Land is null && Scenes.Any<Cover>() is null, 5);
        Press(Key.X);
        Arrive(TitleCommandId.PictureBook);
    }

    /// <summary>
    /// One way through list, page, chart and land with the mouse, where the second button goes
    /// back, then the list and page again with the pad.
    /// </summary>
    [Fact]
    public void The_bestiary_obeys_mouse_and_pad()
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.wickling] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        var guide = Scenes.Any<GuideScreen>()!;
        var chart = Scenes.Any<HabitatChart>()!.Node.Box!;
        Tap(guide.Node.Gather<SightingRow>().Find(r => r.Entry is { Number: 1 })!.Node.Box!);
        Assert.NotNull(Scenes.Any<SightingScreen>());
        host.Tap(Key.Mouse1);
        host.Step(2);
        // The first tap only moves the pen on the chart, the second enters the land.
        Tap(chart); // the pen goes there
        Tap(chart);
        Visit();
        var beast = Land!.Target!;
        float before = HabitatLand.PlaceInWindow(beast)!.Value.X;
        host.Drag(new(640, 360), new(840, 360), 20); // the land goes along with the finger
        // The drag is 200 pixels wide, so the monster should move by about as much; 30 either way
        // are allowed.
        Assert.InRange(HabitatLand.PlaceInWindow(beast)!.Value.X - before, 170, 230);
        var aside = HabitatLand.PlaceInWindow(beast)!.Value;
        Assert.Null(Land.Target);
        host.Click(aside.X, aside.Y); // to whoever stands aside
        host.Until(() => Land.Target == beast, 3);
        host.Drag(new(640, 200), new(640, 600), 20);
        host.Step(2);
        Assert.Null(Land.Target);
        host.Tap(Key.Mouse1);
        host.Until(() => Land is null && Scenes.Any<Cover>() is null, 5);

        Use(PadAction.Cancel); // from the chart to the list
        Use(PadAction.Enter);
        Assert.NotNull(Scenes.Any<SightingScreen>());
        Use(PadAction.Cancel);
        Use(PadAction.Cancel);
        Arrive(TitleCommandId.PictureBook);
    }

    [Theory]
    [InlineData(TitleCommandId.SoundPlayer, false)]
    [InlineData(TitleCommandId.SoundPlayer, true)]
    [InlineData(TitleCommandId.Gallery, false)]
    [InlineData(TitleCommandId.Gallery, true)]
    public void Organ_and_gallery_obey_mouse_and_pad(TitleCommandId command, bool isPad)
    {
        PictureBookSaveManager.Instance.HeardMusic.Add(Rows.BgmAsset.town);
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.last_light] = 1;
        Enter<ExtraScreen>(command);
        bool isOrgan = command == TitleCommandId.SoundPlayer;
        // The ways differ but end on entry 2: the pad takes one step, down in the organ or right
        // in the gallery, while the mouse goes straight to the row.
        if (isPad)
            Use(isOrgan ? PadAction.Down : PadAction.Right, PadAction.Enter);
        else if (isOrgan)
            Tap(Organ!.Node.Gather<TuneRow>().Find(r => r.Entry is { Number: 2 })!.Node.Box!);
        else
            Tap(Scenes.Any<GalleryScreen>()!.Node.Gather<GalleryRow>().Find(r => r.Entry is { Number: 2 })!.Node.Box!);

        if (isOrgan)
            Assert.Equal(Rows.BgmAsset.town, Playing);
        else
        {
            Assert.Equal(2, Scenes.Any<PictureScreen>()!.Shown.Number);
            // The gallery has one more layer than the organ, as its picture must be closed before
            // the last Back can leave the screen.
            Back();
            Assert.Null(Scenes.Any<PictureScreen>());
        }
        Back();
        host.Until(() => Title != null && IsClear, 10);

        void Back()
        {
            if (isPad)
                Use(PadAction.Cancel);
            else
                Press(Key.Mouse1);
        }
    }

    /// <summary>
    /// The same as Press, for the pad: two frames after each action, so the next one meets its
    /// effect.
    /// </summary>
    void Use(params PadAction[] actions)
    {
        foreach (var action in actions)
        {
            host.Tap(action);
            host.Step(2);
        }
    }

    [Fact]
    public void Fingers_find_a_monsters_page_and_its_home()
    {
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.wickling] = 1;
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear] = 1;
        Press(Key.Z);
        Choose(isTouch: true);
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        Tap("look");
        Assert.Equal(Rows.Monster.wickling, Scenes.Any<SightingScreen>()!.Shown.Monster.Id);
        // Left goes on to the next met monster and right goes back, so after both swipes the page
        // and the later visit belong to wickling again.
        host.Drag(new(800, 300), new(400, 300), 10); // on, by a swipe
        host.Step(2);
        Assert.Equal(Rows.Monster.dog_ear, Scenes.Any<SightingScreen>()!.Shown.Monster.Id);
        host.Drag(new(400, 300), new(800, 300), 10);
        host.Step(2);
        Tap("back");
        Tap("visit");
        Visit();
        Assert.Equal(Rows.Monster.wickling, Land!.Target!.Beast!.Monster.Id);
        Tap("lookHere");
        Assert.Equal(Rows.Monster.wickling, Scenes.Any<SightingScreen>()!.Shown.Monster.Id);
        Tap("back");
        Tap("back");
        host.Until(() => Land is null && Scenes.Any<Cover>() is null, 5);
        Tap("back");
        Arrive(TitleCommandId.PictureBook);
    }

    /// <summary>
    /// W turns a page. Each new page must begin no lower than the last one ended, or a row would
    /// have been passed unseen.
    /// </summary>
    [Theory]
    [InlineData(TitleCommandId.PictureBook)]
    [InlineData(TitleCommandId.Gallery)]
    [InlineData(TitleCommandId.SoundPlayer)]
    public void Turning_pages_passes_nothing(TitleCommandId command)
    {
        Enter<ExtraScreen>(command);
        var list = Scenes.Any<ExtraScreen>()!.Node.Gather<CustomScrollView>().Find(static v => v.Node.IsShown)!;
        float seen = 0;
        for (int page = 0; page < 20 && seen < list.Content.Measured.Y - 1; page++)
        {
            // With a viewport of 500, the first page ends at 500 and the next may begin at 501 at
            // most; the 1 allows for rounding.
            Assert.InRange(list.Scrolled, 0, seen + 1);
            seen = list.Scrolled + list.Viewport.Measured.Y;
            Press(Key.W);
        }
        // The loop also ends after 20 pages, so this makes sure that the end of the list was
        // really reached.
        Assert.InRange(seen, list.Content.Measured.Y - 1, float.MaxValue);
    }

    [Fact]
    public void Every_ground_has_a_picture()
    {
        var files = new AssetSet();
        var frame = new Node("frame").Add<Picture>();
        foreach (var ground in MasterManager.GetList<BattleBackgroundAsset>())
        {
            // Emptied each time, so the picture of the ground before cannot pass for a missing
            // one.
            frame.Sprite = null;
            GroundPicture.Show(frame, ground.Id, files);
            Assert.True(frame.Sprite is not null, ground.AssetName);
        }
        files.Release();
    }

    /// <summary>
    /// Without the flag the chart shows no land and Return leads nowhere, but the page of a met
    /// monster still opens.
    /// </summary>
    [Fact]
    public void Nobody_sees_the_land_before_he_was_on_the_road()
    {
        PictureBookSaveManager.Instance.ScenarioFlags[onTheRoad] = false;
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.wickling] = 1;
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        Assert.False(Scenes.Any<HabitatChart>()!.Node.Find("view/land")!.IsShown);
        Press(Key.Return);
        host.Step(60);
        Assert.Null(Land);
        Press(Key.Z); // all else is told
        Assert.NotNull(Scenes.Any<SightingScreen>());
    }

    /// <summary>
    /// The order counts too: the numbers must run 1, 2, 3 as the entries come, not merely be
    /// complete.
    /// </summary>
    [Fact]
    public void The_bestiary_counts_without_gaps()
    {
        var numbers = new Bestiary().Sightings.Select(static s => s.Number).ToList();
        Assert.Equal(Enumerable.Range(1, numbers.Count), numbers);
    }

    /// <summary>A town stands for a second land.</summary>
    static void ChartBellhithe()
    {
        const int chart = 2,
            place = 900;
        // The habitat group that dog_ear already has; the new point is tied to it, so this monster
        // gains a second home while keeping its first.
        int town = Rows.Map.bellhithe,
            habitat = MasterManager.GetList<PictureBook>().First(b => b.MonsterId == Rows.Monster.dog_ear).HabitatPointGroupId;
        Add<HabitatAsset>("habitat_asset", $"{chart},{chart},0,{town},habitat,shore");
        Add<HabitatPoint>("habitat_point", $"{place},0,0,300,260");
        Add<HabitatPointGroup>("habitat_point_group", $"{place},{habitat},1,{place},{chart}");
        Add<Gps>("gps", $"{chart},{town},1,habitat,shore,shore,64,64");
        // Takes the place of the town's own area row, so that the town counts as a world map.
        Add<Data.Master.Area>(
            "area",
            $"{MasterManager.GetData<Data.Master.Map>(town)!.AreaId},{(int)Vorn.Map.MapConstants.AreaType.WorldMap},AREA_BELLHITHE"
        );
    }

    /// <summary>A row more; it takes the place of one with the same number.</summary>
    static void Add<T>(string table, string row)
        where T : MasterBase, IMasterRow<T>
    {
        // Starts from the file each time, so a second call for the same table would lose the row
        // of the first. ChartBellhithe adds one row to each table.
        var rows = File.ReadAllLines(Path.Combine(Assets.Folder, $"master/{table}.csv")).ToList();
        // The number is the text before the first comma, compared as text.
        rows.RemoveAll(r => r.Split(',')[0] == row.Split(',')[0]);
        MasterManager.SetMaster(MasterBase.Parse<T>(string.Join("\r\n", [.. rows.Where(static r => r != ""), row])));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_lives_in_two_lands_has_a_chart_of_each(bool isTouch)
    {
        const int shore = 1,
            town = 2;
        // Has to come before Enter, so that the bestiary is built from the changed tables.
        ChartBellhithe();
        PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear] = 1;
        Press(Key.Z);
        Choose(isTouch);
        Enter<GuideScreen>(TitleCommandId.PictureBook);
        var guide = Scenes.Any<GuideScreen>()!;
        var chart = guide.Node.Below<HabitatChart>()!;
        Tap(guide.Node.Gather<SightingRow>().Find(static r => r.Entry is { IsKnown: true })!.Node.Box!);
        // The tap may have opened the page instead of only choosing the row; the chart is wanted,
        // so the page is closed again.
        if (Scenes.Any<SightingScreen>() is { IsOpen: true })
            Press(Key.X);
        Assert.Equal((2, 0, shore), (chart.Count, chart.Index, chart.Current!.Group));
        if (isTouch)
        {
            Tap("right");
            Tap("left");
            Assert.Equal(0, chart.Index);
            Tap("right");
        }
        else
        {
            // The first Right goes from the list to the chart, the second from shore to town, and
            // the third finds nothing more. Two Lefts undo this in the same order.
            Press(Key.RightArrow, Key.RightArrow, Key.RightArrow); // there is no third one
            Assert.Equal((1, 1), (guide.Step, chart.Index));
            Press(Key.LeftArrow, Key.LeftArrow);
            Assert.Equal((0, 0), (guide.Step, chart.Index)); // back in the list
            Press(Key.RightArrow, Key.RightArrow);
        }
        Assert.Equal(town, chart.Current!.Group);
        if (isTouch)
            Tap("visit");
        else
            Press(Key.Z);
        Visit();
        Assert.Equal((town, Rows.Monster.dog_ear), (Land!.Chart!.Group, Land.Target!.Beast!.Monster.Id));
        foreach (int next in (int[])[shore, town, shore])
        {
            if (isTouch)
                Tap("otherChart");
            else
                Press(next == shore ? Key.W : Key.Q);
            // The group is part of the condition because the land that is being left is ready too
            // and would end the wait at once.
            host.Until(() => Land is { IsReady: true } && Land.Chart!.Group == next && Scenes.Any<Cover>() is null, 20);
            Visit();
            Assert.Equal(Rows.Monster.dog_ear, Land.Target!.Beast!.Monster.Id);
        }
        // One X is enough, although the land was changed three times: changes do not pile up.
        Press(Key.X);
        host.Until(() => Land is null && Scenes.Any<Cover>() is null, 5);
        Assert.Null(Vorn.Map.MapLoadProcessor.GetMapManager().CurrentMapModel);
    }

    static HabitatLand? Land => Scenes.Any<HabitatLand>();

    /// <summary>
    /// Only waits, for a land that is ready, has a target and is no longer covered; the key or tap
    /// that leads there must come before it.
    /// </summary>
    void Visit() => host.Until(() => Land is { IsReady: true, Target: not null } && Scenes.Any<Cover>() is null, 20);

    static bool IsLit(SightingRow row) => row.Node.Find("lit")!.Active;
}
