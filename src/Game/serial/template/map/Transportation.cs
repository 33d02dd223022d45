using Vorn.Data.Master;
using Vorn.Map;

namespace Serial.Template.Map;

/// <summary>Where vehicles can go, and what counts while one drives them.</summary>
public partial class Transportation
{
    /// <summary>One entry a kind of ground; 1 where the vehicles of the group can drive, or land.</summary>
    public virtual int[] TransportationGroupValueTable(TransportationGroup master) => Grounds.Each(master.TypeAt);

    public virtual int[] LandingGroupValueTable(LandingGroup master) => Grounds.Each(master.TypeAt);

    /// <summary>Others are met from this vehicle; null between maps.</summary>
    public virtual void ChangeEncount(int transportationId, AttributeEncount? encountData) { }

    public virtual bool IsStepsCountEnable(int transportationId, int transportationType) =>
        transportationType == (int)MapConstants.TransportationType.Player;
}
