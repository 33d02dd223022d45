/*
 * Draws a trade as a row with the member's picture in it, and steers the cursor through a grid
 * whose lines hold four and five rows in turn. A Coat carries the data, CoatRow shows it, and
 * CoatLines works out the moves from Line, Start and Width, which must agree with each other.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A trade, as a member would look in it.</summary>
public readonly record struct Coat(Job Job, OwnedCharacterData Member, bool IsMastered)
{
    const string Standing = "Default_00";

    public Sprite? Picture => AssetSet.Get<Sprite>(CharacterAssetNameProvider.GetAssetName(Member.characterStatusId, Job.Id), Standing);
}

public sealed partial class CoatRow : ChoiceRow<Coat>
{
    partial Picture characterImageView { get; set; }
    partial Label jobNameText { get; set; }
    partial Node jobMasterText { get; set; }

    /// <summary>He wears it now.</summary>
    partial Node worn { get; set; }

    protected override void Show(Coat entry)
    {
        characterImageView.Sprite = entry.Picture;
        jobNameText.Text = MenuText.Named(entry.Job.MesIdName);
        jobMasterText.Active = entry.IsMastered;
        worn.Active = entry.Job.Id == entry.Member.JobId;
    }

    protected override void SetTextColor(Color color) => jobNameText.Color = color;
}

/// <summary>Coats hang in lines of four and of five by turns.</summary>
sealed class CoatLines : ListKeys
{
    static int Line(int index) => (index * 2 + 1) / 9;

    static int Start(int line) => line * 9 / 2;

    static int Width(int line) => Start(line + 1) - Start(line);

    /// <summary>
    /// Page moves are refused because Next would take them for Down, and an empty list because Next
    /// would return -1.
    /// </summary>
    public override bool Hears(ListMove move, int count, int columns) => count > 0 && move is not (ListMove.PageUp or ListMove.PageDown);

    public override int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        if (move is ListMove.Left or ListMove.Right)
            return base.Next(index, count, columns, move, isPress);
        int from = Line(index),
            last = Line(count - 1),
            to = from + (move == ListMove.Up ? -1 : 1);
        // Past either end, a fresh press wraps round, while a held key stays where it is.
        if (to < 0 || to > last)
        {
            if (!isPress)
                return index;
            to = to < 0 ? last : 0;
        }
        int column = Math.Min(index - Start(from), Width(to) - 1);
        return Math.Min(Start(to) + column, count - 1);
    }
}
