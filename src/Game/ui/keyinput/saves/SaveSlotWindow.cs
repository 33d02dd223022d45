/*
 * Runs a window of save slots, sending input either to the list or to a question opened over it.
 * Initialize ties the list's keys to the subclass's Choose and Leave and ends by hiding the
 * window, so Show has to come after it. Ask sets popup and ClosePopup clears it; that one field
 * decides who gets the input and whether the window is busy.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>A window with the saved games. What can be done with one is asked before it happens.</summary>
public abstract partial class SaveSlotWindow : Component
{
    readonly LiveList<KeyIconController> keyHelp = new();

    partial Label windowNameText { get; set; }
    protected partial SaveListController listController { get; set; }
    protected partial CommonPopup? popup { get; set; }

    protected abstract string Caption { get; }
    protected abstract string Question { get; }

    /// <summary>Something would be lost by a hasty yes.</summary>
    protected virtual bool IsRisky => true;

    protected void Initialize(SaveListController.Mode mode)
    {
        windowNameText.Text = MenuText.Of(Caption);
        listController.Initialize(mode);
        listController.OnKeyAction = () => Choose(listController.CurrentSlotData!);
        listController.OnKeyCancel = Leave;
        ReadOnlySpan<(string, Key[])> help =
        [
            ("MENU_KEY_HELP_PAGING", [Key.PageUp, Key.PageDown]),
            ("MENU_KEY_HELP_SELECTION", [Key.Up, Key.Down]),
            ("MENU_KEY_HELP_DETERMINING", [Key.Action]),
            ("MENU_COMMAND_BACK", [Key.Cancel]),
        ];
        // Stops at the shorter of the two: with three icons in the list, the fourth help text, for
        // going back, is not shown.
        for (int i = 0; i < keyHelp.Count && i < help.Length; i++)
            keyHelp[i]?.SetIconData(help[i].Item1, help[i].Item2);
        Node.Active = false;
    }

    /// <summary>Whether a question is open, or its answer is being carried out.</summary>
    public virtual bool IsBusy => popup != null;

    protected void Show()
    {
        Node.Active = true;
        listController.UpdateView();
        listController.SelectNewest();
    }

    public virtual void UpdateController()
    {
        // An answer that closes the question leaves the list alone until the next call, so one
        // call never feeds both.
        if (popup is { } question)
            question.UpdateCommand();
        else
            listController.UpdateController();
    }

    protected abstract void Choose(SaveSlotData slot);
    protected abstract void Leave();

    protected void Ask(SaveSlotData slot, Action yes)
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        popup = SavePopup.Ask(
            slot,
            Caption,
            Question,
            () =>
            {
                // Closed before yes runs, so yes may ask another question without losing it here.
                // By then the base IsBusy is already false, unless a subclass overrides it.
                ClosePopup();
                yes();
            },
            ClosePopup,
            IsRisky
        );
    }

    protected void ClosePopup()
    {
        popup?.Close();
        popup = null;
    }
}
