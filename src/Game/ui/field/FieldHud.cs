using System.Input;
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Defaine.Audio;
using Vorn.Map;
using Vorn.UI.KeyInput;
using Vorn.UI.Pad;
using static Vorn.Entity.Field.FieldInteractiveIcon;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>What lies over the field: the round map, and signs that tell of keys. Whatever is clicked or tapped there presses its key.</summary>
public sealed partial class FieldHud : Component
{
    partial FieldDial dial { get; set; }
    partial WaysOut waysOut { get; set; }
    partial OperationSwitchGuideController guide { get; set; }

    // With keys: only those that are of use just now.
    partial Node? steering { get; set; }
    partial KeyIconController? flyGuide { get; set; }
    partial KeyIconController? heightGuide { get; set; }
    partial KeyIconController? landingGuide { get; set; }
    partial KeyIconController? encountChangeGuide { get; set; }
    partial KeyIconController? dashChangeGuide { get; set; }
    partial KeyIconController? menuGuide { get; set; }
    partial KeyIconController? helpGuide { get; set; }
    partial KeyIconController? chartGuide { get; set; }

    // For fingers.
    partial Node? padPlace { get; set; }
    public partial VornVirtualPadDir8? virtualPad { get; private set; }
    partial Node? clock { get; set; }
    partial Button? actionButton { get; set; }

    partial Button? secondActionButton { get; set; }

    /// <summary>Fingers have one button for each of two deeds; with keys the player is asked.</summary>
    public bool HasSecondButton => secondActionButton != null;

    /// <summary>Talk, get on, get off, a chest: one of them is seen.</summary>
    partial Node? actionSigns { get; set; }
    partial Button? switchDashButton { get; set; }
    partial Button? switchTapModeButton { get; set; }
    partial Button? menuButton { get; set; }
    partial Button? helpButton { get; set; }

    // In the air other buttons take the place of those for the feet.
    partial Node? walking { get; set; }
    partial Node? flying { get; set; }
    partial Button? riseButton { get; set; }
    partial Button? fallButton { get; set; }
    partial Button? translationButton { get; set; }

    /// <summary>The round map and the pad, which cover what lies at the edges of places.</summary>
    GlassPart[] glass = [];

    /// <summary>Signs of keys can be clicked, too.</summary>
    [MayBeEmpty]
    readonly LiveList<GUIClickController> clickedSigns = new();

    int followedFrame;

    /// <summary>The large button stays for a moment: a thumb that is on its way to it means nothing below.</summary>
    const double kActionSeconds = .4;

    /// <summary>When there was last something to do.</summary>
    double actionTime = double.NegativeInfinity;

    /// <summary>A tap that was meant for the field below.</summary>
    public Action<Vector2>? TappedBelow { get; set; }

    /// <summary>The finger that is down means something below a button.</summary>
    public bool IsTapBelow
    {
        get
        {
            FollowFinger();
            return Array.Exists(glass, static part => part.IsTapBelow);
        }
    }

    static MapUIManager Manager => MapUIManager.Instance;

    /// <summary>As the template has it.</summary>
    bool isPadLeft = true;

    /// <summary>The key of a button under a thumb.</summary>
    Key? held;

    /// <summary>The player walks by another way from now on.</summary>
    public Action? TapModeChanged { get; set; }

    /// <summary>What flies slides over the land and keeps its heading.</summary>
    public bool IsTranslationMode { get; private set; }

    protected override void OnWake()
    {
        Manager.Hud = this;
        glass = padPlace is { } place ? [new(dial.Node), new(place)] : [new(dial.Node)];
        Node.Gather(clickedSigns, asleep: true);
        virtualPad?.MayLead = () => !IsTapBelow && Manager.HearsTaps;
        actionButton?.Clicked = static () => Press(Key.Action);
        secondActionButton?.Clicked = static () => Manager.DoSecondDeed();
        menuButton?.Clicked = static () => Press(Key.Menu);
        helpButton?.Clicked = static () => Press(Key.PageDown);
        switchDashButton?.Clicked = SwitchDash;
        Hold(riseButton, Key.SwitchRight);
        Hold(fallButton, Key.SwitchLeft);
        translationButton?.Clicked = SwitchTranslation;
        switchTapModeButton?.Clicked = SwitchTapMode;
    }

