using Vorn.Data.Master;
using Vorn.Defaine;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// What a lesson does next in the menu: it chooses an entry of the list that the player would have before him, or presses something. A step that means nothing
/// to the present kind of screens is passed over.
/// </summary>
/// <param name="IsWanted">Finds the entry.</param>
/// <param name="Key">For keys, in place of an entry.</param>
/// <param name="Button">For fingers, in place of an entry; by its name.</param>
/// <param name="IsBefore">The entry is in the first list: with keys one goes back there.</param>
sealed record LessonStep(Func<object?, bool>? IsWanted = null, Key? Key = null, string Button = "", bool IsBefore = false)
{
    static readonly LessonStep leader = new(static e => e is PartyPlace),
        yes =
            new(static e =>
                e is CommandEntry answer
                && (answer.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES") || answer.Text == MenuText.Of("MENU_KEY_HELP_CLOSE"))
            ),
        otherRow = new(leader.IsWanted, Button: "stepButton"),
        back = new(Key: Key.Cancel, Button: "back"),
        placeForAbility = new(static e => e is AbilityEquipData { IsFixed: false });

    static LessonStep Command(MenuCommandId id) => new(e => e is MenuCommandEntry c && c.Id == id);

    static LessonStep Counter(string verb) => new(e => e is CommandEntry c && c.Text == MenuText.Of(verb), IsBefore: true);

    static LessonStep Trade(int id) => new(e => e is Coat coat && coat.Job.Id == id);

    static LessonStep Ability(int id) => new(e => e is AbilityEquipData ability && ability.ContentId == id);

    static LessonStep Press(Key key) => new(Key: key);

    /// <summary>A new trade brings the player to abilities, and from there to what the member wears.</summary>
    static LessonStep[] ChangeTrade(int trade, params ReadOnlySpan<LessonStep> abilities) =>
        [Command(MenuCommandId.Job), leader, Trade(trade), yes, .. abilities, back, yes];

    public static LessonStep[] Of(TutorialUIClient.Type lesson) =>
        lesson switch
        {
            TutorialUIClient.Type.Corps =>
            [
                Press(Key.Right),
                Press(Key.Down),
                Press(Key.Up),
                Command(MenuCommandId.Sort),
                leader,
                otherRow,
                leader,
                otherRow,
            ],
            TutorialUIClient.Type.Job => ChangeTrade(Rows.Job.inkwright),
            TutorialUIClient.Type.Equipment =>
            [
                Command(MenuCommandId.Equipment),
                leader,
                new(static e => e is CommandEntry command && command.Text == MenuText.Of("MENU_EQUIPMENT_MOST_POWERFUL"), Button: "best"),
            ],
            TutorialUIClient.Type.Ability => [Command(MenuCommandId.Ability), leader, placeForAbility, Ability(Rows.Content.run_up)],
            TutorialUIClient.Type.WhiteMagic1 => ChangeTrade(Rows.Job.lamplighter),
            TutorialUIClient.Type.WhiteMagic2 => ChangeTrade(Rows.Job.seawaller, placeForAbility, Ability(Rows.Content.lamp_1)),
            // One stays in the bags, and so the order there is kept.
            TutorialUIClient.Type.Luggage =>
            [
                Counter("MENU_WAREHOUSE_DEPOSIT"),
                new(static e => e is Parcel { Most: > 1 }),
                new(Key: Key.Left, Button: "less"),
                new(Key: Key.Action, Button: "yes"),
                Counter("MENU_WAREHOUSE_DRAW_OUT"),
                new(static e => e is Parcel { Most: > 0 }),
                new(Key: Key.Action, Button: "yes"),
            ],
            _ => [],
        };
}
