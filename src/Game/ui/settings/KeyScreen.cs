/*
 * Shows which key does what and lets the player give a use another key. Offer decides between pad
 * and keyboard with mouse, and has to be called before the screen opens. Choosing a row puts it
 * into Waiting; from then on OnUpdate looks at the input of each frame until a press changes the
 * assignment or ends the wait. Changes are made by KeyConfigSetting on the settings in
 * SystemConfig, and Apply then activates, saves and shows them. The rows read Waiting and Pad from
 * the screen to decide what they draw.
 */
using System.Input;
using Engine;
using Serial;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A key of the game and what it does; none for the way back to how everything was.</summary>
public sealed record KeyUse(Key? Key, string Does, bool IsMouse = false);

/// <summary>Which key does what, on the keyboard and the mouse, or on the pad. Whoever chooses one presses what shall do it from now on; two keys change places.</summary>
public sealed partial class KeyScreen : MenuScreen
{
    static readonly ListKeys columns = new() { Columns = 2, Sides = Ends.Stop };

    Choice<KeyUse, KeyUseRow> keys = null!;
    bool isPad;
    /// <summary>
    /// The frame in which the row was chosen, whose input must not count as the new key.
    /// </summary>
    int since;

    /// <summary>Of what the keys do.</summary>
    public EvenLetters Letters => field ??= new(() => keys.Entries.Select(static k => k.Does));

    partial Node keyList { get; set; }
    partial Label titleText { get; set; }
    partial ItemTale descriptionController { get; set; }

    static SystemConfig Live => SystemConfig.Instance;
    /// <summary>
    /// Asked for anew each time, so another pad is noticed while the screen is open. For the
    /// keyboard it is Non; with isPad set, Non makes OnUpdate leave the screen.
    /// </summary>
    public GamePadType Pad => isPad ? InputUtil.GetCurrentGamePadType() : GamePadType.Non;

    /// <summary>The key that waits for what the player presses.</summary>
    public KeyUse? Waiting { get; private set; }

    /// <summary>To be said before it is opened.</summary>
    public void Offer(bool isPad) => this.isPad = isPad;

    protected override IChoice?[] Lists() =>
        [
            keys = new(keyList, columns)
            {
                Remembers = false,
                IsOneTap = true,
                HearsMenuKey = OnCloseMenu is null,
                Chosen = Choose,
            },
        ];

    protected override void Refresh()
    {
        var data = ProviderManager.Instance.KeyConfigSystemProvider;
        titleText.Text = MenuText.Of(isPad ? "MENU_CONFIG_ITEMS_14" : "MENU_CONFIG_ITEMS_15");
        descriptionController.Show(MenuText.Of(isPad ? "MENU_CONFIG_ITEMS_DESCRIPTION_10" : "MENU_CONFIG_ITEMS_DESCRIPTION_11"));
        // Shown for both kinds. On the keyboard they come first, and Except keeps those that are
        // also in the keyboard's list from appearing twice.
        var buttons = data.GetGamePadContentList();
        keys.Show([
            .. Uses(buttons),
            .. isPad ? [] : Uses(data.GetMouseContentList(), isMouse: true),
            .. isPad ? [] : Uses(data.GetKeyboardContentList().Except(buttons)),
            new(null, MenuText.Of("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_4")),
        ]);
    }

    /// <summary>
    /// A key can have several messages; equal texts are told once, so A, A and B become "A / B".
    /// </summary>
    static IEnumerable<KeyUse> Uses(IEnumerable<KeyConfigContentData> keys, bool isMouse = false) =>
        keys.Select(k => new KeyUse(k.TargetKey, string.Join(" / ", k.MessageIds.Select(MenuText.Of).Distinct()), isMouse));

    void Choose(KeyUse use)
    {
        // The last row has no key: it never waits for a press, but asks whether to restore the
        // defaults.
        if (use.Key is null)
        {
            Ask([isPad ? "MENU_CONFIG_ITEMS_DESCRIPTION_14" : "MENU_CONFIG_ITEMS_DESCRIPTION_15"], Restore, beginsWithNo: true);
            return;
        }
        (Waiting, since, IsBusy) = (use, Clock.Frame, true);
        HideHelp();
        descriptionController.Show(MenuText.Of("MENU_CONFIG_PRESS_ABOUT"));
    }

    void Restore()
    {
        // Only what the screen shows is reset: the pad type in use now, or the keyboard together
        // with the mouse.
        if (isPad)
            Live.GamePadKeySettings[Pad] = KeyConfigSetting.GetGamePadDefaultKeyConfig(Pad);
        else
        {
            Live.KeyboardKeySettings = KeyConfigSetting.GetKeyboardDefaultKeyConfig();
            Live.MouseKeySettings = KeyConfigSetting.GetMouseDefaultKeyConfig();
        }
        Apply();
    }

    /// <summary>
    /// Follows every change to the assignments. Refresh makes new entries, as the old ones still
    /// tell what the keys did before.
    /// </summary>
    void Apply()
    {
        KeyConfigSetting.Apply();
        SystemConfigManager.Instance.Save();
        Refresh();
    }

