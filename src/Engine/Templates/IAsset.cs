namespace Engine;

/// <summary>A kind of file that templates can name as a member's value; copies share it.</summary>
public interface IAsset;
