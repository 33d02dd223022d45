/*
 * Keeps for the save which vehicle it is, on which map it stands and a time stamp, beside the
 * position from its base. Enable passes through to the story flag named by the vehicle's master
 * row, so Id has to be set before it is used.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Data.User;

/// <summary>Where a vehicle waits. Whether the party has it is a flag of the story.</summary>
[JsonRecord]
public sealed partial class OwnedTransportationData : SaveEntityData
{
    public int Id { get; set; }
    public int MapId { get; set; } = -1;

    [JsonKey("enable")]
    bool savedEnable;
    public long TimeStampTicks { get; set; }

    public OwnedTransportationData() => Position = new(1000, 1000, -1000);

    public OwnedTransportationData(int id)
        : this() => Id = id;

    [JsonSkip]
    public bool Enable
    {
        get => StoryFlag.IsSet(Flag, DataStorage.Category.kTreasureFlag1);
        set => StoryFlag.Set(Flag, value, DataStorage.Category.kTreasureFlag1);
    }
    /// <summary>
    /// Without a master row the flag is 0.
    /// </summary>
    int Flag => MasterManager.GetData<Transportation>(Id)?.ReleaseFlag ?? 0;
}
