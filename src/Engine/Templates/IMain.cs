namespace Engine;

/// <summary>A component whose most used member can be written behind its name: Picture:menu/frame.</summary>
public interface IMain
{
    string Main { get; }
}

/// <summary>A component that may stand on one node several times.</summary>
public interface IRepeatable;
