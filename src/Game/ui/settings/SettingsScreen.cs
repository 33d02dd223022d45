using System.Input;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// Settings, each of which takes effect when it is changed. With keys they are one long list, and the headings beside it tell where in it the cursor is; fingers
/// choose a heading and have its settings.
/// </summary>
public abstract partial class SettingsScreen : MenuScreen
{
    readonly RepeatMoves sides;
    Choice<SettingsPage, SettingsPageRow> pages = null!;
    Choice<Setting, SettingRow> settings = null!;
    IReadOnlyList<SettingsPage> all = [];
    bool isChanged;

    partial Node pageList { get; set; }
    partial SettingsView view { get; set; }

    /// <summary>All values of a setting to choose from.</summary>
    partial SmallMenu values { get; set; }
    partial KeyScreen keys { get; set; }

    /// <summary>How to play; only where a game is played.</summary>
    partial LessonScreen? lessons { get; set; }

    protected SettingsScreen() =>
        sides = new((Key.Left, () => Turn(-1)), (Key.Right, () => Turn(1)), (Key.PageUp, () => Leaf(-1)), (Key.PageDown, () => Leaf(1)));

    protected abstract IReadOnlyList<SettingsPage> Pages();

    internal Sprite? SignOf(SettingsPage page) => view.signs.Find(page.Sign)?.Get<Picture>()?.Sprite;

    protected override IChoice?[] Lists()
    {
        pages = new(pageList)
        {
            IsOneTap = true,
            Remembers = false,
            Focused = p =>
            {
                if (IsSideBySide)
                    settings.Show(p.Settings, 0);
            },
            Chosen = GoTo,
            IsSilent = true,
        };
        settings = new(view.settingList)
        {
            IsOneTap = true,
            Focused = LookAt,
            Chosen = Choose,
            IsPossible = s => s.IsPossible(),
            Refused = s => view.descriptionController.Tell(About(s)),
            HearsMenuKey = OnCloseMenu is null,
        };
        if (IsSideBySide)
            return [pages, settings];
        pages.Turn = ListTurn.Fingers;
        return [settings];
    }

    protected override void Refresh()
    {
        all = Pages();
        pages.Show(all);
        settings.Show(IsSideBySide ? all[pages.Index].Settings : [.. all.SelectMany(p => p.Settings)]);
    }

    /// <summary>In the long list a click on a heading leads to the first of its settings.</summary>
    void GoTo(SettingsPage page)
    {
        if (IsSideBySide)
            return;
        int first = settings.Entries.ToList().IndexOf(page.Settings[0]);
        settings.Select(first + page.Settings.Count - 1); // the others are to be seen, too
        settings.Select(first);
    }

    /// <summary>To the next heading, or the one before.</summary>
    void Leaf(int step)
    {
        GoTo(all[(pages.Index + step + all.Count) % all.Count]);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    protected override void AddHelp(List<KeyHelpIconManager.KeyHelpIconData> help)
    {
        if (!IsSideBySide)
            help.Add(PageHelp);
    }

    /// <summary>Of one that can't be changed now: why.</summary>
    static string About(Setting setting) => !setting.IsPossible() && setting.WhyNot is { } why ? MenuText.Of(why) : setting.About;

    void LookAt(Setting setting)
    {
        view.descriptionController.Show(About(setting));
        if (!IsSideBySide)
            pages.Select(all.ToList().FindIndex(p => p.Settings.Contains(setting)));
    }

    /// <summary>Which key does what, how to play, and with which kind of screens.</summary>
    protected SettingsPage Controls()
    {
        List<Setting> settings =
        [
            new("MENU_CONFIG_ITEMS_15", "MENU_CONFIG_ITEMS_DESCRIPTION_11") { Open = () => OpenKeys(isPad: false) },
            new("MENU_CONFIG_ITEMS_14", "MENU_CONFIG_ITEMS_DESCRIPTION_10")
            {
                Open = () => OpenKeys(isPad: true),
                IsPossible = InputUtil.IsConnectionInputDevice,
                WhyNot = "MSG_TOUCHGAMEPAD_NO_GAMEPAD",
            },
        ];
        if (lessons is { } help)
            settings.Add(new("MENU_BATTLE_MANIPULATION_DESCRIPTION", "MENU_CONFIG_LESSONS_ABOUT") { Open = () => Enter(help) });
        settings.Add(DeviceSettings.Kind());
        return SettingsPage.Of("MENU_CONFIG_ITEMS_23", "star", settings);
    }

    void OpenKeys(bool isPad)
    {
        keys.Offer(isPad);
        Enter(keys);
    }

    protected override void UpdateKeys()
    {
        if (IsSideBySide)
            return;
        pages.Update();
        sides.Update();
    }

    /// <summary>What leads on has its arrow to the right.</summary>
    void Turn(int step)
    {
        if (settings.Current is not { } setting)
            return;
        if (setting.LeadsOn && step > 0)
            settings.Choose();
        else if (setting.IsPossible())
            Change(setting, setting.After(step));
    }

    void Choose(Setting setting)
    {
        if (setting.Open is { } open)
            open();
        else if (setting.IsList)
        {
            values.Offer(
                [.. setting.Values.Select((name, i) => new CommandEntry(name, () => Change(setting, i)))],
                Math.Max(0, setting.Value)
            );
            Enter(values);
        }
        else if (!IsSideBySide && setting.HasSteps)
            Change(setting, setting.After(1));
    }

    /// <summary>By keys, or by what the row has to click.</summary>
    internal void Change(Setting setting, int value)
    {
        if (value == setting.Value || !setting.IsPossible())
            return;
        if (settings.Current != setting)
            settings.Select(settings.Find(s => s == setting)); // a finger reads what it has touched
        if (setting.Question is { Length: > 0 } question)
            Ask(question, Set, beginsWithNo: true);
        else
            Set();

        void Set()
        {
            setting.Set!(value);
            isChanged = true;
            if (!setting.IsScale)
                MenuSound.Play(SystemSeDefine.ChoiceId);
            if (settings.Current == setting)
                view.descriptionController.Show(setting.About);
            if (OnCloseMenu is null && setting.Values.Count > 0) // at the title nothing else tells it
                view.descriptionController.Tell(MenuText.Of("CS_MENU_CONFIG_ITEMS_00_24"));
        }
    }

    /// <summary>What was changed stays for the next start.</summary>
    protected override void OnHidden()
    {
        if (isChanged)
            SystemConfigManager.Instance.Save();
        isChanged = false;
    }
}
