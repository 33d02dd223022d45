using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>What was begun with somebody or something on the map.</summary>
public interface IEventAction
{
    bool CompareAction(string actionName);
    bool CompareAction(string[] actionNames);
}

/// <summary>Starts everything on the field that is not plain walking. It leads back to walking by itself.</summary>
public partial interface IEventAccessor
{
    void SetMapAccessor(IMapAccessor accessor);
    void SetEntityAccessor(IEntityAccessor accessor);
    void SetPlayerAccessor(IPlayerAccessor accessor);

    /// <summary>The player acts on somebody or something. Null when nothing comes of it.</summary>
    IEventAction? RequestEntityAction(FieldEntity? entity);

    /// <summary>Something on the map was set off by whoever touched it.</summary>
    void ReuqestAction(FieldEntity entity, string? actionName, Node? hitObject);

    /// <summary>Something is going on; keys do nothing meanwhile.</summary>
    bool IsRunningAction { get; }

    /// <summary>One message, for somebody at this place. A member of the party, by status, may stand in for the player meanwhile.</summary>
    void EventTalk(string messageId, System.Numerics.Vector3 worldPos, int changeCharacterStatusId);

    /// <summary>The same as a part of something longer. The window can stay open for the next message.</summary>
    IEnumerator<Tick> EventTalkTask(string messageId, System.Numerics.Vector3 worldPos, bool isClose);
    void EventOpenTrigger(int linkObject, FieldOpenTriggerEntity openTriggerEntity, int soundId);

    /// <summary>From within a script the control stays with the script.</summary>
    void EventOpenTresureBox(FieldTresureBox tresureBoxEntity, bool after, bool message);
    void EventShowShop(int groupId, string startMessageId, string closeMessageId, System.Numerics.Vector3 worldPos, State nextState);
    void ShowShopInScript(int groupId);
    void EventShowChangeName(string startMessageId, string closeMessageId, System.Numerics.Vector3 worldPos);

    /// <summary>Begins a fight. The ground and the effect that leads into it are those of the map when they are 0.</summary>
    void EventEncount(MonsterParty party, bool targetVisibility, int battleBgAssetId, int effectId, int colosseumBetItemId);

    /// <summary>The effect comes out of a cell.</summary>
    void EventEncountBoss(MonsterParty party, System.Numerics.Vector2 cellPos, int battleBgAssetId);

    void EventGotoMap(LoadData newCache, bool skipFade, bool skipBgm);

    /// <summary>The map that was asked for last; null before the first change.</summary>
    LoadData? GetLoadMapData();

    /// <summary>The next map comes without a black screen.</summary>
    bool SkipFade { get; }
    void ResetSkipFade();

    EventActionScript CreateActionScript();

    /// <summary>Without a name the script that was booked is run. False when there is none, or another one runs.</summary>
    bool EventRunScript(string? scriptName, ICallbacks callbacks);

    /// <summary>The script of a countdown waits until it can run.</summary>
    bool WaitPlayableEvent { get; }

    /// <summary>The player has made a step; told at the end whether nothing has come of it.</summary>
    void EventUpdateFootMonitor(FootMonitoring footMonitor, FieldEntity entity, Action<bool> monitoringFinished);
}
