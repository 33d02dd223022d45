namespace Engine;

/// <summary>Alpha and hits for a whole branch, as two switches.</summary>
public sealed partial class Group : Component
{
    public float Alpha { get; set; } = 1;
    public bool TakesHits { get; set; } = true;
}
