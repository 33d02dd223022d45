/*
 * Tells the bestiary which conditions to hide, as a list of plain numbers cast from ConditionType,
 * and which volume belongs to a kind of drop.
 */
using Vorn.Defaine;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Serial.Qelt.ExtraLibrary;

/// <summary>The bestiary of this title.</summary>
public sealed partial class Library : Template.ExtraLibrary.Library, IQeltProvider
{
    public override IReadOnlyList<int> HideConditionList { get; } =
    [
        .. new[]
        {
            ConditionType.Blink,
            ConditionType.Heist,
            ConditionType.Regeneration,
            ConditionType.Proteus,
            ConditionType.Rivodido,
            ConditionType.Shell,
            ConditionType.Reflex,
        }.Select(c => (int)c),
    ];

    /// <summary>
    /// Steal gives 2, and any other type gives 1.
    /// </summary>
    public override int SerialDropVolumeCallback(DropType type) => type == DropType.Steal ? 2 : 1;
}
