using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>The special chests, and the flags of what was told of the past.</summary>
public sealed class AchievementData : Template.Management.AchievementData, IQeltProvider
{
    static readonly int[] tresureBoxIds = [.. Enumerable.Range(261, 12)],
        scenarioFlags = [.. Enumerable.Range(220, 8)];

    public override IEnumerable<int> GetTresureBoxIds() => tresureBoxIds;

    public override IEnumerable<int> GetScenarioFlags() => scenarioFlags;
}

/// <summary>Bodies and forms of one enemy.</summary>
public sealed class EnemyInfomationData : Template.Management.EnemyInfomationData, IQeltProvider
{
    public override int GetGroupingId(int id) =>
        id switch
        {
            Rows.Monster.last_boss_left or Rows.Monster.last_boss or Rows.Monster.last_boss_right or Rows.Monster.last_boss_back =>
                Rows.Monster.last_boss_group,
            _ => id,
        };

    /// <summary>The last one falls once.</summary>
    public override bool IsCountView(int id) => GetGroupingId(id) != Rows.Monster.last_boss_group;
}

/// <summary>What people say about the controls depends on the screens in use.</summary>
public sealed class InputTypeMessageData : Template.Management.InputTypeMessageData, IQeltProvider
{
    static readonly Dictionary<string, string> keyMessageIds = [],
        messageids =
            new()
            {
                ["E0353_00_032_a_03"] = "E0354_00_032_a_01",
                ["N104_C00_032_05_01"] = "N104_C00_032_05_02",
                ["N102_C00_046_02_01"] = "N102_C00_046_02_02",
                ["E0071_00_296_a_06"] = "E0071_00_296_a_16",
                ["E0146_02_296_a_07"] = "E0146_02_296_a_17",
            };

    public override string GetMessageId(string messageId) =>
        (SystemConfig.Instance.IsTouchGamepadEnabled ? keyMessageIds : messageids).GetValueOrDefault(messageId, messageId);
}

/// <summary>Where ships of the air can be called to: cells of the land on which they may come down.</summary>
public sealed class RideStationData : Template.Management.RideStationData, IQeltProvider
{
    static readonly RideStationContentData[] rideStationContentDataTable =
    [
        new(155, "AREA_SALTMOUTH", "", 0, 134, 174),
        new(156, "AREA_WRENSTOW", "", 0, 64, 135),
        new(157, "AREA_TWELVE_ELMS", "", 0, 132, 123),
        new(158, "AREA_LONG_BRIDGE", "", 0, 170, 171),
        new(159, "AREA_MOUNT_PROBABLY", "", 0, 126, 101),
        new(160, "AREA_BELLHITHE", "", 0, 191, 173),
        new(161, "AREA_DRAWING_ROOM", "", 0, 217, 130),
    ];

    public override IEnumerable<RideStationContentData> GetRideStationContents() => rideStationContentDataTable;
}

/// <summary>Some saved games have lost a thing that the story needs.</summary>
public sealed class SaveDataCorrectData : Template.Management.SaveDataCorrectData, IQeltProvider
{
    /// <summary>The party has it from one flag of the story until the other one.</summary>
    static readonly (int From, int Until)[] ThornGetSectionByScenarioFlag = [(125, 126), (127, 133)];

    /// <summary>Older games kept under the first number that the party has been in Saltmouth; it belongs to finished games now.</summary>
    const int wasSaltmouth = 200,
        beenSaltmouth = Rows.Flags.been_saltmouth;

    public override void CorrectThornHaveStatus()
    {
        if (StoryFlag.IsSet(wasSaltmouth))
            StoryFlag.Set(beenSaltmouth, true);
        if (StoryFlag.IsSet(Rows.Flags.corvin_joined)) // older games could pass the post office, and met the pelican chapters later
        {
            StoryFlag.Set(Rows.Flags.stamped, true);
            StoryFlag.Set(Rows.Flags.parcel_came, true);
        }
        var items = new OwnedItemClient();
        if (
            !items.HasImportantItem(Rows.Content.blank_chart)
            && UserDataManager.Instance.ImportantOwendItems.GetValueOrDefault(Rows.Content.blank_chart) is null
            && Array.Exists(ThornGetSectionByScenarioFlag, s => StoryFlag.IsSet(s.From) && !StoryFlag.IsSet(s.Until))
        )
            items.AddOwnedItem(Rows.Content.blank_chart, 1);
    }
}
