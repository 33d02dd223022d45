using Vorn.Entity.Field;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Doors that open when the player walks against them.
partial class EventProcedure
{
    partial FieldOpenTriggerEntity? openingDoor { get; set; }
    partial FieldTileAnimRegionEntity? openingTiles { get; set; }

    /// <summary>The player stands still until it is open. Other parts of the same gate are out of the way at once.</summary>
    public void EventOpenTrigger(int linkObject, FieldOpenTriggerEntity openTriggerEntity, int soundId)
    {
        if (sceneHandle?.CurrentState() != State.Player)
            return;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldOpenTriggerEntity other
                && other != openTriggerEntity
                && other.Property is PropertyEvent property
                && property.LinkObjectId == linkObject
            )
                other.OnFinishedAnimation();
        openTriggerEntity.OnHit();
        if (soundId > 0)
            PlaySound(soundId);
        (openingDoor, openingTiles) = (openTriggerEntity, TilesOf(linkObject));
        if (openingTiles is null)
        {
            openTriggerEntity.OnFinishedAnimation();
            sceneHandle.RequestTask(TaskManager.CreateTask(GoIn()));
            return;
        }
        Change(State.Gimmick);
        sceneHandle.RequestTask(TaskManager.CreateTask(Open()));
    }

    IEnumerator<Tick> Open()
    {
        openingTiles?.PlayAnimation(isLoop: false); // or nobody would ever get in
        while (openingTiles is { IsPlaying: true })
            yield return Tick.Next;
        openingDoor?.OnFinishedAnimation();
        Change(State.Player);
        for (var steps = GoIn(); steps.MoveNext(); )
            yield return Tick.Next;
    }

    /// <summary>Whoever opens a door wants to go in, even if the key was pressed only shortly.</summary>
    IEnumerator<Tick> GoIn()
    {
        yield return Tick.Next; // the door is out of the way then
        if (sceneHandle?.CurrentState() != State.Player || entityAccessor?.GetPlayerEntity() is not { IsMoving: false } player)
            yield break;
        var way = player.GetNormalizedDirectionVector() * MapConstants.DotPerCell;
        player.MoveTo(player.Node.WorldPlace + new System.Numerics.Vector3(way, 0));
    }
}
