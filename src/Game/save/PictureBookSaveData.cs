/*
 * Carries the bestiary's lists as JSON texts inside its own JSON; PictureBookSaveManager packs and
 * unpacks them.
 */
using Engine;

namespace Vorn.Systems.Save;

/// <summary>The bestiary as it is stored.</summary>
[JsonRecord]
public sealed partial class PictureBookSaveData
{
    public JsonText ScenarioFlags { get; set; } = "";
    public JsonText MonsterDefeats { get; set; } = "";
    public int TotalSubjugationCount { get; set; }
    public JsonText HeardMusic { get; set; } = "";
}
