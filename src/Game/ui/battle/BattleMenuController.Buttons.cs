using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

// For whoever plays with the mouse or with fingers; the lit ones also tell everybody else what goes on.
partial class BattleMenuController
{
    const float betweenLines = 8;

    bool isEscapeWanted,
        isInteractable = true,
        isOnLeft;

    /// <summary>What can be done at any time, and the time that is left for it: each in an upper corner.</summary>
    partial Node signs { get; set; }
    partial Node clock { get; set; }

    /// <summary>What is told stands below them, where sentences of the story stand, too.</summary>
    partial Node told { get; set; }

    partial GUIClickController escapeButton { get; set; }
    partial GUIClickController autoButton { get; set; }
    partial GUIClickController pauseButton { get; set; }
    partial GUIClickController cancelButton { get; set; }

    /// <summary>All that lies behind everything else: a click there says yes to what is meant for a whole side.</summary>
    partial GUIClickController ground { get; set; }
    partial Node escapeImage { get; set; }
    partial Node autoImage { get; set; }
    partial Node autoWord { get; set; }
    partial KeyIconController? escapeKeys { get; set; }
    partial KeyIconController? autoKeys { get; set; }
    partial KeyIconController? pauseKeys { get; set; }

    /// <summary>Takes the place of the buttons when the fight is over.</summary>
    partial KeyIconController? nextKeys { get; set; }

    /// <summary>Nothing can be done any more but to lead on.</summary>
    public bool IsOver { get; set; }

    void CreateButtons()
    {
        escapeButton.OnActionClick = () => Press(Escape);
        autoButton.OnActionClick = () => Press(SwitchAuto, isPossible: !IsEscape);
        pauseButton.OnActionClick = () => Press(() => Pause(true));
        cancelButton.OnActionClick = () => System.Input.InputListener.Instance?.Press(Key.Cancel);
        ground.OnActionClick = () =>
        {
            if (infomationController.HearsGround)
                System.Input.InputListener.Instance?.Press(Key.Action);
        };
        TellKeys();
    }

    void TellKeys()
    {
        escapeKeys?.SetIconData(KeyHelpIconManager.CreateIconData("", false, Key.SwitchLeft, Key.SwitchRight) with { AreTogether = true });
        autoKeys?.SetIconData(KeyHelpIconManager.CreateIconData("", false, Key.Shortcut));
        pauseKeys?.SetIconData(KeyHelpIconManager.CreateIconData("", false, Key.Start));
        nextKeys?.SetIconData("MENU_BATTLE_NEXT_PAGE", Key.Action);
    }

    /// <summary>They hide nobody: enemies that have come from behind stand on the right. True if they have changed sides.</summary>
    public bool SetAutoIconPostion(bool isReverse)
    {
        if (isOnLeft == isReverse)
            return false;
        isOnLeft = isReverse;
        Handed.Mirror(signs);
        Handed.Mirror(clock);
        Handed.Mirror(told);
        MessageWindowClient.Instance.MirrorBattle();
        if (!infomationController.IsForFingers) // theirs lies below, with the lists, under the thumb that they chose
        {
            Handed.Mirror(cancelButton.Node);
            BattleSides.MirrorPanels(infomationController.Node); // everybody's values lie below him
        }
        else
            infomationController.MirrorHint();
        return true;
    }

    void Press(Action what, bool isPossible = true)
    {
        isPossible &= isInteractable && !IsPause;
        MenuSound.Play(isPossible ? SystemSeDefine.ChoiceId : SystemSeDefine.BeepId);
        if (isPossible)
            what();
    }

    /// <summary>A fight of the bestiary can simply be left. Fingers have no other way out of it, keys find one in the pause.</summary>
    void Escape()
    {
        if (isArBattle && infomationController.IsForFingers)
            BattleUIManager.AskToLeave();
        else
            isEscapeWanted = !isEscapeWanted;
    }

    public void ResetButtons() => (isEscapeWanted, isInteractable, IsOver) = (false, true, false);

    public void SetButtonInteractable(bool isActive) => isInteractable = isActive;

    void UpdateButtons()
    {
        (autoButton.Node.Active, escapeButton.Node.Active, pauseButton.Node.Active) = IsOver
            ? (false, false, false)
            : (!IsEvent || IsAuto, !IsEvent && !IsAuto || IsEscape, true);
        nextKeys?.Node.Active = IsOver && DetectionScriptInputClient.Instance.IsDetection;
        cancelButton.Node.Active = (infomationController.IsForFingers || Engine.Input.ShowsCursor) && infomationController.IsWaiting;
        (autoImage.Active, escapeImage.Active) = (IsAuto, IsEscape);
        autoWord.Active = !IsAuto;
        infomationController.TellAuto(IsAuto && !IsOver);
    }

    /// <summary>What acts are called stands below the sentence that is said; or beside a warning, on the monsters' side, for below it the party would be hidden.</summary>
    void PlaceMessage(float sentence)
    {
        var line = Box.Of(messageController.Node);
        bool isBeside = warning.Node.Active;
        int side = isOnLeft ? 1 : -1;
        line.Pivot = line.Pivot with { X = isBeside ? (1 - side) / 2 : .5f };
        line.Offset = new(isBeside ? side * (Box.Of(told).Measured.X / 2 + betweenLines) : 0, sentence > 0 ? -sentence - betweenLines : 0);
    }
}
