using Engine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Scene;

// The parts of the main game whose screens and managers are still to come. Whoever makes one takes its class from here into a file of its own.

/// <summary>What lies over the field while the player walks. So far it is the way into the menu, for whoever plays with the mouse or stands about.</summary>
public sealed partial class GameUi : MainGamePart
{
    partial Button menuButton { get; set; }
    partial Label menuText { get; set; }

    protected override void Ready()
    {
        menuText.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2") ?? "";
        menuButton.Clicked = () => MapUIManager.Instance.IsClickOpenMenuButton = true;
    }
    public override void StateUpdate(State state) => menuButton.Node.Active = state == State.Player && (Engine.Input.ShowsCursor || MapUIManager.Instance.IsHelpShown);
}

/// <summary>The main menu. Until there is one, it leads back to the title.</summary>
public sealed partial class CampMenu : MainGamePart
{
    public const string MenuBgm = "BGM_MENU_OPEN";

    partial CommonPopup? question { get; set; }

    public bool IsOpen => question != null;

    protected override void Ready() => MenuManager.Instance.Screen = this;

    public void Show(bool isSavePoint)
    {
        question = CommonPopup.Ask(["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"],
            Leave, () => MenuManager.s_on_close_action?.Invoke(), beginsWithNo: true);
        if (question is null) NotYet("The main menu");
    }
    void Leave()
    {
        Close();
        Game?.ChangeState(State.GotoTitle);
    }
    public void UpdateController() => question?.UpdateCommand();
    public void Close()
    {
        question?.Close();
        question = null;
    }
}

/// <summary>What lies over the field in a shop.</summary>
public sealed partial class ShopMenu : MainGamePart;

/// <summary>The map of the world, the large map of a place, and the help.</summary>
public sealed partial class SecondMenu : MainGamePart
{
    public const string ArgumentParamUseMagic = "GpsMenuUseMagic", ArgumentParamUseCommand = "GpsMenuUseCommand", ArgumentParamFromMinimap = "GpsMenuUseFromMinimap",
        ArgumentParamFromGps = "MinimapFromGpsMenu", ArgumentParamAreaId = "GpsMenuCurrentAreaId";

    public static Arguments CreateGpsMenuArugments(bool useMagic, bool useCommand, int areaId)
    {
        var arguments = CreateMinimapArguments(areaId);
        arguments.SetInt(ArgumentParamUseMagic, useMagic ? 1 : 0);
        arguments.SetInt(ArgumentParamUseCommand, useCommand ? 1 : 0);
        return arguments;
    }
    public static Arguments CreateMinimapArguments(int areaId)
    {
        var arguments = new Arguments();
        arguments.SetInt(ArgumentParamAreaId, areaId);
        return arguments;
    }

    public override void StateInit(State state) => NotYet(state.ToString());
}

/// <summary>The battle itself.</summary>
public sealed partial class Battle : MainGamePart
{
    public const string kArgsIsBossEncount = "IsBossEncount", kArgsColosseumBetItemId = "ColosseumBetItemId";
    public const int kArgsBossEncountTrue = 1;

    public static Arguments CreateBattleArugments(int monsterPartyId, int battleBackGroundAssetId, bool isBoss, int colosseumBetItemId)
    {
        var arguments = new Arguments();
        arguments.SetInt("MonsterPartyId", monsterPartyId);
        arguments.SetInt("BattleBackGroundAssetId", battleBackGroundAssetId);
        arguments.SetInt(kArgsIsBossEncount, isBoss ? kArgsBossEncountTrue : 0);
        arguments.SetInt(kArgsColosseumBetItemId, colosseumBetItemId);
        return arguments;
    }

    public override bool IsPlayable() => false;
    public override void StateInit(State state) => NotYet("Battles");
}

/// <summary>What lies over a battle.</summary>
public sealed partial class BattleMenu : MainGamePart;
