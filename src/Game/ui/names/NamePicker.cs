using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>Another name for somebody: one of those in stock, or his own.</summary>
public sealed partial class NamePicker : MenuScreen
{
    static readonly ListKeys grid = new() { Columns = 4 };

    IReadOnlyList<string> stock = [];
    string present = "";
    Action<string> given = null!;
    Choice<CommandEntry, CommonCommand> names = null!;

    partial CustomScrollView nameList { get; set; }

    /// <summary>To be said before it is opened.</summary>
    public void For(OwnedCharacterData member, Action<string> given) =>
        For([.. InStock(member).Select(static n => ContentUtitlity.Text(n.MesIdName))], member.Name, given);

    /// <param name="present">With it the player begins to write.</param>
    public void For(IReadOnlyList<string> stock, string present, Action<string> given) =>
        (this.stock, this.present, this.given) = (stock, present, given);

    protected override IChoice?[] Lists() =>
        [
            names = new(nameList, grid)
            {
                Remembers = false,
                IsOneTap = true,
                Chosen = static n => n.Do!(),
            },
        ];

    protected override void Refresh() =>
        names.Show([.. stock.Select(n => new CommandEntry(n, () => Confirm(n))), new(MenuText.Of("MENU_NEW_GAME_INPUT_AT_SELF"), Write)]);

    /// <summary>The name from the beginning, those that follow it in the table, and the first ones there, which suit everybody.</summary>
    static IEnumerable<InitializeName> InStock(OwnedCharacterData member)
    {
        var all = MasterManager.GetList<InitializeName>();
        string? first = MasterManager.GetData<CharacterStatus>(member.characterStatusId)?.MesIdName;
        var own = all.SkipWhile(n => n.MesIdName != first).ToArray();
        return [.. own.Take(1), .. own.Skip(1).TakeWhile(IsFollowing), .. all.TakeWhile(IsFollowing)];

        static bool IsFollowing(InitializeName name) => name.JobId == 0;
    }

    /// <summary>Until the name is written the list rests.</summary>
    void Write()
    {
        IsBusy = true;
        HideHelp();
        KeyboardManager.Instance.ShowKeyboard(
            present,
            name =>
            {
                Resume();
                Confirm(name);
            },
            Resume
        );
    }

    void Resume()
    {
        IsBusy = false;
        ShowHelp();
    }

    void Confirm(string name) =>
        Ask(
            (yes, no) => AskFor(name, yes, no),
            () =>
            {
                Close();
                given(name);
            }
        );

    /// <summary>Whether this is the name.</summary>
    public static CommonPopup? AskFor(string name, Action yes, Action no)
    {
        var popup = CommonPopup.Ask(["MENU_NEW_GAME_GOOD_IN_THIS_NAME"], yes, no);
        popup?.Title = name;
        popup?.SetIcontextColor(TextColors.Yellow);
        return popup;
    }
}
