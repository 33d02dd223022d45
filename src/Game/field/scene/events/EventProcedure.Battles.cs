/*
 * Leads from the map into a fight. EventEncount and EventEncountBoss choose the effect and pack
 * the battle arguments; Fight takes a picture of the map, sets up the animation and requests
 * EncountTask, which runs over several frames. That task loads what the battle needs, hands it to
 * EncountEffectManager, lets the animation show and changes to the Battle state, then waits for
 * the animation to end. Loading has to be complete before the hand-over.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.InGame.Effects;
using Vorn.Management;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Into a fight: the map becomes a picture that gives way, while the battle is made behind it.
partial class EventProcedure
{
    public void EventEncount(MonsterParty party, bool targetVisibility, int battleBgAssetId, int effectId, int colosseumBetItemId)
    {
        // An effect of 0 is replaced by that of the map. An id without data falls back to the
        // first effect in the list, and an empty list leaves null, which Fight accepts.
        if (effectId == 0)
            effectId = mapHandle?.GetEncountEffectIdFromCurrentMap() ?? 0;
        // Where nobody lies in wait a scene may still bring a fight.
        Fight(
            party,
            MasterManager.GetData<EncountEffect>(effectId) ?? MasterManager.GetList<EncountEffect>().FirstOrDefault(),
            targetVisibility,
            Scene.Battle.CreateBattleArugments(party.Id, battleBgAssetId, false, colosseumBetItemId)
        );
    }

    public void EventEncountBoss(MonsterParty party, Vector2 cellPos, int battleBgAssetId)
    {
        var effect = MasterManager.GetList<EncountEffect>().FirstOrDefault(e => EncountEffectManager.CompareAssetNameBossEc(e.AssetName));
        Fight(party, effect, false, Scene.Battle.CreateBattleArugments(party.Id, battleBgAssetId, true, 0), animation =>
        {
            // The centre belongs to an animation that does not exist yet at this point, so it is
            // set in a callback that Fight passes on to SetAnimation.
            if (mapHandle is { } map && animation is BossEcAnimation boss)
                boss.SetCenterPosition(OnScreen(map.ConvertWorldToVisualPosition(map.ConvertCellPositionToWorldPosition(new(cellPos, 0)))));
        });
    }

    /// <summary>From the middle, -0.5 to 0.5.</summary>
    static Vector2 OnScreen(Vector3 place)
    {
        // In a window of 1280 by 720 the point (320, 540) gives 0.25 - 0.5 = -0.25 and 0.75 - 0.5
        // = 0.25.
        var (point, (width, height)) = (CommonCamera.Instance!.CameraEvent.ToScreen(place), Window.Size);
        return new(point.X / width - .5f, point.Y / height - .5f);
    }

    /// <param name="effect">Without one the fight begins at once.</param>
    void Fight(
        MonsterParty party,
        EncountEffect? effect,
        bool targetVisibility,
        Arguments arguments,
        Action<EncountAnimation>? created = null
    )
    {
        if (sceneHandle is not { } scene || mapHandle is null || entityAccessor is null || EncountEffectManager.Instance is not { } ways)
            return;
        // Taken before the scene changes to Event below, so the picture is made while the former
        // state still holds.
        var picture = mapHandle.CreateScreenShot(
            EncountEffectManager.GetScreenShotScale(effect),
            targetVisibility,
            (float cameraHeight, float aspect, ref float width, ref float height, ref float size) =>
                EncountEffectManager.ScreenShotOverrideChangeSize(effect, cameraHeight, aspect, ref width, ref height, ref size)
        );
        picture?.Filter = PostProcessLite.CurrentFilterMode;
        scene.ChangeState(State.Event);
        bool isShown = ways.SetAnimation(
            entityAccessor,
            picture,
            effect?.Id ?? 0,
            targetVisibility,
            useMapBgm: party.BattleBgmAssetId == 0,
            created
        );
        ways.SetSettingData(entityAccessor);
        scene.RequestTask(TaskManager.CreateTask(EncountTask(arguments, effect?.SeAssetId ?? 0, isShown)));
        mapHandle?.EncountShuffle();
    }

    IEnumerator<Tick> EncountTask(Arguments arguments, int encountSeId, bool isShown)
    {
        bool isBoss = arguments.GetInt(Scene.Battle.kArgsIsBossEncount) == Scene.Battle.kArgsBossEncountTrue; // the next scene empties them
        if (isBoss)
            PostProcessLite.DisableOverlayAlphaCorrection();
        // The map stands still until all is there; from then on nothing may falter. What was loaded ahead is there at once, but the party may have changed since.
        var instances = new Battle.InstantiateManager(
            arguments.GetInt(Scene.Battle.kArgsMonsterPartyId),
            arguments.GetInt(Scene.Battle.kArgsBattleBackGroundAssetId)
        );
        instances.Init();
        while (!instances.UpdateLoad())
            yield return Tick.Next;
        EncountEffectManager.Instance!.HandOver(instances);
        PlaySound(encountSeId);
        // Show is asked once a frame until it gives true; when SetAnimation gave false it is not
        // asked at all.
        while (isShown && !EncountEffectManager.Instance!.Show())
            yield return Tick.Next;
        // Destroy may have cleared sceneHandle while this task was waiting.
        sceneHandle?.ChangeState(State.Battle, arguments);
        // The task goes on after the change to Battle. For a boss the overlay correction was
        // switched off above, and it comes back when the animation has ended.
        while (!EncountEffectManager.Instance!.IsFinishedAnimation())
            yield return Tick.Next;
        if (isBoss)
            PostProcessLite.EnableOverlayAlphaCorrection();
    }
}