    /// <summary>A line for a moment, for whoever wonders what has changed.</summary>
    public void Tell(string messageId) => guide.Show(messageId);

    /// <summary>News that nobody asked for, when the line is free.</summary>
    public bool TryTell(string text, float seconds)
    {
        if (guide.IsShown)
            return false;
        guide.Say(text, seconds);
        return true;
    }

    void TellChange(string messageId)
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Tell(messageId);
    }

    /// <summary>Monsters come, or keep away.</summary>
    public void SwitchEncounters()
    {
        Management.CheatSettingsClient.Instance.SetIsEnableEncount(!SaveMapManager.Instance.EncountEnable);
        TellChange(MapUIManager.EncountMessage);
    }

    public void SwitchDash()
    {
        MapUIManager.IsDash = !MapUIManager.IsDash;
        TellChange(MapUIManager.DashMessage);
    }

    void SwitchTapMode()
    {
        bool isOn = SaveMapManager.Instance.SaveData.TapMode = !SaveMapManager.Instance.SaveData.TapMode;
        TapModeChanged?.Invoke();
        TellChange(isOn ? "MANIPULATION_MODE_SWITCHING" : "MANIPULATION_LEVER");
    }

    void SwitchTranslation()
    {
        IsTranslationMode = !IsTranslationMode;
        TellChange(IsTranslationMode ? "MANIPULATION_TRANSLATION_MODE" : "MANIPULATION_STEERING");
    }

    /// <summary>Whoever has taken off steers.</summary>
    public void EndTranslation() => IsTranslationMode = false;

    void Hold(Button? button, Key key)
    {
        button?.Pressed = () => held = key;
        button?.Released = () => held = null;
    }

    /// <summary>Before the field reads the keys.</summary>
    protected override int Rank => Ranks.TouchReceiver;

    protected override void OnUpdate()
    {
        FollowFinger();
        if (held is { } key)
            Press(key);
    }

    /// <summary>The pad may ask before this component has its turn.</summary>
    void FollowFinger()
    {
        if (followedFrame == Clock.Frame || Manager.Map is not { } map)
            return;
        followedFrame = Clock.Frame;
        foreach (var part in glass)
            if (part.Follow(map) is { } pixel)
                TappedBelow?.Invoke(pixel);
    }

    void LookBelow()
    {
        if (Manager.Map is not { } map || CommonCamera.Instance!.CameraFieldMain.Node.Get<CameraFollowing>() is not { } view)
            return;
        foreach (var part in glass)
            part.LookBelow(map, view, Manager.Walker);
        waysOut.Show(map, Manager.Walker);
    }

    protected override void OnHidden() => held = null;

    static void Press(Key key) => InputListener.Instance?.Press(key);

    /// <summary>Once a frame while the player walks.</summary>
    public void Show()
    {
        bool isWorld = Manager.CheckCurrentWorldMap();
        HearTaps(Manager.HearsTaps);
        dial.Show(isWorld);
        LookBelow();
        ChangeHands();
        ShowAction();
        steering?.Active = Manager.IsFlying;
        Show(flyGuide, Manager.IsFlying, "MENU_KEY_HELP_FLY", Key.Action);
        Show(heightGuide, Manager.IsFlying, "MENU_KEY_HELP_HEIGHT", Key.Up, Key.Down);
        Show(landingGuide, Manager.IsLandable == true, Manager.DeedHelp ?? Manager.LandingHelp.MessageId, Manager.LandingHelp.Key);
        bool hasPad = InputUtil.GetHeldGamePadType() != GamePadType.Non,
            isAsked = Manager.IsHelpShown || Engine.Input.ShowsCursor;
        Show(encountChangeGuide, Manager.IsHelpShown && hasPad, MapUIManager.EncountMessage, Key.StickR);
        Show(dashChangeGuide, Manager.IsHelpShown && hasPad && !isWorld, MapUIManager.DashMessage, Key.StickL);
        Show(chartGuide, isAsked && isWorld, "MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_3", Key.Shortcut);
        Show(menuGuide, isAsked, "MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2", Key.Menu);
        Show(helpGuide, isAsked, "CS_MENU_PAUSE_00", Key.PageDown);
    }

    /// <summary>Deaf buttons still keep the ground below from hearing a tap. What is held all the time is not among them.</summary>
    void HearTaps(bool hears)
    {
        ReadOnlySpan<Button?> buttons =
        [
            actionButton,
            secondActionButton,
            menuButton,
            helpButton,
            switchDashButton,
            switchTapModeButton,
            translationButton,
        ];
        foreach (var button in buttons)
            button?.Interactable = hears;
        foreach (var sign in clickedSigns)
            sign.Enabled = hears;
    }

    /// <summary>One thumb walks, the other acts: which one does what is the player's choice.</summary>
    void ChangeHands()
    {
        if (padPlace is not { } place || isPadLeft == Management.UserDataManager.Instance.Config.IsLeftVirtualPad)
            return;
        isPadLeft = !isPadLeft;
        Handed.Mirror(place);
        Handed.Mirror(clock!);
        Handed.Mirror(actionButton!.Node);
        Handed.Mirror(secondActionButton!.Node);
        Handed.Mirror(walking!.Children);
        Handed.Mirror(flying!.Children);
    }

    /// <summary>What the large button would do here.</summary>
    void ShowAction()
    {
        if (actionSigns is not { } signs)
            return;
        int shown = Manager.ActionIcon switch
        {
            InteractiveIconType.None or InteractiveIconType.TreasureBoxOff => -1, // it is open
            InteractiveIconType.GetOn or InteractiveIconType.GetOnShip or InteractiveIconType.RisingAirship => 1,
            InteractiveIconType.GetOff => 2,
            InteractiveIconType.TreasureBox => 3,
            _ => 0,
        };
        if (shown >= 0)
            actionTime = Clock.Time;
        if (shown >= 0 || Clock.Time - actionTime >= kActionSeconds)
            ShowSign(signs, shown);
        secondActionButton?.Node.Active = Manager.SecondDeed != null;
        switchDashButton?.Node.Active = !Manager.CheckCurrentWorldMap();
        walking?.Active = !Manager.IsFlying;
        flying?.Active = Manager.IsFlying;
        Light(translationButton, IsTranslationMode);
        Light(switchDashButton, MapUIManager.IsDash);
        Light(switchTapModeButton, SaveMapManager.Instance.SaveData.TapMode);
    }

    void ShowSign(Node signs, int shown)
    {
        actionButton?.Node.Active = shown >= 0;
        for (int i = 0; i < signs.Children.Length; i++)
            signs.Children[i].Active = i == shown;
    }

    static void Light(Button? button, bool isOn) => button?.Node.Find("on")?.Active = isOn;

    public void FindSignsAgain() => dial.FindSignsAgain();

    /// <summary>Outside more or less of the land is seen; in a place the map goes and comes back.</summary>
    public void SwitchMap()
    {
        if (Manager.CheckCurrentWorldMap())
            dial.SwitchWorldGpsSize();
        else
            dial.SwitchActiveMiniMapImage();
    }

    static void Show(KeyIconController? guide, bool isShown, string message, params ReadOnlySpan<Key> keys)
    {
        if (guide is null)
            return;
        guide.Node.Active = isShown;
        if (isShown)
            guide.SetIconData(message, keys);
    }
}
