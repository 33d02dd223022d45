namespace Serial;

/// <summary>Rules that one title of the series puts in place of the shared ones.</summary>
public interface IProvider
{
    /// <summary>The number of the title that they belong to.</summary>
    int GetSerialType();
}

/// <summary>Tells which title this is.</summary>
public interface ISerialType
{
    int GetSerialType();
}
