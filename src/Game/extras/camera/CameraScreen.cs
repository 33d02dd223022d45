/*
 * Shows the party and a company of monsters over a painted ground or the camera's picture, and
 * starts their fight. The opener sets the arena and the cover and calls For; OnOpen then starts
 * Arrive, which prepares the arena, places the party and opens the cover. Refresh lays out the
 * chosen company, while UpdateKeys looks at the window's width, the camera and the keys. Keys and
 * touch buttons end in the same public methods. Arriving, fighting and leaving run as coroutines,
 * with IsBusy set meanwhile.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>The party faces monsters of the bestiary, in the player's own room if he likes. Who comes with them can be chosen before it begins.</summary>
public sealed partial class CameraScreen : MenuScreen
{
    /// <summary>Remembers that the player was asked once whether the game may film.</summary>
    const string WasAsked = "AndroidCameraFirstCheck";
    const float pixel = 5; // units of the screen for one of a fight's

    static readonly KeyHelpIconData other = CreateIconData("VIRTUAL_BATTLE_ORGANIZATION_SWITCHING", false, Key.Shortcut),
        camera = CreateIconData("VIRTUAL_BATTLE_MODE", false, Key.PageUp),
        next = CreateIconData("VIRTUAL_BATTLE_OTHER_CAMERA", false, Key.PageDown),
        start = CreateIconData("VIRTUAL_BATTLE_START", false, Key.Menu);

    readonly LiveList<SightedView> beasts = new(),
        members = new();
    readonly CameraView view = new();
    readonly AssetSet files = new();
    List<Company> companies = [];
    /// <summary>
    /// The index points into companies. The number of cameras is read in Arrive and Switch only,
    /// and the buttons and key help go by that number in between.
    /// </summary>
    int index,
        cameras;
    /// <summary>
    /// The width for which the monsters were last laid out; UpdateKeys compares it with the present
    /// one.
    /// </summary>
    float shownWidth;

    partial Picture ground { get; set; }
    partial Label title { get; set; }
    partial Label companyText { get; set; }
    partial Label companiesText { get; set; }
    partial Node counter { get; set; }
    partial Node? otherCompany { get; set; }
    partial Node? otherCamera { get; set; }
    partial Node? film { get; set; }
    partial Node filming { get; set; }

    // They belong to the screen that opens this one, too.
    public partial Cover? cover { get; set; }
    public IArena? Arena { get; set; }

    /// <summary>
    /// Needs at least one company: the list is empty until For has been called, and reading this
    /// then throws.
    /// </summary>
    Company Chosen => companies[index];

    /// <summary>Nobody is there if the saved page can't be read.</summary>
    bool HasParty => members.Living().Any(static m => m.Node.Active);

    /// <summary>To be said before it is opened, behind a covered screen.</summary>
    public void For(Sighting beast) => For(beast.Name, Company.Of(beast.Monster));

    /// <summary>
    /// The index goes back to 0 together with the new list, since an old one could lie beyond its
    /// end.
    /// </summary>
    internal void For(string name, List<Company> found)
    {
        (companies, index) = (found, 0);
        title.Text = name;
    }

    protected override IChoice?[] Lists() => [];

    protected override void OnOpen()
    {
        IsBusy = true;
        Run(Arrive());
    }

    IEnumerator<Wait> Arrive()
    {
        // Has to end before ShowParty, which reads the party that this brings in.
        yield return Wait.For(Arena!.Prepare());
        // Counted before Refresh and ShowHelp, because both decide by it what to offer.
        cameras = Device.Cameras.Count;
        ShowParty();
        IsBusy = false;
        Refresh();
        ShowHelp();
        // Comes last, so that loading and placing stay hidden.
        cover!.Open();
    }

    protected override void Refresh()
    {
        counter.Active = companies.Count > 1;
        otherCompany?.Active = companies.Count > 1;
        (companyText.Text, companiesText.Text) = ($"{index + 1}", $"/{companies.Count}");
        GroundPicture.Show(ground, Chosen.Ground, files);
        var enemies = new BattleEnemyInstanceData(Chosen.Party).GetMonsterDatum();
        for (int i = 0; i < beasts.Count; i++)
        {
            // Views are used again for each company, so those beyond its size are switched off:
            // with three enemies, views 0 to 2 stay.
            beasts[i]?.Node.Active = i < enemies.Length;
            if (i < enemies.Length && MasterManager.GetData<MonsterAsset>(enemies[i].Monster.MonsterAssetId) is { } looks)
                beasts[i]?.Show(files.Load<Sprite>(looks.GroupName, looks.PictureName), enemies[i].Pos * pixel, pixel);
        }
        // Must follow the loop, as Show sets each offset anew and would undo the shift.
        KeepInSight();
        ShowCamera();
    }

    /// <summary>In a narrow window the monsters come nearer.</summary>
    void KeepInSight()
    {
        const float margin = 32;
        shownWidth = Node.Box!.Measured.X;
        var seen = beasts.Living().Where(static b => b.Node.Active).ToList();
        // The window's left edge lies at minus half its width. At a width of 800 and a leftmost
        // monster at -380 this is 32 - 400 + 380 = 12, so all move 12 to the right and the
        // leftmost ends 32 inside the edge. All take the same step, which keeps their formation.
        float outside = margin - shownWidth / 2 - seen.Select(static b => b.Left).DefaultIfEmpty().Min();
        if (outside > 0)
            foreach (var beast in seen)
                beast.Node.Box!.Offset += new Vector2(outside, 0);
    }

    void ShowParty()
    {
        var data = new BattlePlayerInstanceData(
            UserDataManager.Instance.GetOwnedCharactersClone(false),
            UserDataManager.Instance.GetCorpsListClone()
        );
        for (int i = 0; i < members.Count; i++)
        {
            // A missing entry, or one without a character, makes an empty place.
            var corps = data.corpsList.ElementAtOrDefault(i);
            var member = corps is { CharacterId: > 0 } ? data.GetOwnedCharacterData(corps) : null;
            // HasParty reads this very state, so a party without anybody also takes away the start
            // key and blocks Fight.
            members[i]?.Node.Active = member != null;
            if (member == null)
                continue;
            var place = BattleUtility.GetPositionPlayer(corps!, i);
            string group = CharacterAssetNameProvider.GetAssetName(member.characterStatusId, member.JobId);
            members[i]?.Show(files.Load<Sprite>(group, "Default_00"), new Vector2(place.X, place.Y) * pixel, pixel);
        }
    }

    void ShowCamera()
    {
        // The painted ground stays until the first picture has come, not just until the camera is
        // on; otherwise there would be nothing behind the figures while it starts.
        ground.Node.Active = !view.IsSeen;
        filming.Active = view.IsOn;
        otherCamera?.Active = view.IsOn && cameras > 1;
        film?.Active = cameras > 0;
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        // The conditions here match those in the methods behind the keys, so change them together.
        if (view.IsOn && cameras > 1)
            help.Add(next);
        if (cameras > 0)
            help.Add(camera);
        if (companies.Count > 1)
            help.Add(other);
        if (HasParty)
            help.Add(start);
    }

    protected override void UpdateKeys()
    {
        // Refresh stores the new width by way of KeepInSight, so one change leads to one new
        // layout.
        if (Node.Box!.Measured.X != shownWidth)
            Refresh();
        view.Update();
        ShowCamera();
        if (view.HasFailed)
        {
            // The failure stays set until it is forgotten or the camera is started again; without
            // this the player would be told anew in each frame.
            view.Forget();
            ShowHelp();
            TellWhyNot();
        }
        else if (MenuKeys.Take(Key.Menu) || MenuKeys.Take(Key.Action))
            Fight();
        else if (MenuKeys.Take(Key.Shortcut))
            OtherCompany();
        else if (MenuKeys.Take(Key.PageUp))
            SwitchCamera();
        else if (MenuKeys.Take(Key.PageDown))
            OtherCamera();
    }

    /// <summary>Mostly the system forbids it. Some can be asked for the page where that is changed.</summary>
    void TellWhyNot()
    {
        if (Device.CameraSettings == "")
            Ask(
                static (close, _) =>
                    KeyInput.CommonPopup.Tell(
                        ["VIRTUAL_BATTLE_PERMISSION_CONFIRMATION_2", "VIRTUAL_BATTLE_PERMISSION_CONFIRMATION_3"],
                        close
                    ),
                static () => { }
            );
        else
            Ask(AskForSettings, static () => Device.OpenCameraSettings());
    }

    /// <summary>
    /// Gives null if no popup can be had; otherwise the popup is already open when it is returned.
    /// </summary>
    static KeyInput.CommonPopup? AskForSettings(Action yes, Action no)
    {
        if (PopupManager.Instance?.GetOrCreate<KeyInput.CommonPopup>() is not { } popup)
            return null;
        popup.Title = "";
        popup.Message =
            $"{MenuText.Of("VIRTUAL_BATTLE_PERMISSION_CONFIRMATION_2")}\n{MenuText.Of("VIRTUAL_BATTLE_PHOTO_SHOOTING_PERMIT_IS")}";
        popup.SetPositiveCommand(MenuText.Of("VIRTUAL_BATTLE_PERMIT"), yes);
        popup.SetNegativeCommand(MenuText.Of("VIRTUAL_BATTLE_DISALLOW"), no);
        popup.SetDefaultCursor(0);
        popup.Open();
        return popup;
    }

    // The buttons that fingers have

    public void OtherCompany()
    {
        if (companies.Count < 2)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        // After the last company comes the first: of three, 2 is followed by (2 + 1) % 3 = 0.
        index = (index + 1) % companies.Count;
        Refresh();
    }

    public void SwitchCamera()
    {
        if (cameras == 0)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        // Switching off needs no question, nor does switching on once it has been answered.
        if (view.IsOn || Preferences.Get(WasAsked, false))
            Switch();
        else
            Ask(["VIRTUAL_BATTLE_PERMISSION_CONFIRMATION_1"], () =>
            {
                // Stored only when the question's action runs, so until then the next try asks
                // again.
                Preferences.Set(WasAsked, true);
                Switch();
            });
    }

    void Switch()
    {
        // At least 1 even if no camera is listed, so the button stays and can be tried again.
        // Start then fails, and UpdateKeys tells the player.
        cameras = Math.Max(1, Device.Cameras.Count); // one may have been plugged in
        if (view.IsOn)
            view.Stop();
        else
            view.Start();
        ShowCamera();
        ShowHelp();
    }

    public void OtherCamera()
    {
        if (!view.IsOn || cameras < 2)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        // This stops one camera before it starts another, so the painted ground returns until the
        // new picture comes; ShowCamera has to follow.
        view.Next();
        ShowCamera();
    }

    public void Fight()
    {
        if (!IsOnTop || !HasParty)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        IsBusy = true;
        Run(Begin());
    }

    /// <summary>A fight has its own.</summary>
    static int RestMusic()
    {
        // Stays 0 if no tune is reported, which ResumeMusic takes as nothing to play.
        int tune = 0;
        AudioManager.Bind(audio =>
        {
            tune = audio.GetPlayingBgmId(BgmChannel.Primary);
            audio.Suspend(BgmChannel.Primary, .2f);
        });
        return tune;
    }

    /// <summary>Also if the fight has put another one in its place.</summary>
    static void ResumeMusic(int tune) =>
        AudioManager.Bind(audio =>
        {
            if (tune != 0)
                audio.PlayBgm(tune, BgmChannel.Primary, .5f);
            audio.Pitch(BgmChannel.Primary, 1);
        });

    IEnumerator<Wait> Begin()
    {
        int tune = RestMusic();
        // The arena makes a picture of the screen as it stands, so the screen's own nodes may be
        // hidden only afterwards.
        yield return Wait.For(Film(Arena!.Approach(Chosen)));
        Node.Find("own")!.Active = false;
        yield return Wait.For(Film(Arena.Fight(Chosen, view)));
        Node.Find("own")!.Active = true;
        ResumeMusic(tune);
        IsBusy = false;
        ShowHelp();
    }

    /// <summary>The camera goes on meanwhile.</summary>
    IEnumerator<Wait> Film(IEnumerator<Wait> course)
    {
        // The course runs by itself while this loop updates the view once a frame, and the caller
        // goes on when the course has ended. If the camera fails meanwhile, the view keeps that,
        // and UpdateKeys can report it after the fight.
        var running = Run(course);
        while (running.IsRunning)
        {
            view.Update();
            yield return Wait.Frame;
        }
    }

    protected override void Leave()
    {
        IsBusy = true;
        Run(GoBack());
    }

    IEnumerator<Wait> GoBack()
    {
        // The cover is shut before the camera stops and the pictures are released, so that nobody
        // sees the screen lose them. It opens again only after the screen has been left.
        yield return Wait.For(cover!.Close());
        view.Stop();
        files.Release();
        IsBusy = false;
        base.Leave();
        cover.Open();
    }

    protected override void OnTeardown()
    {
        // Does nothing if GoBack has already stopped the camera, as a view without a feed returns
        // at once.
        view.Dispose();
        files.Release();
        base.OnTeardown();
    }
}

/// <summary>Somebody who would stand in the fight.</summary>
public sealed partial class SightedView : Component
{
    partial Picture figure { get; set; }

    /// <summary>
    /// Half the drawn width left of the middle: a picture 40 wide, drawn at 5 and placed at -200,
    /// begins at -300. Without a picture the width counts as 0.
    /// </summary>
    public float Left => Node.Box!.Offset.X - (figure.Sprite?.Area.Width ?? 0) * figure.PixelSize / 2;

    /// <param name="place">Of the middle of his feet, from the middle of the screen.</param>
    public void Show(Sprite? picture, Vector2 place, float pixel)
    {
        figure.Sprite = picture;
        figure.PixelSize = pixel;
        figure.TakeNativeSize();
        Node.Box!.Offset = place;
    }
}
