using System.Input;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

// Before the camera the menus can be hidden, for whoever wants a picture of the fight. It goes on meanwhile.
partial class BattleUIManager
{
    /// <summary>Seconds in which a press may still be meant for what was said.</summary>
    const double afterWords = .5;

    bool useHideMenuToggle,
        isHideMenu;
    double lastWord = double.NegativeInfinity;

    partial Group? menuGroup { get; set; }

    /// <summary>All that is seen while the menus are hidden: a tap there brings the toggle back.</summary>
    partial GUIClickController? screenButton { get; set; }
    partial GUIClickController? hideMenuToggle { get; set; }
    partial Node? hiddenImage { get; set; }
    partial KeyIconController? hideKeys { get; set; }

    void InitializeHideMenu(bool isUsed)
    {
        useHideMenuToggle = isUsed;
        screenButton?.OnActionClick = ShowToggle;
        hideMenuToggle?.OnActionClick = SwitchHideMenu;
        hideKeys?.SetIconData(KeyHelpIconManager.CreateIconData("", false, Key.Menu));
        hideKeys?.Node.Active = SystemConfig.Instance.IsTouchGamepadEnabled;
        ChangeHideMenu(false);
    }

    void ChangeHideMenu(bool isHidden)
    {
        isHideMenu = isHidden && useHideMenuToggle;
        menuGroup?.Alpha = isHideMenu ? 0 : 1;
        menuGroup?.TakesHits = !isHideMenu;
        screenButton?.Node.Active = isHideMenu;
        hideMenuToggle?.Node.Active = useHideMenuToggle && !isHideMenu;
        hiddenImage?.Active = isHideMenu;
    }

    void ShowToggle()
    {
        screenButton?.Node.Active = false;
        hideMenuToggle?.Node.Active = true;
    }

    void SwitchHideMenu()
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ChangeHideMenu(!isHideMenu);
    }

    /// <summary>True while the menus are hidden and hear no key.</summary>
    bool UpdateHiding(BattleMenuController menu)
    {
        if (!useHideMenuToggle || menu.IsPause || menu.IsSpecialHelpPause || !menu.IsShow)
            return false;
        if (MessageWindowClient.Instance.CurrentMessageId != "")
            lastWord = Clock.Time;
        if (Clock.Time - lastWord < afterWords)
            return isHideMenu; // the keys are for whoever speaks
        // Lists have another use for the key.
        if ((isHideMenu || menu.infomationController is { IsWaiting: false, IsForceWaiting: false }) && MenuKeys.Take(Key.Menu))
            SwitchHideMenu();
        else if (isHideMenu && InputListener.Instance?.AnyKey() == true)
            ShowToggle();
        return isHideMenu;
    }
}
