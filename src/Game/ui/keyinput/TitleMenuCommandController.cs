using System.Fade;
using Engine;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The title's commands: four groups of rows, one of which is shown, and the cursor in it.</summary>
public sealed partial class TitleMenuCommandController : Component
{
    [MayBeEmpty]
    readonly LiveList<TitleCommandContentView> contents = new(),
        activeContents = new();
    readonly RepeatKeys keys;
    int cursorIndexCash,
        subMenuCursorIndexCash;

    partial Node mainMenuParent { get; set; }
    partial Node subMenuParent { get; set; }
    partial Node optionMenuparent { get; set; }
    partial Node configMenuParent { get; set; }
    partial Cursor? selectCursor { get; set; }

    public Action<TitleCommandId>? OnKeyAction { get; set; }
    public Action? OnKeyCancel { get; set; }

    public TitleMenuCommandController() => keys = new(Key.Up, Key.Down, Move);

    /// <summary>Builds the rows. The way back from the settings also leads out of the options.</summary>
    public void Initialize(IReadOnlyList<TitleCommandContentData> data)
    {
        foreach (var entry in data)
            Add(entry, GroupOf(entry.Id));
        if (data.FirstOrDefault(d => d.Id == TitleCommandId.Back) is { } back)
            Add(back, optionMenuparent);
        selectCursor = Cursor.Genelate(contents[0]?.cursorParent);
    }

    Node GroupOf(TitleCommandId id) =>
        id switch
        {
            <= TitleCommandId.ExitGame => mainMenuParent,
            <= TitleCommandId.StrongNewGame => subMenuParent,
            <= TitleCommandId.License => optionMenuparent,
            _ => configMenuParent,
        };

    void Add(TitleCommandContentData data, Node group)
    {
        if (
            UIResourceLoader.Create<TitleCommandContentView>(UIResourceLoader.GroupName.Title, "title_command_content", group)
            is not { } row
        )
            return;
        row.Initalize(data);
        row.clickController.OnActionClick = () => Click(row);
        contents.Add(row);
    }

    /// <summary>Shows the group that a command leads to.</summary>
    public void SetCommand(TitleCommandId id)
    {
        if (id is not (TitleCommandId.Extra or TitleCommandId.Option or TitleCommandId.Config or TitleCommandId.Back))
            return;
        mainMenuParent.Active = id == TitleCommandId.Back;
        subMenuParent.Active = id == TitleCommandId.Extra;
        optionMenuparent.Active = id == TitleCommandId.Option;
        configMenuParent.Active = id == TitleCommandId.Config;
        SetActiveCommandList();
    }

    /// <summary>The cursor walks over the rows that are shown now.</summary>
    public void SetActiveCommandList()
    {
        activeContents.Clear();
        foreach (var row in contents)
            if (row.Node.Parent is { Active: true })
                activeContents.Add(row);
    }

    public void SetCursor(int index)
    {
        if (selectCursor is not { } cursor || activeContents[index] is not { } row)
            return;
        cursor.Index = index;
        cursor.Node.Parent = row.cursorParent;
        UpdateFocus();
    }

    /// <summary>To where it was, or to the first row.</summary>
    public void SetDefaultCursor(bool isReset, bool isTopMenu) =>
        SetCursor(isReset ? 0 : Math.Min(isTopMenu ? cursorIndexCash : subMenuCursorIndexCash, activeContents.Count - 1));

    /// <summary>To the first row that can be chosen: in the extras the player has to earn them.</summary>
    public void SetFirstCursor()
    {
        int first = 0;
        while (first < activeContents.Count - 1 && activeContents[first] is { IsDefaultColor: false })
            first++;
        SetCursor(first);
    }

    public void SetCursor(TitleCommandId id)
    {
        for (int i = 0; i < activeContents.Count; i++)
            if (activeContents[i]?.CommandId == id)
                SetCursor(i);
    }

    public void SetCursorPositionMemory(bool isTopMenu)
    {
        if (selectCursor is not { } cursor)
            return;
        if (isTopMenu)
            cursorIndexCash = cursor.Index;
        else
            subMenuCursorIndexCash = cursor.Index;
    }

    public void SetCursorPositionMemory(int topIndex, int subIndex) => (cursorIndexCash, subMenuCursorIndexCash) = (topIndex, subIndex);

    public void SetEnableCommand(TitleCommandId commandId, bool isEnable) =>
        contents.Find(r => r.CommandId == commandId)?.SetTextColor(isEnable);

    public void UpdateFocus()
    {
        for (int i = 0; i < activeContents.Count; i++)
            activeContents[i]?.SetFocus(i == selectCursor?.Index);
    }

    public void UpdateController()
    {
        UpdateFocus();
        if (FadeManager.Instance?.IsFadeFinish() != true)
            return;
        keys.Update();
        if (MenuKeys.Chosen())
            Choose();
        else if (MenuKeys.Down(Key.Cancel))
            OnKeyCancel?.Invoke();
    }

    void Move(int step)
    {
        if (step < 0)
            selectCursor?.PrevIndex(SetCursor, activeContents.Count, keys.IsFresh);
        else
            selectCursor?.NextIndex(SetCursor, activeContents.Count, keys.IsFresh);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>The first click on a row goes there, the next one chooses it.</summary>
    void Click(TitleCommandContentView row)
    {
        if (activeContents[selectCursor?.Index ?? 0] == row)
        {
            Choose();
            return;
        }
        SetCursor(activeContents.IndexOf(row));
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Choose()
    {
        if (activeContents[selectCursor?.Index ?? 0] is not { } row)
            return;
        MenuSound.Play(row.IsDefaultColor ? SystemSeDefine.ChoiceId : SystemSeDefine.BeepId);
        if (row.IsDefaultColor)
            OnKeyAction?.Invoke(row.CommandId);
    }
}
