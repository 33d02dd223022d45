using Vorn.Interpreter;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Lets the player ask somebody about a name, or show a thing. What was chosen lies in the selections that scripts read.</summary>
public sealed class SecretWordUIClient
{
    static readonly Kept<SecretWordUIClient> own = new(static () => new());
    public static SecretWordUIClient Instance => own.Value;

    readonly ScreenHost<SecretWordScreen> screen = new(static () => UIResourceLoader.GroupName.Field, "keyword_info_base");

    public WordCommand SelectedCommand { get; private set; } = WordCommand.None;
    public bool IsSelected => SelectedCommand != WordCommand.None;
    public bool IsOpen => screen.IsOpen;

    /// <param name="contentId">A name that was just learnt: it is shown before anything can be chosen.</param>
    public void Open(int contentId = 0)
    {
        SelectedCommand = WordCommand.None;
        if (PopupManager.Instance is not { } popups)
            return;
        screen.Open(popups.ScreenParent, shown =>
        {
            shown.Selected = Answer;
            shown.Open(contentId);
        });
    }

    /// <summary>After "Remember" the names stay open: the script learns one and shows it.</summary>
    void Answer(WordCommand command, int contentId)
    {
        SelectedCommand = command;
        DataStorage.Instance.Set(DataStorage.Category.kItemSelection, 0, contentId);
        DataStorage.Instance.Set(DataStorage.Category.kMessageSelection, 0, command == WordCommand.None ? -1 : (int)command);
    }

    public void Close() => screen.Close();

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (screen.IsOpen)
            screen.Update();
    }
}
