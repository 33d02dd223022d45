using Vorn.Entity.Field;

namespace Vorn.Map;

public enum MonitorType
{
    Floor,
    Condition,
    Event,
    Encount,
}

/// <summary>Looks at each step of the player, and may do something about it.</summary>
public interface IFootMonitor
{
    /// <summary>For each map.</summary>
    void Initialize() { }
    MonitorType GetMonitorType();

    /// <summary>The player has come to this cell. True when that had a consequence.</summary>
    bool Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY);

    /// <summary>Shows what it did; false keeps others from showing theirs.</summary>
    bool ExcuteEffect(IFootMonitorFunction footAccessor, FieldEntity entity) => true;

    /// <summary>The map is left.</summary>
    void Clear() { }
}

/// <summary>What those who watch steps can do.</summary>
public interface IFootMonitorFunction
{
    void AddConditionToPartyCharacter(int characterId, int conditionId);

    /// <summary>Nobody dies of a step.</summary>
    void SubtractionHpToPartyCharacter(int characterId, int subtractValue);
    void PlayAudioSe(int seId);
    IEventAccessor? GetEventAccessor();
}
