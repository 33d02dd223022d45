/*
 * Offers the first six people of the master table and returns the id of the chosen one, which is a
 * person's id and not a trade's. The caller hands over the present id, the taken ids and a
 * callback through For and then enters the screen. Refresh builds the rows, the taken ones can't
 * be chosen, and Choose closes the screen before it calls back.
 */
using Engine;
using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>Trades to begin with, each worn by somebody: the first ones of the table.</summary>
public sealed partial class JobContentListController : MenuScreen
{
    const int offered = 6;

    static readonly ListKeys grid = new()
    {
        Columns = 3,
        Lines = Ends.Stop,
        EndsAtLast = false,
        Sides = Ends.Around,
    };

    int present;
    IReadOnlyCollection<int> taken = [];
    Action<int> given = null!;
    Choice<CharacterStatus, JobContentController> jobs = null!;

    partial Node jobList { get; set; }
    partial ItemTale descriptionController { get; set; }

    /// <summary>To be said before it is opened.</summary>
    /// <param name="taken">Whom the others have: nobody sets out twice.</param>
    public void For(int present, IReadOnlyCollection<int> taken, Action<int> given) =>
        (this.present, this.taken, this.given) = (present, taken, given);

    protected override IChoice?[] Lists() =>
        [
            jobs = new(jobList, grid)
            {
                Remembers = false,
                IsPossible = p => !taken.Contains(p.Id),
                Focused = p => descriptionController.Show(MenuText.Named(CharacterContentListController.TradeOf(p)?.MesIdDescription)),
                Chosen = Choose,
            },
        ];

    protected override void Refresh()
    {
        var people = MasterManager.GetList<CharacterStatus>().Take(offered).ToList();
        // The cursor begins on the present person: the third of the table gives 2. FindIndex gives
        // -1 for somebody who is not among those offered, and the cursor then begins at 0.
        jobs.First = Math.Max(0, people.FindIndex(p => p.Id == present));
        jobs.Show(people);
    }

    void Choose(CharacterStatus person)
    {
        // The callback changes the caller's party, so it runs only once this list is closed.
        Close();
        given(person.Id);
    }
}

public sealed partial class JobContentController : ChoiceRow<CharacterStatus>
{
    partial MenuCharacterController charaImage { get; set; }
    partial Label jobNameText { get; set; }

    protected override void Show(CharacterStatus entry)
    {
        charaImage.SetData(entry, isFace: false);
        jobNameText.Text = MenuText.Named(CharacterContentListController.TradeOf(entry)?.MesIdName);
    }

    protected override void SetTextColor(Color color) => jobNameText.Color = color;
}
