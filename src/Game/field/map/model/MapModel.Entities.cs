using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Those who stand on the map, in groups: some always, others only for a part of the story.
partial class MapModel
{
    public const string EntityDefaultKey = "default";

    sealed record Group(LiveList<FieldEntity> Entities, LiveList<FieldColliderEntity> Colliders, List<PropertyEntity> Properties);

    readonly OrderedMap<string, Group> groups = [];
    readonly List<PropertyEntity> currentEntityPropertyList = [];

    /// <summary>Those that the story has brought, in their order.</summary>
    public List<string> ShownGroups { get; } = [];

    /// <summary>
    /// Not when all figures of a group whose time ends are hidden: they were beaten. A group without an end may only be away for a scene,
    /// like whoever stays with the lamp.
    /// </summary>
    public bool IsAnybodyLeft(string group)
    {
        var figures = (GetEntitiesEvent(group) ?? new()).Living().OfType<FieldSpriteEntity>().ToList();
        return figures.Count == 0 || figures.Exists(static f => f.Node.Active) || !group.Contains("until_");
    }

    /// <summary>The groups in the order in which they were made.</summary>
    public IReadOnlyCollection<string> EntityKeyList => groups.Keys;

    /// <summary>A group with its things, and with what the map says that is no thing: marks, places, areas.</summary>
    internal void SetEntities(string group, LiveList<FieldEntity> entities, List<PropertyEntity> properties)
    {
        var colliders = new LiveList<FieldColliderEntity>();
        foreach (var entity in entities)
            if (entity is FieldColliderEntity wall)
                colliders.Add(wall);
        groups[group] = new(entities, colliders, properties);
    }

    public LiveList<FieldEntity>? GetEntitiesEvent(string group) => Find(group)?.Entities;

    public LiveList<FieldColliderEntity>? GetColliderEntitiesEvent(string group) => Find(group)?.Colliders;

    public LiveList<FieldEntity>? GetEntitysDefault() => GetEntitiesEvent(EntityDefaultKey);

    public LiveList<FieldColliderEntity>? GetColliderEntityDefault() => GetColliderEntitiesEvent(EntityDefaultKey);

    Group? Find(string name)
    {
        if (groups.TryGetValue(name, out var group))
            return group;
        Log.Error($"EntityGroup Not Found. >>> {name}");
        return null;
    }

    public void SetEntitiesEnable(string group, bool enable)
    {
        ShownGroups.Remove(group);
        if (enable)
            ShownGroups.Add(group);
        foreach (var entity in GetEntitiesEvent(group) ?? new())
            entity.Node.Active = enable;
    }

    public void SetAllEventEntitiesEnable(bool enable)
    {
        foreach (string group in groups.Keys)
            if (group != EntityDefaultKey)
                SetEntitiesEnable(group, enable);
    }

    /// <summary>From now on the marks, places and areas of this group count, too.</summary>
    public void SetupCurrentPropertyList(string? eventGroup)
    {
        currentEntityPropertyList.Clear();
        foreach (string? name in (ReadOnlySpan<string?>)[EntityDefaultKey, eventGroup])
            if (name != null && groups.TryGetValue(name, out var group))
                currentEntityPropertyList.AddRange(group.Properties);
    }

    /// <summary>Those of groups that are not there yet, too.</summary>
    public IEnumerable<T> GetAllEntityPropertyList<T>()
        where T : PropertyEntity => groups.Values.SelectMany(g => g.Properties).OfType<T>();

    public List<T> GetCurrentEntityPropertyList<T>()
        where T : PropertyEntity => [.. currentEntityPropertyList.OfType<T>()];
}
