using System.Fade;
using Engine;
using Vorn.Data;
using Vorn.Defaine;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The title's commands: four menus, one of which is shown. Each keeps its cursor.</summary>
public sealed partial class TitleMenuCommandController : Component
{
    readonly Dictionary<TitleCommandId, Choice<TitleCommandContentData, TitleCommandContentView>> menus = [];

    partial Node mainMenuParent { get; set; }
    partial Node subMenuParent { get; set; }
    partial Node optionMenuparent { get; set; }
    partial Node configMenuParent { get; set; }

    public Action<TitleCommandId>? OnKeyAction { get; set; }
    public Action? OnKeyCancel { get; set; }
    TitleCommandId shown;

    /// <summary>The way back from the settings also leads out of the options.</summary>
    public void Initialize(IReadOnlyList<TitleCommandContentData> data, Func<TitleCommandId, bool> canOpen)
    {
        Add(TitleCommandId.Back, mainMenuParent, id => id <= TitleCommandId.ExitGame);
        Add(TitleCommandId.Extra, subMenuParent, id => id is > TitleCommandId.ExitGame and <= TitleCommandId.StrongNewGame);
        Add(TitleCommandId.Option, optionMenuparent, id =>
            id is > TitleCommandId.StrongNewGame and <= TitleCommandId.License or TitleCommandId.Back
        );
        Add(TitleCommandId.Config, configMenuParent, id => id > TitleCommandId.License);

        void Add(TitleCommandId menu, Node rows, Predicate<TitleCommandId> belongs)
        {
            menus[menu] = new(rows)
            {
                Chosen = command => OnKeyAction?.Invoke(command.Id),
                IsPossible = command => canOpen(command.Id),
                HearsMenuKey = true,
            };
            menus[menu].Show([.. data.Where(c => belongs(c.Id))]);
        }
    }

    /// <summary>Shows the menu that a command leads to, with the cursor where it was.</summary>
    public void SetCommand(TitleCommandId id)
    {
        if (!menus.ContainsKey(id))
            return;
        shown = id;
        foreach (var (menu, list) in menus)
            list.Turn = menu == id ? ListTurn.Keys : ListTurn.NotYet;
    }

    /// <summary>To the first row that can be chosen: in the extras the player has to earn them.</summary>
    public void SetFirstCursor()
    {
        if (menus.GetValueOrDefault(shown) is { } list)
            list.Select(Math.Max(0, list.Entries.ToList().FindIndex(list.IsPossible.Invoke)));
    }

    public void SetCursor(TitleCommandId id)
    {
        if (menus.GetValueOrDefault(shown) is { } list && list.Entries.ToList().FindIndex(c => c.Id == id) is >= 0 and var index)
            list.Select(index);
    }

    public void UpdateController()
    {
        if (FadeManager.Instance?.IsFadeFinish() != true || menus.GetValueOrDefault(shown) is not { } list)
            return;
        list.Update();
        if (MenuKeys.Take(Key.Cancel))
            OnKeyCancel?.Invoke();
    }
}
