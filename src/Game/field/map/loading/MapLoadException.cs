namespace Vorn.Map;

/// <summary>A map that cannot be played. The message is for the player: it names the map and what is wrong with it.</summary>
public sealed class MapLoadException(string mapName, string problem, Exception? cause = null)
    : Exception($"The map \"{mapName}\" cannot be loaded: {problem}", cause);
