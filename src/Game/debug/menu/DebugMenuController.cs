using Engine;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.Debugs;

/// <summary>The pages of the makers' tools, one of them at a time: a list of lines, by keys, pad and mouse. The game stands still behind it.</summary>
public sealed partial class DebugMenuController : Component
{
    /// <summary>Steps of a held key until each counts ten times as much.</summary>
    const int patience = 20;

    static readonly ListKeys list = new() { PageLines = 16, IsScaled = false };

    readonly RepeatMoves sides;
    Choice<DebugPartsBase, DebugPartsRow>? parts;
    Choice<CommandEntry, CommonCommand>? options;
    BaseDebugController[] contentList = [];
    int selectedIndex,
        held;
    string said = "";

    partial Label titleText { get; set; }
    partial Label placeText { get; set; }
    partial Label messageText { get; set; }
    partial CustomScrollView partList { get; set; }

    /// <summary>All names of a line to choose from.</summary>
    partial Node optionWindow { get; set; }
    partial CustomScrollView optionList { get; set; }

    /// <summary>Where a number is written.</summary>
    partial Node writing { get; set; }
    partial TextField inputField { get; set; }

    /// <summary>What a page has to tell at length.</summary>
    partial Node beside { get; set; }
    partial Label besideText { get; set; }

    public DebugMenuController() =>
        sides = new((Key.Left, () => Turn(-1)), (Key.Right, () => Turn(1))) { IsScaled = false, IgnoresBlocking = true };

    /// <summary>The pages that it holds.</summary>
    internal Func<BaseDebugController[]> Pages { get; set; } = DebugPages.Make;

    /// <summary>What the menu asks for when the player leaves it, with what he wants to be done then.</summary>
    public Action<Action?>? OnClose { get; set; }

    internal BaseDebugController Page => contentList[selectedIndex];
    internal int PageIndex => selectedIndex;
    internal int PageCount => contentList.Length;
    internal IReadOnlyList<DebugPartsBase> Lines => parts?.Entries ?? [];

    /// <summary>All names of a line are shown to choose from.</summary>
    internal bool IsChoosing { get; private set; }

    internal void Select(int line) => parts?.Select(line);

    /// <summary>Where it was left.</summary>
    public void Open()
    {
        int? first = parts is null ? 0 : null;
        if (parts is null)
            Begin();
        Node.Active = true;
        ChangeView(selectedIndex, first);
    }

    void Begin()
    {
        contentList = Pages();
        parts = new(partList, list)
        {
            Remembers = false,
            IgnoresBlocking = true,
            IsPossible = static p => p.IsPossible(),
            Chosen = Choose,
        };
        options = new(optionList, list)
        {
            Remembers = false,
            IgnoresBlocking = true,
            Chosen = o => Do(o.Do!),
        };
        parts.Turn = options.Turn = ListTurn.Keys;
    }

    /// <summary>Whatever is open on it goes, too.</summary>
    public void Close()
    {
        inputField.Cancel();
        Node.Active = false;
    }

    internal void Leave(Action? then) => OnClose?.Invoke(then);

    public void Leave() => Leave(null);

    /// <summary>To the page that has this word; the present one stays if none has.</summary>
    internal void ChangeView(string word)
    {
        if (Array.FindIndex(contentList, p => p.Word == word) is >= 0 and var index)
            ChangeView(index);
    }

    public void PrevView() => ChangeView(selectedIndex - 1);

    public void NextView() => ChangeView(selectedIndex + 1);

    /// <summary>Beyond either end lies the other one.</summary>
    internal void ChangeView(int index) => ChangeView(index, 0);

    /// <param name="line">The cursor stays in its line without one.</param>
    void ChangeView(int index, int? line)
    {
        selectedIndex = (index + contentList.Length) % contentList.Length;
        titleText.Text = Page.GetViewName();
        Say("");
        placeText.Text = $"{selectedIndex + 1} / {contentList.Length}";
        if (Page.Missing is null)
            Try(Page.OnResume);
        Show(line);
    }

    void Show(int? index = null)
    {
        optionWindow.Active = IsChoosing = false;
        writing.Active = false;
        float scrolled = partList.Scrolled;
        Try(() => parts!.Show(Page.Missing is { } why ? [new CommonText(why)] : [.. Page.Parts()], index));
        if (index is null)
            partList.Scrolled = scrolled;
    }

    /// <summary>One that fails is told, and the menu goes on.</summary>
    void Try(Action what)
    {
        try
        {
            what();
        }
        catch (Exception e)
        {
            Log.Error($"{Page.GetType().Name}: {e}");
            Say($"{e.GetType().Name}: {e.Message}");
        }
    }

    internal void Say(string text) => messageText.Text = said = text;

    /// <summary>What was said on this page, or else what is being done.</summary>
    /// <param name="isCovered">Something longer is told in the same place.</param>
    internal void ShowMessage(string work, bool isCovered) =>
        messageText.Text =
            isCovered ? ""
            : said != "" ? said
            : work;

    /// <summary>Carries something out and shows what came of it.</summary>
    void Do(Action what)
    {
        Try(what);
        if (Node.Active && !IsChoosing && !writing.Active)
            Show();
    }

    internal void Choose(DebugPartsBase part)
    {
        if (part.Question is { } question)
            Offer(["いいえ", $"はい: {question}"], 0, answer =>
            {
                if (answer == 1)
                    part.ActionInvoke(this);
            });
        else
            Do(() => part.ActionInvoke(this));
    }

    void Turn(int way)
    {
        held = sides.IsFresh ? 0 : held + 1;
        if (parts?.Current is { } part)
            Step(part, way * (part is CommonNumber ? (int)Math.Pow(10, Math.Min(held / patience, 4)) : 1));
    }

    internal void Step(DebugPartsBase part, int way)
    {
        if (part.HasSteps && part.IsPossible())
            Try(() => part.Step(way));
    }

    /// <summary>Shows all names to choose from.</summary>
    internal void Offer(IReadOnlyList<string> names, int index, Action<int> set)
    {
        optionWindow.Active = IsChoosing = true;
        options!.Show([.. names.Select((name, i) => new CommandEntry(name, () =>
                        {
                            IsChoosing = false;
                            set(i);
                        }))], Math.Max(0, index));
    }

    /// <summary>Lets a line be written; Escape gives it up.</summary>
    internal void Write(string text, Action<string> done)
    {
        writing.Active = true;
        inputField.Text = text;
        inputField.Ended = written =>
        {
            System.Input.InputListener.Bind(l => l.Spend()); // the key that ends it means nothing else
            writing.Active = false;
            if (inputField.Writing == Writing.Done)
                Do(() => done(written));
        };
        inputField.Focus();
    }

    /// <summary>Once a frame while it is open.</summary>
    public void UpdateController()
    {
        string? text = IsChoosing || writing.Active || Page.Missing is not null ? null : Page.Beside ?? parts?.Current?.About?.Invoke();
        beside.Active = text is not null;
        besideText.Text = text ?? "";
        if (writing.Active)
            return;
        else if (IsChoosing)
        {
            options!.Update();
            if (MenuKeys.Take(Key.Cancel, ignoreBlocking: true))
                Show();
        }
        else
        {
            parts!.Update();
            sides.Update();
            if (MenuKeys.Take(Key.SwitchLeft, ignoreBlocking: true))
                PrevView();
            else if (MenuKeys.Take(Key.SwitchRight, ignoreBlocking: true))
                NextView();
            else if (MenuKeys.Take(Key.Cancel, ignoreBlocking: true))
                Leave();
        }
    }
}
