namespace Vorn.Data;

/// <summary>A place to which the party can be taken, and its cell on the map of the world.</summary>
public sealed record RideStationContentData(int Id, string NameMessageID, string DescriptionMessageId, int Value, int CellX, int CellY);
