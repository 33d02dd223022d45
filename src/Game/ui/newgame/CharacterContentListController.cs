/*
 * Keeps four party entries, each with a person's id and a name, while the player fills them in for
 * a new game. OnOpen sets them up, Refresh turns them into a list of commands, and Choose leads to
 * the name picker, the trade list or the final question. The two sub-screens answer through
 * callbacks that replace an entry of the shared array. Only when every entry has a name can the
 * last command be chosen; Finish then hands the array to OnAllDecision.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Who sets out? Four people, each with a name and a trade, for titles whose journeys begin so.</summary>
public sealed partial class CharacterContentListController : MenuScreen
{
    /// <summary>
    /// Only for display: the entry itself keeps the empty name, and that is what HaveAllNames looks
    /// for.
    /// </summary>
    const string nobodyYet = "??????";
    /// <summary>
    /// The picker adds its own entry for writing a name after these, so it shows up to 13.
    /// </summary>
    const int mostNames = 12;

    readonly NewGameSelectData[] party = new NewGameSelectData[PartyKeys.People];
    Choice<CharacterSelectCommandData, CharacterSelectCommandContentView> commands = null!;

    partial CharacterContentListView view { get; set; }
    partial JobContentListController jobs { get; set; }
    partial NamePicker names { get; set; }
    partial ItemTale descriptionController { get; set; }

    /// <summary>Everybody keeps the first trade; to be said before it is opened.</summary>
    public bool HasOnlyNames { get; set; }

    /// <summary>The player is content with these four; the screen is closed already.</summary>
    public Action<IReadOnlyList<NewGameSelectData>>? OnAllDecision { get; set; }

    public IReadOnlyList<NewGameSelectData> Party => party;
    bool HaveAllNames => party.All(static p => p.CharacterName != "");

    protected override IChoice?[] Lists() =>
        [
            commands = new(view.contentParent, new PartyKeys())
            {
                Remembers = false,
                IsOneTap = true,
                Focused = Describe,
                Chosen = Choose,
                IsPossible = c => c.Id != CharacterSelectCommnadId.AllDecision || HaveAllNames,
                Refused = _ => descriptionController.Tell(MenuText.Of("MENU_NEW_GAME_NO_NAME")),
            },
        ];

    /// <summary>
    /// Each opening starts afresh: slot 0 gets the first person of the table, slot 1 the second,
    /// and so on. If the table has fewer than four rows, the slots left over get id 0.
    /// </summary>
    protected override void OnOpen()
    {
        var first = MasterManager.GetList<CharacterStatus>().Take(party.Length).ToArray();
        for (int i = 0; i < party.Length; i++)
            party[i] = new(first.ElementAtOrDefault(i)?.Id ?? 0);
    }

    protected override void Refresh()
    {
        view.Show(party);
        descriptionController.Show(MenuText.Of("MENU_NEW_GAME_DECIDE_OCCUPATION_AND_NAME"));
        // The order is fixed by PartyKeys, which reckons from positions: names at 0 to 3, the way
        // on at 4, trades at 5 to 8. Index 6, for example, is the trade of person 6 - 4 - 1 = 1.
        // With names only there are five entries, and PartyKeys tells that layout by the count.
        commands.Show([
            .. party.Select(
                static (p, i) =>
                    new CharacterSelectCommandData(
                        CharacterSelectCommnadId.CharaName,
                        i,
                        p.CharacterName == "" ? nobodyYet : p.CharacterName
                    )
            ),
            new(CharacterSelectCommnadId.AllDecision, 0, MenuText.Of("MENU_KEY_HELP_DETERMINING_ALL")),
            .. HasOnlyNames
                ? []
                : party.Select(
                    static (p, i) =>
                        new CharacterSelectCommandData(CharacterSelectCommnadId.Job, i, MenuText.Named(TradeOf(p.Status)?.MesIdName))
                ),
        ]);
    }

    /// <summary>
    /// Without a person the lookup is made with id 0. The trade list uses this too, so both screens
    /// name a trade the same way.
    /// </summary>
    internal static Job? TradeOf(CharacterStatus? person) => MasterManager.GetData<Job>(person?.JobId ?? 0);

    void Describe(CharacterSelectCommandData command) =>
        descriptionController.Show(
            command.Id switch
            {
                CharacterSelectCommnadId.CharaName => MenuText.Of("MENU_NEW_GAME_NAME_CHANGEABLE"),
                CharacterSelectCommnadId.Job => MenuText.Of("MENU_NEW_GAME_OCCUPATION_CHANGEABLE"),
                _ => "",
            }
        );

    void Choose(CharacterSelectCommandData command)
    {
        var chosen = party[command.Slot];
        if (command.Id == CharacterSelectCommnadId.AllDecision)
            Ask(["MENU_NEW_GAME_THIS_BY_START_IS"], Finish, beginsWithNo: true);
        else if (command.Id == CharacterSelectCommnadId.CharaName)
        {
            // The callback runs after the picker has closed. It puts a changed copy into the slot,
            // so the trade chosen earlier stays as it was.
            names.For([.. NamesOf(chosen.Status)], chosen.CharacterName, name =>
                party[command.Slot] = chosen with { CharacterName = name }
            );
            Enter(names);
        }
        else
        {
            // The entry's own person is left out of the taken ones, so that the present trade can
            // be chosen again.
            int[] taken = [.. party.Where(p => p != chosen).Select(p => p.CharacterStatusId)];
            jobs.For(chosen.CharacterStatusId, taken, id => party[command.Slot] = chosen with { CharacterStatusId = id });
            Enter(jobs);
        }
    }

    /// <summary>Those in stock for the trade.</summary>
    static IEnumerable<string> NamesOf(CharacterStatus? person) =>
        MasterManager
            .GetList<InitializeName>()
            .Where(n => n.JobId == person?.JobId)
            .Take(mostNames)
            .Select(static n => ContentUtitlity.Text(n.MesIdName));

    void Finish()
    {
        // Closed first, so that the handler may open something else. It receives the array itself,
        // not a copy, and the next opening fills that array anew.
        Close();
        OnAllDecision?.Invoke(party);
    }

    /// <summary>What was chosen is lost then.</summary>
    protected override void Leave() => Ask(["MENU_NEW_GAME_BACK_TO_TITLE"], base.Leave, beginsWithNo: true);
}
