/*
 * Supplies the tables and the offset by which the base class handles rivers, woods and submarines
 * on this title's maps; the values are fixed, and the tables are built with each instance.
 */
using System.Numerics;
using Vorn.Data.Master;

namespace Serial.Qelt.Map;

/// <summary>Woods and rivers that hide, and the worlds above and below the sea.</summary>
public sealed partial class TransportationEvent : Template.Map.TransportationEvent, IQeltProvider
{
    public enum TransportationId
    {
        Submarine = 8,
        AirShip_Rise = 11,
        TransShipSubmarine = 13,
    }

    protected override int[] RiverFootAttribute { get; } = [10, 11, 12];
    protected override int[] ForestFootAttribute { get; } = [7, 9];
    /// <summary>
    /// 8 and 11 are Submarine and AirShip_Rise in the enum above; 18 and 19 have no name there.
    /// </summary>
    protected override int[] NonUpdateKeyHelpTransportationId { get; } = [8, 11, 18, 19];
    public override IReadOnlyList<SubmarineTransition> SubmarineTransitionList { get; } = [new(Rows.Map.shore, Rows.Map.seabed)];
    /// <summary>
    /// Keys are the enum's numbers, 8 and 13, so renumbering a member moves its entry too.
    /// </summary>
    public override IReadOnlyDictionary<int, SubmarineCharacterAssetId> SubmarineCharacterAssetIdList { get; } =
        new Dictionary<int, SubmarineCharacterAssetId>
        {
            [(int)TransportationId.Submarine] = new(23, 11),
            [(int)TransportationId.TransShipSubmarine] = new(27, 21),
        };

    public override Vector3 SubmarineOffset() => new(0, -50, 0);
}
