using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
namespace Vorn.Map;

/// <summary>What was begun with somebody or something on the map.</summary>
public interface IEventAction
{
    bool CompareAction(string actionName);
    bool CompareAction(string[] actionNames);
}

/// <summary>Starts everything on the field that is not plain walking.</summary>
public partial interface IEventAccessor
{
    void SetMapAccessor(IMapAccessor accessor);
    void SetEntityAccessor(IEntityAccessor accessor);
    void SetPlayerAccessor(IPlayerAccessor accessor);

    /// <summary>The player acts on somebody or something. Null when nothing comes of it.</summary>
    IEventAction? RequestEntityAction(FieldEntity? entity);
    void ReuqestAction(FieldEntity entity, string? actionName, Node? hitObject);
    /// <summary>Something is going on; keys do nothing meanwhile.</summary>
    bool IsRunningAction { get; }

    void EventGotoMap(LoadData newCache, bool skipFade, bool skipBgm);
    /// <summary>The map that was asked for last; null before the first change.</summary>
    LoadData? GetLoadMapData();
    /// <summary>The next map comes without a black screen.</summary>
    bool SkipFade { get; }
    void ResetSkipFade();

    EventActionScript CreateActionScript();
    /// <summary>Without a name the script that was booked is run. False when there is none, or another one runs.</summary>
    bool EventRunScript(string? scriptName, ICallbacks callbacks);

    /// <summary>The player has made a step; told at the end whether nothing has come of it.</summary>
    void EventUpdateFootMonitor(FootMonitoring footMonitor, FieldEntity entity, Action<bool> monitoringFinished);
}
