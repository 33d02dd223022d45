namespace Vorn.Map;

/// <summary>What can happen on the field, by the names of its master table.</summary>
public static class EventActionDefine
{
    public const int NoneActionId = 0,
        EncountActionId = 9;
    public const string LayerChange = "LayerChange",
        RunScript = "RunScript",
        GoToMap = "GoToMap",
        Talk = "Talk",
        OpenTrigger = "OpenTrigger",
        OpenTresureBox = "OpenTresureBox",
        OnSavePoint = "OnSavePoint",
        Shop = "Shop",
        ChangeName = "ChangeName",
        Encount = "Encount",
        TransportationAction = "Transportation";

    /// <summary>The player turns to the other one, who may turn, too.</summary>
    public static readonly string[] ActionRelationTalk = [RunScript, Talk, OpenTresureBox, Shop];

    /// <summary>Nobody talks to things with these.</summary>
    public static readonly int[] InvalidTalkIdTable = [NoneActionId, EncountActionId];
}
