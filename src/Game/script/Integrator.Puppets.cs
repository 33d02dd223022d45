/*
 * Lets separate figures act out a scene in place of the player, the party and the companion.
 * BeginScene lines them up with the player, PuppetCoreEntry books a stretch of the script on a
 * sleeping core, FigureFor picks who plays it, and ExecutePuppetCores starts the booked cores,
 * which RunFrame then steps. Finish and Purge call EndScene, which puts the player where the
 * leader's figure stood. The fields leaderId, isAboard and assigned carry the casting between
 * these calls. ChangeScript calls neither BeginScene nor EndScene, so the figures stay through a
 * chained script.
 */
using Engine;
using Misc;
using Vorn.Entity.Field;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Map;
using PuppetClones = Vorn.Map.FieldController.PuppetClones;

namespace Vorn.Interpreter;

/// In scenes figures of their own play the party. At the end the player stands where the leader's figure stood.
partial class Integrator
{
    const int kPuppetCores = 32;
    const int kFirst = (int)PuppetClones.kPartyPuppetClone1,
        kLast = (int)PuppetClones.kPartyPuppetClone5,
        kLeaderLook = (int)PuppetClones.kPlayerPuppetClone;

    /// <summary>
    /// A core's index is its track number. The constructor lists these cores behind the main core,
    /// so Load resets them too and RunFrame clocks them after it in the same frame.
    /// </summary>
    readonly PuppetCore[] puppetCores = [.. Enumerable.Range(0, kPuppetCores).Select(id => new PuppetCore(id))];
    /// <summary>
    /// Ids count down from kFirst to kLast: the member at place 2 has the figure kFirst - 2 and
    /// slot 2 in assigned. The leader's look comes last and has no slot.
    /// </summary>
    static readonly int[] partyFigures = [.. Enumerable.Range(0, kFirst - kLast + 1).Select(i => kFirst - i), kLeaderLook];
    readonly bool[] assigned = new bool[kFirst - kLast + 1];
    int leaderId = kFirst;
    bool isPartyReplaced;

    /// <summary>The party is still seen in what it travels by: no figure of its own has a part yet.</summary>
    bool isAboard;

    public int GetEntityIdOfFirstMember() => systemFlag.KeepBadStatusVisual != 0 ? kLeaderLook : leaderId;

    static bool IsCharacteristic => MiscAssetDescAccessor.Desc is { characteristics: true };
    bool PlayerPuppetIsToBeKept => !IsCharacteristic || systemFlag.KeepPlayerPuppet != 0;

    public bool KeepsBadStatusVisual => systemFlag.KeepBadStatusVisual != 0;

    /// <summary>
    /// The view begins and ends where the player is. The party's figures wait, unseen, in his place, and the companion's in that of the
    /// companion.
    /// </summary>
    void BeginScene()
    {
        var player = entityAccessor?.GetPlayerEntity();
        LookAtPlayer(player);
        if (!isFieldScript || systemFlag.SkipInitialize != 0 || player is null)
            return;
        // EndScene acts only when this is set, so a scene that returned above has nothing undone.
        isPartyReplaced = true;
        leaderId = kFirst - entityAccessor!.GetPartyLeaderPlace();
        Array.Clear(assigned);
        if (entityAccessor.GetCompanionEntity() is { } companion && CompanionFigure is { } follower)
        {
            entityAccessor.ReflectCompanionPuppetEntityAsset(KeepsBadStatusVisual);
            Replace(follower, companion);
            companion.Hide(0);
            if (IsOnFoot)
                follower.Show(0);
        }
        foreach (int id in partyFigures)
        {
            if (entityAccessor.GetFieldEntity(id) is not { } figure)
                continue;
            if (figure is FieldCharaEntity { IsRiging: true } rider && player is not FieldCharaEntity { IsRiging: true })
                Dismount(rider);
            Replace(figure, player);
            figure.Hide(0);
        }
        isAboard = !IsOnFoot;
        // In these cases the player stays in sight for now, and GiveWay hides him once a part
        // calls for the leader. Otherwise the leader's figure takes over at once.
        if (!PlayerPuppetIsToBeKept || isAboard || !IsCharacteristic && systemFlag.RidingVehicle != 0)
            return;
        entityAccessor.GetFieldEntity(GetEntityIdOfFirstMember())?.Show(0);
        player.Hide(0);
    }

