/*
 * Shows the saved games in a scrolling grid and reports a choice or a cancel to its owner.
 * Initialize builds the grid, UpdateView reads the slots into it, and SelectNewest then places the
 * cursor; UpdateController handles the keys from there. Saving marks the list as outdated, and the
 * next UpdateView reads it again.
 */
using Engine;
using Systems.Files;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The saved games as a list. Its owner decides what follows when one is chosen.</summary>
public sealed partial class SaveListController : Component
{
    public enum Mode
    {
        Save,
        Load,
    }

    const int RowsInSight = 3;

    /// <summary>
    /// Its order is that of the rows, so a grid index is also an index here.
    /// </summary>
    readonly List<SaveSlotData> dataList = [];
    RowGrid<SaveContentController>? grid;
    bool isLoaded;

    partial CustomScrollView customScrollView { get; set; }

    public Mode CurrentMode { get; private set; }
    public IReadOnlyList<SaveSlotData> DataList => dataList;
    /// <summary>
    /// Null before Initialize and when the index lies outside the list.
    /// </summary>
    public SaveSlotData? CurrentSlotData => grid is null ? null : dataList.ElementAtOrDefault(grid.Index);

    /// <summary>The player has chosen <see cref="CurrentSlotData"/>, or wants to go back.</summary>
    public Action? OnKeyAction { get; set; }
    public Action? OnKeyCancel { get; set; }

    public void Initialize(Mode mode)
    {
        CurrentMode = mode;
        grid = new(
            customScrollView,
            parent => UIResourceLoader.Create<SaveContentController>(UIResourceLoader.GroupName.Menu, "save_slot", parent),
            Fill,
            _ => { },
            _ => OnKeyAction?.Invoke(),
            new() { PageLines = RowsInSight }
        )
        {
            Gap = 0,
        };
    }

    /// <summary>Somebody has saved: the rows are filled again when they are shown.</summary>
    public void Reload() => isLoaded = false;

    public void UpdateView()
    {
        // Cheap to call repeatedly: the slots are read again only after Reload.
        if (isLoaded || grid is null)
            return;
        isLoaded = true;
        var slots = SaveSlotManager.Instance;
        dataList.Clear();
        // The game's own two slots come first and only for loading, so the player can't save into
        // them from here.
        if (CurrentMode == Mode.Load)
            dataList.AddRange([slots.AutoSlot, slots.SuspendedSlot]);
        dataList.AddRange(slots.SaveSlotDataList);
        grid.Show(dataList.Count);
    }

    void Fill(SaveContentController row, int index, bool isFocus)
    {
        // A row that scrolls or changes focus but keeps its slot is only recoloured. Filling puts
        // the saved game's names into the texts, hence the restoring call.
        if (row.SlotData != dataList[index])
        {
            row.SetData(dataList[index]);
            new OwnedCharacterClient().UpdateChracterName();
        }
        row.SetFocus(isFocus, CurrentMode);
    }

    /// <summary>Begins at the newest game, but for the one that the game has written by itself.</summary>
    public void SelectNewest()
    {
        var slots = SaveSlotManager.Instance;
        int newest = Find(slots.GetLatestSaveSlotData(true, false));
        // Only if no other game is found may the game's own slot be the start.
        if (newest < 0)
            newest = Find(slots.GetLatestSaveSlotData(true, true));
        // With nothing found, or a slot that this mode does not list, Find gives -1 and the cursor
        // goes to the first row.
        grid?.Select(Math.Max(0, newest), CustomScrollView.WithinRangeType.Up);

        int Find(SaveSlotData? slot) => slot is null ? -1 : dataList.FindIndex(d => d.Id == slot.Id);
    }

    public void UpdateController()
    {
        grid?.UpdateKeys();
        grid?.Update();
        if (MenuKeys.TakeChosen())
            OnKeyAction?.Invoke();
        else if (MenuKeys.Take(Key.Cancel))
        {
            OnKeyCancel?.Invoke();
            MenuSound.Play(SystemSeDefine.CancelId);
        }
    }

    /// <summary>Saves into the chosen slot.</summary>
    public FileOperationUtility.ResultCode Save(bool isCompleted)
    {
        // Nothing is counted or written without a chosen slot.
        if (CurrentSlotData is not { Id: var id })
            return FileOperationUtility.ResultCode.Unknown;
        // Raised before the write, so that the saved data can include this save.
        UserDataManager.Instance.SaveCompleteCount++;
        var result = SaveSlotManager.Instance.Save(id, isClear: isCompleted);
        // Done whatever the result, so the rows follow what the slots now hold.
        Reload();
        return result;
    }
}
