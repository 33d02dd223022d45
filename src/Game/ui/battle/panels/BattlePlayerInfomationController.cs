/*
 * Keeps a row for each place of the formation and makes the panel as high as the filled places
 * need. CreateContents builds the rows and measures the panel once; UpdateView relies on both when
 * it puts players into rows and calls Fit. Turn values and focus are passed on by RowOf, which
 * finds a row by the character's Id. Selection and reset go through all the rows.
 */
using Engine;
using Vorn.Battle;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>The party in battle, a row for each place of the formation: how everybody does, and when it is his turn.</summary>
public sealed partial class BattlePlayerInfomationController : Component
{
    [MayBeEmpty]
    readonly LiveList<BattlePlayerInfomationContentController> contentList = new();

    partial Node contentsParent { get; set; }
    /// <summary>
    /// Measured once in CreateContents: the panel's height without rows, and what each row adds.
    /// </summary>
    float emptyHeight,
        lineHeight;

    public IReadOnlyList<BattlePlayerData> PlayerList { get; private set; } = [];

    /// <param name="tapped">Hears whose row was clicked.</param>
    public void CreateContents(int count, Action<BattlePlayerData> tapped)
    {
        for (int i = 0; i < count; i++)
            if (
                UIResourceLoader.Create<BattlePlayerInfomationContentController>(
                    UIResourceLoader.GroupName.Battle,
                    "player_info_content",
                    contentsParent
                ) is
                { } row
            )
            {
                row.Initalize();
                row.clickController.OnActionClick = () =>
                {
                    // Read at the click and not when the row is made, so it means whoever stands
                    // there now; an empty row does nothing.
                    if (row.TargetData is { } member)
                        tapped(member);
                };
                contentList.Add(row);
            }
        // Measured while the panel still has its full height, before Fit changes it, and count
        // must be above zero. With a contents size of -20, a panel of 220 and 4 rows, emptyHeight
        // is 20 and lineHeight 50.
        emptyHeight = -Box.Of(contentsParent).Size.Y;
        lineHeight = (Box.Of(Node).Size.Y - emptyHeight) / count;
    }

    public void SetEnablePlayerInfo(bool isEnable) => contentsParent.Active = isEnable;

    /// <summary>Everybody in his place. A duellist stands alone.</summary>
    public void UpdateView(IReadOnlyList<BattlePlayerData> players)
    {
        // With too few rows the call ends here, and PlayerList and the rows keep what they had.
        if (contentList.Count < players.Count)
        {
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                "BattlePlayerInfomationController : count erro this.contentList.Count < players.Count()"
            );
            return;
        }
        PlayerList = players;
        bool isDuel = BattlePlugManager.Instance.ColosseumBetItemId != 0;
        // Goes through all rows, not all players, so that places nobody holds are emptied too.
        for (int i = 0; i < contentList.Count; i++)
            contentList[i]?.UpdateView(At(players, i, isDuel));
        Fit();
    }

    /// <summary>As high as its last member needs it.</summary>
    void Fit()
    {
        int lines = contentList.Count;
        // Only empty rows at the end are dropped. With places 0 and 2 filled out of 4, lines is 3:
        // row 1 stays as a gap, so nobody moves from his place. One line is left even when all are
        // empty.
        while (lines > 1 && contentList[lines - 1]?.TargetData is null)
            lines--;
        for (int i = 0; i < contentList.Count; i++)
            contentList[i]?.Node.Active = i < lines;
        var box = Box.Of(Node);
        // With the numbers 20 and 50, three lines make a height of 170.
        box.Size = box.Size with { Y = emptyHeight + lines * lineHeight };
    }

    static BattlePlayerData? At(IReadOnlyList<BattlePlayerData> players, int place, bool isDuel)
    {
        // In a duel the first player who has a character takes place 0 and the other places stay
        // empty. Otherwise corpsIndex decides, and the first in the list wins if two share a
        // place.
        for (int i = 0; i < players.Count; i++)
            if (isDuel ? place == 0 && players[i].ownedCharacterData is not null : players[i].corpsIndex == place)
                return players[i];
        return null;
    }

    /// <summary>
    /// Compares Ids, not objects, so other data for the same character still finds his row. Null,
    /// or a player without a row, gives null, and the callers then do nothing.
    /// </summary>
    BattlePlayerInfomationContentController? RowOf(BattlePlayerData? player)
    {
        if (player?.ownedCharacterData is { } character)
            foreach (var row in contentList)
                if (row.TargetData?.ownedCharacterData?.Id == character.Id)
                    return row;
        return null;
    }

    /// <summary>0 to 100: at 100 it is his turn.</summary>
    public void UpdateATB(BattlePlayerData player, float value) => RowOf(player)?.SetATBGauge(value);

    public void SetFocus(BattlePlayerData? player, bool isFocus) => RowOf(player)?.SetFocus(isFocus);

    public void AllFocus(bool isFocus)
    {
        foreach (var row in contentList)
            row.SetFocus(isFocus);
    }

    /// <summary>Lights up those whom the choice means, and nobody else.</summary>
    public void SetSelect(IReadOnlyList<BattlePlayerData> targetList)
    {
        // Here the list's own equality decides, unlike the Ids in RowOf; an empty list puts out
        // every row.
        foreach (var row in contentList)
            row.SetSelect(row.TargetData is { } data && targetList.Contains(data));
    }

    public void Reset()
    {
        foreach (var row in contentList)
            row.Reset();
    }
}
