/*
 * Keeps the entities that carry an encount model and starts the action of one when the player
 * stands still facing it. Setup replaces the set, AddEventGroup adds to it. ObserveEncount arms a
 * monster while it or the player moves; a later call with both at rest fires the first armed one a
 * cell ahead and disarms it.
 */
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Monsters that are seen on the map: whoever stands still and faces one has found it.</summary>
public sealed class EntityEncountObserver(IEventAccessor eventHandle)
{
    readonly LiveList<FieldEntity> monsters = new();

    public void Setup(IEnumerable<FieldEntity> entities)
    {
        monsters.Clear();
        AddEventGroup(entities);
    }

    public void AddEventGroup(IEnumerable<FieldEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (entity.EncountEntityModel is not { } model)
                continue;
            // Disarmed at first, so a monster that the player already faces does nothing until one
            // of the two has moved.
            model.SwitchObserveEnable(false);
            monsters.Add(entity);
        }
    }

    /// <summary>One that was met waits until somebody has walked.</summary>
    public void ObserveEncount(FieldPlayer player, bool observeEnable)
    {
        if (!observeEnable || monsters.Count == 0)
            return;
        var front =
            player.Node.WorldPlace + new System.Numerics.Vector3(player.GetNormalizedDirectionVector() * MapConstants.DotPerCell, 0);
        bool isMet = player.IsMovingDestPosition;
        foreach (var monster in monsters)
        {
            if (monster.EncountEntityModel is not { } model)
                continue;
            if (player.IsMovingDestPosition || monster.IsMovingDestPosition)
                model.SwitchObserveEnable(true);
            else if (!isMet && model.ObserveEnable && monster.Node.WorldPlace.IsNear(front))
            {
                // Ends the search for this call: two armed monsters in front start one action.
                isMet = true;
                eventHandle.RequestEntityAction(monster);
                model.SwitchObserveEnable(false);
            }
        }
    }
}
