/*
 * Carries out one small event named by a word: EventKeyDic turns the word into a tag, and
 * StartEvent begins a talk or moves the figure to another layer. Word, figure and end delegate are
 * kept in fields, so they have to be set before StartEvent is called.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Map;

namespace Vorn.Event;

public enum EventTag
{
    ToBottom,
    ToGround,
    Event,
}

public static class EventConstants
{
    /// <summary>
    /// A new deed needs its tag, its word here and a case in StartEvent.
    /// </summary>
    public static readonly OrderedMap<string, EventTag> EventKeyDic = new()
    {
        ["ToBottom"] = EventTag.ToBottom,
        ["ToGround"] = EventTag.ToGround,
        ["Event"] = EventTag.Event,
    };
}

public delegate void EventEndDelegate();

/// <summary>A deed that is told by a word alone: something is said, or a figure changes its floor. For trying out whom a floor hides.</summary>
public sealed partial class EventScript
{
    const string line = "MSG_SHP_MES_17";

    string script_ = "";
    EventEndDelegate? eventEndDelegate_;

    partial Node? sceneObject_ { get; set; }

    public void SetScript(string script) => script_ = script;

    public void SetSceneObject(Node? sceneObject) => sceneObject_ = sceneObject;

    public void SetEventEndDelegate(EventEndDelegate? eventEndDelegate) => eventEndDelegate_ = eventEndDelegate;

    public void StartEvent()
    {
        Log.Info("event script start");
        // Without a figure nothing is done, and the end delegate is not called either.
        if (sceneObject_ is not { } figure)
            return;
        switch (EventConstants.EventKeyDic[script_])
        {
            case EventTag.Event:
                Integrator.Instance?.eventAccessor?.EventTalk(line, figure.WorldPlace, PropertyTalk.DefaultChangeCharacterStatusId);
                break;
            case EventTag.ToGround:
                Move(figure, Layer.GroundLayer);
                break;
            case EventTag.ToBottom:
                Move(figure, Layer.BottomLayer);
                break;
        }
        eventEndDelegate_?.Invoke();
    }

    /// <summary>
    /// Layer and Z change together, as the Z is derived from the layer; the rest of the place
    /// stays.
    /// </summary>
    static void Move(Node figure, Layer layer) =>
        (figure.Place, figure.Layer) = (figure.Place with { Z = MapUtility.GetOnLayerZOrderByLayer(layer) }, layer);
}
