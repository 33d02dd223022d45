/*
 * Runs the naming of one character as a loop between keyboard and popup. Open starts with the
 * present name; a written name goes to Confirm, where yes stores it and no returns to the
 * keyboard. The caller has to call Update each frame while a question stands, and can watch IsOpen
 * and IsNamed for the outcome.
 */
using Vorn.Data.User;
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>A scene lets the player name somebody: he writes a name and agrees to it, or leaves the one that is there.</summary>
public sealed partial class ChangeSingleNameManager
{
    static readonly Kept<ChangeSingleNameManager> own = new(static () => new(), endsWithGame: true);
    public static ChangeSingleNameManager Instance => own.Value;

    readonly OwnedCharacterClient client = new();
    partial CommonPopup? question { get; set; }

    /// <summary>
    /// False with IsNamed true means a name was agreed to; false with IsNamed false means it ended
    /// without one.
    /// </summary>
    public bool IsOpen { get; private set; }

    /// <summary>He has agreed to a name.</summary>
    public bool IsNamed { get; private set; }

    public void Open(OwnedCharacterData somebody)
    {
        (IsOpen, IsNamed) = (true, false);
        Write(somebody, somebody.Name);
    }

    /// <summary>
    /// Three ways out: a text to confirm, a refusal that leads to Insist, or giving up, which ends
    /// the naming and keeps the old name.
    /// </summary>
    void Write(OwnedCharacterData somebody, string name) =>
        KeyboardManager.Instance.ShowKeyboard(name, text => Confirm(somebody, text), () => Insist(somebody), giveUp: () => IsOpen = false);

    /// <summary>
    /// On no, the keyboard comes back with the name just written, not the old one.
    /// </summary>
    void Confirm(OwnedCharacterData somebody, string name) =>
        Ask((yes, no) => NamePicker.AskFor(name, yes, no), () => Give(somebody, name), () => Write(somebody, name));

    /// <summary>
    /// The notice has a single answer, after which writing starts again from the name he still has.
    /// </summary>
    void Insist(OwnedCharacterData somebody) =>
        Ask((close, _) => CommonPopup.Tell(["MENU_NEW_GAME_NO_NAME"], close), () => Write(somebody, somebody.Name));

    void Give(OwnedCharacterData somebody, string name)
    {
        client.UpdateName(somebody.Id, name);
        (IsOpen, IsNamed) = (false, true);
    }

    /// <summary>
    /// If no popup could be opened, IsOpen turns false, so a caller doesn't wait for an answer that
    /// can't come.
    /// </summary>
    void Ask(Func<Action, Action, CommonPopup?> open, Action yes, Action? no = null)
    {
        question = open(() => Answer(yes), () => Answer(no));
        IsOpen = question is not null;
    }

    void Answer(Action? what)
    {
        // The field is emptied before the action runs, because the action may lead to a new
        // question that is stored there.
        question?.Close();
        question = null;
        what?.Invoke();
    }

    /// <summary>The scene has broken off.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;
        KeyboardManager.Instance.Close();
        // Null closes the popup without running either of its answers, so no name is given.
        Answer(null);
        IsOpen = false;
    }

    /// <summary>Once a frame.</summary>
    public void Update() => question?.UpdateCommand();
}
