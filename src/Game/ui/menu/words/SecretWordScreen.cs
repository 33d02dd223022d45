using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>In a conversation: ask about a name, remember one, show a thing. Whoever opened it hears what was chosen.</summary>
public sealed partial class SecretWordScreen : MenuScreen
{
    /// <summary>Stand in the list where it would be empty, and tell why that can't be chosen.</summary>
    readonly SelectFieldContentData nothingToAsk = new(0, "MENU_WORD_NOTHING", "", 0),
        nothingToShow = new(0, "MENU_WORD_NOTHING_TO_SHOW", "", 0);

    static readonly ListKeys rows = new() { Columns = 3, PageLines = 4 };

    Choice<CommandEntry, CommonCommand> commands = null!;
    Choice<SelectFieldContentData, PickRow> entries = null!;
    List<SelectFieldContentData> words = [],
        things = [];

    /// <summary>A name that was just learnt and is shown among the others.</summary>
    int newWord;

    partial Node commandList { get; set; }
    partial CustomScrollView entryList { get; set; }

    /// <summary>Hears the command and the content that belongs to it.</summary>
    public Action<WordCommand, int>? Selected { get; set; }

    WordCommand Command => (WordCommand)commands.Index;
    List<SelectFieldContentData> Shown =>
        Command switch
        {
            WordCommand.Ask when words.Count == 0 => [nothingToAsk],
            WordCommand.Important when things.Count == 0 => [nothingToShow],
            WordCommand.Important => things,
            _ => words,
        };

    protected override int FirstStep => newWord == 0 ? 0 : 1;

    public void Open(int newWord)
    {
        this.newWord = newWord;
        Open();
    }

    protected override IChoice?[] Lists()
    {
        commands = new(commandList)
        {
            Remembers = false,
            IsOneTap = true,
            Focused = _ => entries.Show(Command == WordCommand.Cancel ? [] : Shown, 0),
            Chosen = static c => c.Do!(),
            IsPossible = static c => c.IsPossible,
        };
        entries = new(entryList, rows)
        {
            Remembers = false,
            IsOneTap = true,
            Chosen = Choose,
            IsPossible = e => e != nothingToAsk && e != nothingToShow,
        };
        return [commands, entries];
    }

    protected override void Refresh()
    {
        var data = UserDataManager.Instance;
        var known = data.OwnedKeyWaordList.Select(MasterManager.GetData<Content>).OfType<Content>();
        words = SelectContentDataFactory.Genelate(known.Reverse());
        things = SelectContentDataFactory.Genelate(data.GetImportantOwnedItemsClone().OrderByDescending(static i => i.ContentId));
        commands.First = (int)(words.Count > 0 ? WordCommand.Ask : WordCommand.Remember);
        commands.Show([
            new(MenuText.Of("MENU_WORD_ASK"), Next, words.Count > 0),
            new(MenuText.Of("MENU_WORD_LEARN"), () => Selected?.Invoke(WordCommand.Remember, 0)),
            new(MenuText.Of("MENU_WORD_IMPORTANT_OBJECT"), Next, things.Count > 0),
            new(MenuText.Of("MENU_WORD_ABORT"), Leave),
        ]);
    }

    protected override void OnStep()
    {
        if (Step == 0 || newWord == 0)
            return;
        commands.Select((int)WordCommand.Remember);
        entries.Show(words, Math.Max(0, words.FindIndex(w => w.UniqueId == newWord)));
    }

    /// <summary>Whoever clicks a name wants to ask about it.</summary>
    protected override void LeadTo(int step)
    {
        if (Command == WordCommand.Remember)
            commands.Select((int)WordCommand.Ask);
    }

    void Choose(SelectFieldContentData entry)
    {
        if (Command == WordCommand.Remember) // the new name is only looked at
        {
            LetGo();
            return;
        }
        Close();
        Selected?.Invoke(Command, entry.UniqueId);
    }

    /// <summary>The new name has been seen.</summary>
    protected override bool LetGo()
    {
        if (newWord == 0)
            return false;
        newWord = 0;
        Selected?.Invoke(WordCommand.None, 0);
        Previous();
        return true;
    }

    protected override void Leave()
    {
        Close();
        Selected?.Invoke(WordCommand.Cancel, 0);
    }
}
