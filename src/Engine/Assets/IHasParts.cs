namespace Engine;

/// <summary>An asset whose parts can be asked for like assets.</summary>
interface IHasParts
{
    /// <summary>A new one each time; null when there is none of this name.</summary>
    object? Part(string name);
}
