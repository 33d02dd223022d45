namespace Vorn.Map;

/// <summary>Actions that code knows by their numbers.</summary>
public static class EventActionDefine
{
    public const int NoneActionId = 0, EncountActionId = 9;
    /// <summary>Nobody talks to things with these.</summary>
    public static readonly int[] InvalidTalkIdTable = [NoneActionId, EncountActionId];
}
