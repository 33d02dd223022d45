namespace Vorn.OutGame.Library;

/// <summary>An entry of the bestiary.</summary>
public sealed partial class MonsterData
{
    /// <summary>Its values are known.</summary>
    public bool statusDisplay { get; set; }
}
