using System.Input;
using Engine;
using Vorn.Defaine.Audio;

namespace Vorn.UI.KeyInput;

// For whoever plays with the mouse or with fingers; the lit ones also tell everybody else what goes on.
partial class BattleMenuController
{
    bool isEscapeWanted,
        isInteractable = true;

    partial GUIClickController escapeButton { get; set; }
    partial GUIClickController autoButton { get; set; }
    partial GUIClickController pauseButton { get; set; }
    partial GUIClickController cancelButton { get; set; }
    partial Node escapeImage { get; set; }
    partial Node autoImage { get; set; }

    void CreateButtons()
    {
        escapeButton.OnActionClick = () => Press(() => isEscapeWanted = !isEscapeWanted);
        autoButton.OnActionClick = () => Press(() => SetIsAuto(!IsAuto));
        pauseButton.OnActionClick = () => Press(() => Pause(true));
        cancelButton.OnActionClick = () => InputListener.Instance?.Press(System.Input.Key.Cancel);
    }

    void Press(Action what)
    {
        MenuSound.Play(isInteractable ? SystemSeDefine.ChoiceId : SystemSeDefine.BeepId);
        if (isInteractable)
            what();
    }

    public void ResetButtons() => (isEscapeWanted, isInteractable) = (false, true);

    public void SetButtonInteractable(bool isActive) => isInteractable = isActive;

    void UpdateButtons()
    {
        bool hasMouse = Engine.Input.ShowsCursor,
            isOpen = !IsEvent && hasMouse;
        (pauseButton.Node.Active, autoButton.Node.Active, escapeButton.Node.Active) = (
            hasMouse,
            isOpen || IsAuto,
            isOpen && !IsAuto || IsEscape
        );
        cancelButton.Node.Active = hasMouse && infomationController.IsWaiting;
        (autoImage.Active, escapeImage.Active) = (IsAuto, IsEscape);
    }
}
