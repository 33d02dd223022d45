/*
 * Shows who acts, what he does and, for commands paid with MP, how much he has left. Both SetData
 * overloads go through Tell, which writes the two names and hides the MP part; only the overload
 * that takes a Command may show it again afterwards. The key guide is separate from this:
 * StartSpecialHelpGuideRoutine starts a countdown in guideLeft, and OnUpdate hides the guide when
 * it runs out.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Who does what while lists cover the usual panels, and what magic is left to him.</summary>
public sealed partial class BattleTargetInfomationController : Component
{
    const float guideTime = 3;

    float guideLeft;

    partial Label playerNameText { get; set; }
    partial Label commandNameText { get; set; }
    partial Node mpRoot { get; set; }
    partial Label fixedMpText { get; set; }
    partial Label currentMpText { get; set; }
    partial Label maxMpText { get; set; }
    partial KeyIconController? keyhelpIcon { get; set; }

    public void Initalize()
    {
        (playerNameText.Text, commandNameText.Text, fixedMpText.Text) = ("", "", MenuText.Of("MENU_PARAMETER_MP"));
        mpRoot.Active = false;
        keyhelpIcon?.SetIconData("MENU_KEY_HELP_TECHNIQUE_DETAILS", Key.Menu);
        SetSpecialHelpGuideActive(false);
        ShowWindow(false);
    }

    /// <param name="lower">The list below it is lower than usual by so much.</param>
    public void ShowWindow(bool isShow, float lower = 0)
    {
        Node.Active = isShow;
        var box = Box.Of(Node);
        // The offset is set anew with each call: lower = 10 gives Y = -10, and a call without it
        // puts the window back to 0.
        box.Offset = box.Offset with { Y = -lower };
    }

    public void SetData(BattlePlayerData? data, Command? command)
    {
        // Tell has hidden the MP part by now, so the return below leaves it hidden for whatever
        // costs no MP.
        Tell(data, MenuText.Named(command?.MesIdName2));
        if (
            command?.ConsumeType != (int)CommandConsumeType.MP
            || data?.ownedCharacterData is not { } character
            || !ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(character)
        )
            return;
        mpRoot.Active = true;
        currentMpText.Text = $"{character.Parameter.CurrentMP}";
        maxMpText.Text = $"{MenuText.Of("MENU_TOP_SLASH")}{character.Parameter.ConfirmedMaxMp()}";
    }

    public void SetData(BattlePlayerData? data, string actonMessgeId) => Tell(data, MenuText.Of(actonMessgeId));

    void Tell(BattlePlayerData? data, string action)
    {
        (playerNameText.Text, commandNameText.Text) = (data?.ownedCharacterData?.Name ?? "", IconTextUtility.GetRepraceIconText(action));
        mpRoot.Active = false;
    }

    /// <summary>Tells for a moment which key explains the technique.</summary>
    public void StartSpecialHelpGuideRoutine()
    {
        if (!SystemConfig.Instance.IsIndicateSpecialHelpInBattle() || !IsRunning)
            return;
        SetSpecialHelpGuideActive(true);
        // Has to follow the call above, which sets guideLeft to 0 and would wipe the countdown.
        guideLeft = guideTime;
    }

    public void SetSpecialHelpGuideActive(bool isActive)
    {
        guideLeft = 0;
        keyhelpIcon?.Node.Active = isActive;
    }

    protected override void OnUpdate()
    {
        // At 0 nothing is counted, so a guide switched on through SetSpecialHelpGuideActive alone
        // stays until somebody switches it off.
        if (guideLeft > 0 && (guideLeft -= Clock.Delta) <= 0)
            SetSpecialHelpGuideActive(false);
    }
}