    /// <summary>The screen itself rests while it waits, or the new key would do what the old one does.</summary>
    protected override void OnUpdate()
    {
        if (isPad && IsOpen && Pad == GamePadType.Non)
        {
            // A wait is ended properly first, so that the help is back and nothing waits when the
            // screen is left.
            if (Waiting is not null)
                End(SystemSeDefine.CancelId);
            Leave();
            return;
        }
        if (Waiting?.Key is not { } key)
        {
            IsBusy = false; // only now, or the click that was taken would choose a row, too
            return;
        }
        // The press that chose the row can still be read in this frame and would be taken as the
        // answer.
        if (Clock.Frame == since)
            return;
        var code = InputUtil.GetInputKeyCode();
        // The codes strictly between None and Mouse0 count as keyboard, so a mouse button doesn't.
        bool isOnKeyboard = code is > Engine.Key.None and < Engine.Key.Mouse0;
        // The order matters. A click on a waiting mouse row is an answer; any other click cancels,
        // and so does a keyboard key while a pad or mouse row waits. What is left belongs to the
        // device that is being set.
        if (ClickedButton is { } button && Waiting.IsMouse)
            Turn(key, button);
        else if (ClickedButton is not null || isOnKeyboard && (isPad || Waiting.IsMouse))
            End(SystemSeDefine.CancelId);
        else if (isPad)
        {
            var action = InputUtil.GetInputActionType();
            // Input that can't be assigned is passed over, and the row goes on waiting.
            if (!InputDeviceUtility.IsKeyConfigTarget(action))
                return;
            KeyConfigSetting.SwitchGamePadKeyAssign(key, action, Live.GamePadKeySettings[Pad]);
            Apply();
            End(SystemSeDefine.ChoiceId);
        }
        else if (InputDeviceUtility.IsKeyConfigTarget(code))
            Give(key, code);
    }

    /// <summary>A click is over when the button is let go.</summary>
    static Engine.Key? ClickedButton =>
        Input.Up(Engine.Key.Mouse0) ? Engine.Key.Mouse0
        : Input.Up(Engine.Key.Mouse1) ? Engine.Key.Mouse1
        : null;

    /// <summary>The mouse has two uses for two buttons: one that did the other thing changes both.</summary>
    void Turn(Key key, Engine.Key button)
    {
        // If GetDefaultMouseKeyCode already gives the pressed button for this use, nothing is
        // switched, but it still ends as a choice. The key's name must be one of GameKey, or
        // Enum.Parse throws.
        if (button != InputDeviceUtility.GetDefaultMouseKeyCode(Enum.Parse<GameKey>(key.Name)))
        {
            KeyConfigSetting.SwitchMouse();
            Apply();
        }
        End(SystemSeDefine.ChoiceId);
    }

    void Give(Key key, Engine.Key code)
    {
        // False means that the key wasn't given; then nothing is applied or saved.
        if (KeyConfigSetting.SwitchKeyAssign(key, code, Live.KeyboardKeySettings))
        {
            Apply();
            End(SystemSeDefine.ChoiceId);
            return;
        }
        End(SystemSeDefine.BeepId);
        // Has to come after End, which puts the usual description back and would overwrite this
        // one.
        descriptionController.Show(MenuText.Of("MENU_CONFIG_KEY_TAKEN"));
    }

    void End(int sound)
    {
        // IsBusy stays set here. OnUpdate clears it the next time it finds nothing waiting.
        Waiting = null;
        ShowHelp();
        InputListener.Instance?.Spend();
        MenuSound.Play(sound);
        descriptionController.Show(MenuText.Of(isPad ? "MENU_CONFIG_ITEMS_DESCRIPTION_10" : "MENU_CONFIG_ITEMS_DESCRIPTION_11"));
    }

    /// <summary>
    /// Ends a wait without sound or change, so that the screen isn't still waiting when it is shown
    /// again.
    /// </summary>
    protected override void OnHidden() => (Waiting, IsBusy) = (null, false);
}

public sealed partial class KeyUseRow : ChoiceRow<KeyUse>
{
    partial Label text { get; set; }
    partial KeyCap cap { get; set; }
    partial Node leftButton { get; set; }
    partial Node rightButton { get; set; }
    partial Node waits { get; set; }
    partial KeyScreen? screen { get; set; }

    protected override void Show(KeyUse entry)
    {
        // Searched for once and then kept. A row with no KeyScreen above it draws its cap with pad
        // type Non.
        screen ??= Node.Above<KeyScreen>();
        text.Text = entry.Does;
        if (entry.Key is { } key)
            cap.Show(key, screen?.Pad ?? GamePadType.Non);
    }

    protected override void OnUpdate()
    {
        screen?.Letters.Set(text);
        // Records compare by their values, so the row is still found after Refresh has made new
        // entries. The check for null is needed because an empty row would otherwise equal an
        // empty Waiting.
        waits.Active = Entry is not null && screen?.Waiting == Entry;
        // The comparison runs from left to right: is it the action key, and does that differ from
        // being left-handed? Action lies on the left button for the right-handed and on the right
        // one for the left-handed; the other use takes the button that remains.
        bool isMouse = Entry is { IsMouse: true } && !waits.Active,
            isLeft = Entry?.Key?.Name == Key.Action.Name != Input.IsLeftHanded;
        (leftButton.Active, rightButton.Active) = (isMouse && isLeft, isMouse && !isLeft);
        // The cap, the mouse buttons and the sign for waiting exclude one another.
        cap.Node.Active = Entry is { Key: not null, IsMouse: false } && !waits.Active;
    }

    protected override void SetTextColor(Color color) => text.Color = color;
}
