using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Map;
namespace Vorn.Data.User;

/// <summary>Where a vehicle waits. Whether the party has it is a flag of the story.</summary>
[JsonRecord]
public sealed partial class OwnedTransportationData : SaveEntityData
{
    public int Id { get; set; }
    public int MapId { get; set; } = -1;
    [JsonKey("enable")] bool savedEnable;
    public long TimeStampTicks { get; set; }

    public OwnedTransportationData() => Position = new(1000, 1000, -1000);
    public OwnedTransportationData(int id) : this() => Id = id;

    int Flag => MasterManager.GetData<Transportation>(Id)?.ReleaseFlag ?? 0;
    [JsonSkip] public bool Enable { get => GetFlag(Flag); set => SetFlag(Flag, value); }

    public OwnedTransportationData Clone() => (OwnedTransportationData)MemberwiseClone();

    /// <summary>Takes over where the same vehicle stands in another record.</summary>
    public bool SetData(OwnedTransportationData? data)
    {
        if (data?.Id != Id) return false;
        (Position, Direction, MapId, TimeStampTicks) = (data.Position, data.Direction, data.MapId, data.TimeStampTicks);
        return true;
    }

    /// <summary>Treasure flags are counted through their categories, 256 in each.</summary>
    public static bool GetFlag(int index) => DataStorage.Instance.Get(Category(index), index % DataStorage.kFlagSegment) != 0;
    public static void SetFlag(int index, bool enable) => DataStorage.Instance.Set(Category(index), index % DataStorage.kFlagSegment, enable ? 1 : 0);

    static DataStorage.Category Category(int index)
    {
        var category = DataStorage.Category.kTreasureFlag1 + index / DataStorage.kFlagSegment;
        return Enum.IsDefined(category) && index >= 0 ? category : throw new IndexOutOfRangeException($"Index Out Of Range. DataStorage [Treasure] : {index}");
    }
}
