/*
 * A state machine, updated by each Act, sends a figure across the player's view again and again.
 * Wait hides it and counts down; MovingDest puts it at one side, moves it to the other and adjusts
 * its sound on the way; None keeps it hidden in the bird view. Create decides whether a figure
 * gets this controller at all. Leaving MovingDest runs Silence, so a change of state is enough to
 * end a flight with its sound.
 */
using System.Numerics;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>Flies past the player now and then, from one side of the screen to the other, and is heard where it is seen.</summary>
public sealed partial class FieldNonPlayerCrossoverScreenController : FieldNonPlayerController
{
    enum State
    {
        None,
        Wait,
        MovingDest,
    }

    /// <summary>
    /// Half the width of a flight, the length of an added leg and the distance at which the sound
    /// has faded to nothing: a change here alters all three.
    /// </summary>
    const float HorizontalDistanceFromCenter = 288,
        VerticalDistanceFromCenter = 64,
        DelaySeconds = 30,
        FadeSeconds = .3f,
        kMagnification = 1 / 18f,
        kHeight = 9;

    readonly StateMachine<State> stateMachine = new();
    readonly int seId;
    float remainingSec;

    /// <summary>0 while it is not heard.</summary>
    int playingInstanceId;

    protected override bool IsIdling => false;

    FieldNonPlayerCrossoverScreenController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities, int seId)
        : base(person, map, entities)
    {
        this.seId = seId;
        person.EntityMoveMagnification = kMagnification;
        // Only the visual is raised; Node.Place, from which route and sound are reckoned, is left
        // alone.
        if (person.VisualParent is { } visual)
            visual.Place = visual.Place with { Y = kHeight };
        person.SetCollisionEnabled(false);
        stateMachine.Add(State.None, Vanish);
        stateMachine.Add(State.Wait, Vanish, () =>
        {
            if ((remainingSec -= Clock.Delta) < 0)
                stateMachine.Change(State.MovingDest);
        });
        stateMachine.Add(State.MovingDest, Appear, GoOn, Silence);
        stateMachine.Change(State.Wait);
    }

    /// <summary>Null for one whom the title's settings do not know.</summary>
    public static FieldNonPlayerCrossoverScreenController? Create(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
    {
        int id = person.Property?.EntityId ?? 0;
        var row = Array.Find(MiscAssetDescAccessor.Desc?.crossover_screen_airship_list ?? [], r =>
            MasterManager.GetData<ResidentMapobject>(r.resident_mapobject_id)?.EntityId == id
        );
        return row is null ? null : new(person, map, entities, row.se_id);
    }

    protected override void Act(FieldNonPlayer person, FieldPlayer player) => stateMachine.Update();

    public override void HitPlayer(FieldPlayer player, Vector3 frontPos) { }

    /// <summary>
    /// Either state enters through Vanish, which refills the 30 seconds. None has no countdown, so
    /// nothing flies until the view changes again.
    /// </summary>
    public override void OnChangeViewType(ViewType viewType) => stateMachine.Change(viewType == ViewType.Bird ? State.None : State.Wait);

    void Vanish()
    {
        remainingSec = DelaySeconds;
        nonPlayerEntity?.ClearAutoMove(true);
        nonPlayerEntity?.Hide(0);
    }

    void Appear()
    {
        if (nonPlayerEntity is not { } person || entityHandle.GetPlayerEntity() is not { } player)
            return;
        // Taken once, so the route does not bend after a player who walks on.
        var middle = player.Node.Place with { Z = person.Node.Place.Z };
        float side = Chance.Play.Int(0, 2) == 0 ? -HorizontalDistanceFromCenter : HorizontalDistanceFromCenter;
        person.Node.Place = At(side);
        person.Show(0);
        // Each call of At draws its own vertical offset, so start, middle and end may differ in Y.
        person.MoveTo([At(0), At(-side)], FieldSpriteSpeedID.Quadruple);
        // The id is set in a callback; as long as it is 0, PlaceSound does nothing, and GoOn tries
        // again with each update.
        AudioManager.Bind(audio => playingInstanceId = audio.PlaySe(seId));
        PlaceSound(person, player);
        Vector3 At(float x) => middle + new Vector3(x, (Chance.Play.Int(0, 3) - 1) * VerticalDistanceFromCenter, 0);
    }

    /// <summary>Straight on, until it is far away from the player.</summary>
    void GoOn()
    {
        if (nonPlayerEntity is not { } person || entityHandle.GetPlayerEntity() is not { } player)
            return;
        PlaceSound(person, player);
        if (person.IsMoving)
            return;
        Vector3 here = person.Node.Place,
            leg = person.DestPosition - person.StartPosition;
        // The player may have walked along. If the flight ends 288 to the right of the middle and
        // he went 100 that way, only 188 lie between them, so another leg of 288 in X follows,
        // with the same slope. A leg without X has no side to go on to and would divide by zero.
        if (Math.Abs(here.X - player.Node.Place.X) >= HorizontalDistanceFromCenter || leg.X == 0)
            stateMachine.Change(State.Wait);
        else
            person.MoveTo(here + leg * (HorizontalDistanceFromCenter / Math.Abs(leg.X)), FieldSpriteSpeedID.Quadruple);
    }

    void PlaceSound(FieldEntity person, FieldEntity player)
    {
        if (playingInstanceId == 0 || AudioManager.Instance is not { } audio)
            return;
        var way = person.Node.WorldPlace - player.Node.WorldPlace;
        // At 144 to the left and level with the player, panning is -0.5 and volume 0.5. Distance
        // in Y lowers the volume but does not shift the panning.
        audio.Panning(playingInstanceId, way.X / HorizontalDistanceFromCenter);
        audio.SetVolumeSe(playingInstanceId, Math.Clamp(1 - new Vector2(way.X, way.Y).Length() / HorizontalDistanceFromCenter, 0, 1));
    }

    void Silence()
    {
        AudioManager.Instance?.Stop(playingInstanceId);
        playingInstanceId = 0;
    }

    /// <summary>Whoever talks or acts now would have it hanging in the air before him.</summary>
    public override void OnLostDominionController()
    {
        base.OnLostDominionController();
        if (IsEnable || nonPlayerEntity is not { Node.Active: true } person)
            return;
        // Vanish hides it at once, so it is shown again to have something to fade. Node.Active is
        // tested before this, or a waiting figure would flash up.
        stateMachine.Change(State.Wait);
        person.Show(0);
        person.Hide(FadeSeconds);
    }

    public override void OnDestroy()
    {
        Silence();
        stateMachine.Destroy();
        base.OnDestroy();
    }
}