    /// <summary>However the scene ended, the player is back and walls are walls.</summary>
    void EndScene()
    {
        // Purge can come when no scene is on, and this check makes such a call do nothing.
        if (!isPartyReplaced)
            return;
        isPartyReplaced = false;
        SetFieldCollision(true);
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            if (entity is not FieldNonPlayer { IsActing: true } actor)
                continue;
            actor.IsActing = false;
            if (actor.GetAnimIntermediateOffset() != default)
                StandOnCell(actor);
        }
        if (entityAccessor?.GetPlayerEntity() is not { } player)
            return;
        leaderId = kFirst - entityAccessor.GetPartyLeaderPlace();
        // Still aboard means that GiveWay never ran: no figure played the leader, and the player
        // keeps his own place.
        if (!isAboard)
            TakeBack(player, entityAccessor.GetFieldEntity(GetEntityIdOfFirstMember()));
        if (entityAccessor.GetCompanionEntity() is { } companion)
        {
            TakeBack(companion, CompanionFigure);
            if (IsOnFoot)
                companion.Show(0);
            CompanionFigure?.Hide(0);
        }
        foreach (int id in partyFigures)
            entityAccessor.GetFieldEntity(id)?.Hide(0);
        player.Show(0);
        LookAtPlayer(player);
    }

    /// <summary>Another member walks in front: in a scene its figure comes in place of the former leader's.</summary>
    public void ChangeLeader()
    {
        if (!isPartyReplaced || entityAccessor is not { } people)
            return;
        int next = kFirst - people.GetPartyLeaderPlace();
        if (next == leaderId)
            return;
        // GetEntityIdOfFirstMember reads leaderId, so the former figure has to be fetched before
        // the field changes.
        var before = people.GetFieldEntity(GetEntityIdOfFirstMember());
        leaderId = next;
        if (before is null || people.GetFieldEntity(GetEntityIdOfFirstMember()) is not { } leader)
            return;
        Replace(leader, before);
        if (before.Node.Active)
            leader.Show(0);
        before.Hide(0);
    }

    FieldEntity? CompanionFigure => entityAccessor!.GetFieldEntity((int)PuppetClones.kCompanionClonePuppet);
    bool IsOnFoot => entityAccessor!.GetCurrentTransportation() is null or { type: (int)MapConstants.TransportationType.Player };

    void LookAtPlayer(FieldEntity? player)
    {
        if (player != null && entityAccessor!.GetFieldEntity(0) is { } view)
            (view.Node.Layer, view.Node.Place) = (player.Node.Layer, player.Node.Place);
    }

    static void Dismount(FieldCharaEntity rider)
    {
        rider.ReturnRidingCharaAsset();
        rider.RideOut();
    }

    /// <summary>A figure of the party plays in place of the player.</summary>
    void GiveWay(FieldEntity player)
    {
        // Aboard, the leader's figure has stayed hidden since BeginScene, so it is brought to the
        // player and shown here. On foot this step is left out and only the player is hidden.
        if (isAboard && entityAccessor!.GetFieldEntity(GetEntityIdOfFirstMember()) is { } leader)
        {
            Replace(leader, player);
            leader.Show(0);
        }
        isAboard = false;
        player.Hide(0);
    }

    void TakeBack(FieldEntity entity, FieldEntity? figure)
    {
        if (figure is null)
            return;
        // The figure's own movement is cleared before its place is copied. StandOnCell comes last,
        // as the copied place may lie between two cells.
        figure.ClearAutoMove(true);
        Replace(entity, figure);
        StandOnCell(entity);
    }

    /// <summary>A scene may break off in the middle of a step or a jump.</summary>
    void StandOnCell(FieldEntity entity)
    {
        (entity as FieldSpriteEntity)?.SetAnimIntermediateOffset(default);
        // Going to cell coordinates and back snaps the place to the grid. The height comes from
        // the layer, not from the old place: two layers above BottomLayer gives Z = 2.
        entity.Node.WorldPlace = mapAccessor!.ConvertCellPositionToWorldPosition(
            mapAccessor.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace) with
            {
                Z = entity.Node.Layer - Layer.BottomLayer,
            }
        );
    }

    /// <summary>Place, floor, facing and pose.</summary>
    void Replace(FieldEntity figure, FieldEntity from)
    {
        figure.OverwriteEntityPosition(from);
        figure.LookAt(from.GetNormalizedDirectionVector(), true);
        // With an empty key the figure keeps the animation it has.
        if (from.GetCurrentAnimKey() is { Length: > 0 } pose)
            figure.CueAnimation(pose, -1);
        TakeFloor(figure, from);
    }

    void TakeFloor(FieldEntity figure, FieldEntity from)
    {
        // X and Y stay as they are. That lets FigureFor put a guest on the player's floor without
        // moving it to him.
        figure.Node.Place = figure.Node.Place with { Z = from.Node.Place.Z };
        figure.Node.Layer = from.Node.Layer;
        entityAccessor!.ApplyMainViewCustomPropertiesToEntity(figure);
        entityAccessor.AttachTransparentTexture(figure);
        entityAccessor.SwitchTransparentBody(figure);
    }

    /// <summary>Meanwhile figures walk through everything. Only a world map's own script leaves that alone.</summary>
    internal void SetFieldCollision(bool enabled)
    {
        bool isWorldMap = mapAccessor?.CheckCurrentWorldMap() == true;
        if (isWorldMap && isMapScript)
            return;
        // On a world map, switching off leaves the map's own colliders on and reaches only
        // entities and interactive targets. Switching on covers all three.
        if (enabled || !isWorldMap)
            mapAccessor?.SetMapColliderEnabled(enabled);
        entityAccessor?.SetEntityCollisionEnabled(enabled);
        entityAccessor?.SetInteractiveTargetObservationEnabled(enabled);
    }

    /// <summary>Gives a figure its part: from this address to the next "Exit".</summary>
    public void PuppetCoreEntry(int trackID, int entityID, int entry)
    {
        if (trackID is < 0 or >= kPuppetCores || puppetCores[trackID] is not { StatusRegister: Core.Status.kSleep } core)
            throw new ErrorFactorBase($"Core is not available ({trackID})");
        // FindIndex throws for a start beyond the array's length, hence the cap. With 10
        // instructions, entry 12 searches from 10, finds nothing and ends in the error below. An
        // entry that is itself an "Exit" is its own end.
        int last = entry < 0 ? -1 : Array.FindIndex(processing, Math.Min(entry, processing.Length), m => Internal.IsExit(m.mnemonic));
        if (last < 0)
            throw new ErrorFactorBase("No Termination Exist");
        // With entry 10 and the next "Exit" at 14, instruction 11 is tested; the cap at last keeps
        // the test within the part. On a match only the player is hidden: no core is booked and no
        // figure cast.
        if (entityID == kFirst && !PlayerPuppetIsToBeKept && processing[Math.Min(entry + 1, last)].mnemonic == "Hide")
        {
            entityAccessor?.GetPlayerEntity()?.Hide(0); // nobody else stands there yet
            return;
        }
        // FigureFor is evaluated before Entry is called, so when it throws, the core has not been
        // given the part.
        core.Entry(processing, entry, last, trackID, FigureFor(entityID));
    }

    /// <summary>
    /// Turns the id a script names into the figure that plays it, and reserves a slot for party
    /// members so that none is cast twice in one round. Without a player the id is returned
    /// unchanged.
    /// </summary>
    int FigureFor(int id)
    {
        var player = entityAccessor?.GetPlayerEntity();
        if (player is null)
            return id;
        if (id == kLeaderLook)
        {
            id = entityAccessor!.GetPartyLeaderAssetIdWithCondition(id);
            if (id == leaderId)
                id = kFirst; // he looks as ever
            else if (entityAccessor.GetFieldEntity(kLeaderLook) is { } look)
            {
                Replace(look, player);
                entityAccessor.GetFieldEntity(leaderId)?.Hide(0);
            }
        }
        if (id is < 0 and >= (int)PuppetClones.kEndOfResidentPuppetClone)
        {
            int place = entityAccessor!.GetResidentPartyEntityId(-id);
            // A resident who is not in the party needs no slot and only takes the player's floor.
            if (place < 0)
            {
                if (entityAccessor.GetFieldEntity(id) is { } guest)
                    TakeFloor(guest, player);
                return id;
            }
            if (assigned[place])
                throw new ErrorFactorBase($"Party Puppet {id} is already assigned");
            assigned[place] = true;
            if (kFirst - place == leaderId)
                GiveWay(player);
            return id;
        }
        if (id == kFirst)
        {
            GiveWay(player);
            return GetEntityIdOfFirstMember();
        }
        if (id is >= kFirst or < kLast)
            return id;
        // A taken slot gives way to the lowest free one; IndexOf returns -1 when none is left.
        int slot = kFirst - id;
        if (assigned[slot])
            slot = Array.IndexOf(assigned, false);
        if (slot < 0)
            throw new ErrorFactorBase($"Party Puppet Assignment is full {id}");
        assigned[slot] = true;
        // kFirst and the leader's own id trade places. With the leader at place 2, asking for
        // kFirst normally gives kFirst - 2, and asking for kFirst - 2 gives kFirst, so the two
        // parts don't share a figure.
        return kFirst - slot == leaderId ? kFirst : kFirst - slot;
    }

    /// <summary>All that have a part begin. False: nobody has one.</summary>
    public bool ExecutePuppetCores()
    {
        // The slots count for one round of bookings only, so the next round can cast the same
        // members again.
        Array.Clear(assigned);
        bool any = false;
        foreach (var core in puppetCores)
        {
            if (core.StatusRegister != Core.Status.kAwake)
                continue;
            core.Ready();
            any = true;
        }
        if (any)
            EntityManager.Instance.RefreshCurrentUpdateTargetEntities();
        return any;
    }

    public bool IsPuppetCoreAlive()
    {
        foreach (var core in puppetCores)
            if (core.IsReady)
                return true;
        return false;
    }
}
