/*
 * Switches the field between its normal view and the view from above, and moves whatever flies.
 * Create must run first: it makes View and wires its takeoff and landing callbacks back into this
 * class, and most later steps are skipped while View is null. Boarding goes through TakeOff to
 * ChangeViewBird; landing starts in Land, is drawn towards the cell by GlideDown in Update, and
 * ends in ChangeViewNormalForTransportation. The fields viewBefore and landingPlace carry state
 * from one Update to the next.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Entity.Field;
using Vorn.UI;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;
using ViewMode = Vorn.Map.BirdViewController.ViewMode;

namespace Vorn.Map;

/// <summary>What the field does with the view from above: getting into it and out again, and what flies there by itself.</summary>
public sealed partial class FieldFlight(FieldController field, TransportationController transportation)
{
    public partial BirdViewController? View { get; private set; }
    public BirdViewAirShipAutoMoveController Autopilot { get; } = new();
    public SubmarineController Submarine { get; } = new();
    public PlaneTaxiReturnController Taxi { get; } = new();

    public bool IsDuringTakeoffAndLanding => View is { IsDuringTakeoffAndLanding: true };

    /// <summary>Once, for all maps.</summary>
    /// <param name="map">Carries what lies on the flat map.</param>
    public void Create(Node parent, Node map)
    {
        // View has to exist before Autopilot.Init, because the method groups passed there are
        // bound to this instance at once; only the two lambdas look View up when they are called.
        View = new Node("birdView", parent).Add<BirdViewController>();
        View.Init(map);
        View.SetTakeoffFinishAction(TransportationTakeoffFinished);
        View.SetLandingFinishAction(ChangeViewNormalForTransportation);
        Autopilot.Init(
            field.View.Following,
            View.SetFlightAltitudeAndFieldOfViewRatio,
            turn => View.SetZAxisRotateBirdCamera(turn, field.MapScrollOffset),
            View.GetFlightAltitudeFieldOfViewRatio,
            () => View.Turn
        );
        Submarine.Init(View);
    }

    /// <summary>Another map.</summary>
    public void Setup(MapModel map) => View?.Setup(map);

    /// <summary>Those who fly over the land by themselves.</summary>
    public void AddPuppets(IEnumerable<FieldEntity> things)
    {
        foreach (var thing in things)
        {
            if (thing.Property is not { BirdviewPuppet: true } property || View is not { } view)
                continue;
            var puppet = new BirdViewPuppet();
            var shadow = view.NewShadow(thing);
            // Both flags follow the shadow, so a thing for which the view gives none is set up
            // without it.
            puppet.SetPuppet(thing, shadow, shadow is not null, shadow is not null);
            puppet.Initialize(property.FlightAltitude);
            view.AddPuppet([puppet], field.View.MapViewType == ViewType.Bird);
        }
    }

    /// <summary>The map is left.</summary>
    public void Clear()
    {
        Taxi.Skip();
        View?.Clear();
        // Leaving a map in the normal view skips the change back, which would otherwise reset
        // collision, filters and walking control.
        if (field.View.MapViewType == ViewType.Bird)
            ChangeViewNormal();
    }

    public void Update()
    {
        // The order counts: GoAlong and GlideDown shift the player first, so that View is updated
        // with this frame's place and not the last one's.
        Taxi.UpdateController();
        Autopilot.UpdateController();
        GoAlong();
        GlideDown();
        View?.UpdateController();
        Submarine.UpdateController();
    }

    /// <summary>
    /// Place of the scroll dummy in the previous Update while a scene steered a plane, otherwise
    /// null.
    /// </summary>
    Vector3? viewBefore;

    /// <summary>Scenes steer the view. The ship goes along, and the figure in whose place the player stands afterwards.</summary>
    void GoAlong()
    {
        // True only from above, aboard a plane, and while the view follows the scroll dummy
        // instead of a figure.
        bool isSteered =
            field.View is { MapViewType: ViewType.Bird, Following: { } following }
            && following.TargetEntity == field.View.ScrollDummy
            && field.Vehicles.Current is { IsPlane: true };
        Vector3? view = isSteered ? field.View.ScrollDummy!.Node.WorldPlace : null;
        // The difference is null if either place is null, so the first steered frame moves nobody.
        // With the dummy at X 10 before and 12 now, player and leader both move by 2. When
        // steering ends, the other branch stops the autopilot once, since viewBefore becomes null
        // right after.
        if (view - viewBefore is { } way && way != default)
        {
            // Z is dropped so that the figures keep their own depth.
            field.Party.Player!.Node.WorldPlace += way with { Z = 0 };
            field.Party.LeaderFigure?.Node.WorldPlace += way with { Z = 0 };
        }
        else if (viewBefore != null && view is null)
            Autopilot.Stop();
        viewBefore = view;
    }

    /// <summary>After everybody was placed on the flat map.</summary>
    public void UpdateVisuals()
    {
        if (field.View is not { MapViewType: ViewType.Bird, Following.TargetEntity: { } followed } || View is not { } view)
            return;
        // The cell is looked up from the plain place, while the visuals below also need the scroll
        // offset added.
        view.FollowGround(field.Ground.Range.ToCell(Flat(followed.Node.WorldPlace)));
        view.UpdateVisualInstancePosition(Flat(followed.Node.WorldPlace) + field.MapScrollOffset);
    }

    /// <summary>Off the land outside nothing happens.</summary>
    public void ChangeView(ViewType type, bool includeTakeOffOrLanding, bool showShip, float timeScale)
    {
        if (View is not { } view)
            return;
        var mode = showShip ? ViewMode.Transportation : ViewMode.Event;
        if (type == ViewType.Bird)
        {
            if (!field.Ground.IsWorld)
                return;
            // Without a takeoff the event mode starts at once. With one, a view already in
            // Transportation mode is left running, and only the field is switched over below.
            if (!includeTakeOffOrLanding)
                view.StartEvent(mode);
            else if (view.GetCurrentMode() != ViewMode.Transportation)
                view.StartEventTakeOff(mode, timeScale);
            ChangeViewBird();
        }
        else if (field.View.MapViewType == ViewType.Bird && includeTakeOffOrLanding)
            view.StartEventLanding(mode, timeScale);
        else
            ChangeViewNormal();
    }

    /// <summary>The party boards something that flies.</summary>
    public void TakeOff(FieldPlayer flyer, bool isBackground)
    {
        View?.SetCharacterAsset(transportation, flyer);
        View?.StartTransportTakeOff(isBackground, 1);
        ChangeViewBird();
    }

    /// <summary>
    /// Needs both View and a player. The current vehicle is put under the player and left out of
    /// the parked ones that get the perspective; ChangeViewNormal undoes these registrations.
    /// </summary>
    public void ChangeViewBird()
    {
        if (View is not { } view || field.Party.Player is not { } player)
            return;
        field.View.ShowFromAbove(true);
        if (field.Vehicles.Current is { } vehicle)
            player.GetOn(vehicle.type, FieldVehicles.SpeedScaleOf(vehicle), false);
        foreach (var parked in transportation.All)
            if (parked is { IsSymbol: true, MapObject: FieldSpriteEntity body } && parked != field.Vehicles.Current)
                view.AddPerspectiveTransformEntity(body);
        view.AddEffectPerspectiveTransformEntityAll();
        view.SetMoveCallback(player);
        field.Looks.Filters.SetTargetViewType(true);
        field.Entities.Walkers.OnChagneViewType(ViewType.Bird);
        MapUIManager.Instance.SetBirdViewMode(true);
        // False also when there is no current vehicle, as in a scene that merely looks from above.
        bool isAirship = field.Vehicles.Current is { IsPlane: true };
        ProviderManager.Instance.PlayerControllerSwitchLogic.OnSwitchBirdView(field, isAirship);
        field.Placement.SetupUpdateLocationEntityList();
    }

    /// <summary>
    /// Also runs when the view is normal already, for instance on changing vehicles in a scene;
    /// only the steps under wasBird depend on having been above.
    /// </summary>
    public void ChangeViewNormal()
    {
        if (View is not { } view || field.Party.Player is not { } player)
            return;
        bool wasBird = field.View.MapViewType == ViewType.Bird;
        // The current vehicle is not left out here, unlike in ChangeViewBird, so one that was
        // parked when the view changed is released too.
        foreach (var parked in transportation.All)
            if (parked is { IsSymbol: true, MapObject: FieldSpriteEntity body })
            {
                view.RemovePerspectiveTransformEntity(body);
                body.PlayAnimation(TransportationController.Empty);
            }
        field.SetMapColliderEnabled(true);
        field.SetEntityCollisionEnabled(true);
        view.RemoveMoveCallback(player);
        view.EndMode();
        if (wasBird)
        {
            field.View.ShowFromAbove(false);
            field.Entities.Walkers.OnChagneViewType(ViewType.Normal);
        }
        field.Looks.Filters.SetTargetViewType(false);
        MapUIManager.Instance.SetBirdViewMode(false);
        field.SwitchWalkingController();
        field.Placement.SetupUpdateLocationEntityList();
    }

    /// <summary>For vehicles that have both views.</summary>
    public void ChangeTransportationViewType(ViewType view)
    {
        if (field.Party.Player is not { } player)
            return;
        if (view == ViewType.Bird)
        {
            // The puppet is set before the takeoff starts, and the takeoff runs as a background
            // one.
            View?.SetAirshipPuppet(player);
            View?.StartTransportTakeOff(true, 1);
            ChangeViewBird();
            return;
        }
        ChangeViewNormal();
        player.Node.WorldPlace = field.Boarding.CellCentre(player);
        player.LookAt(-Vector2.UnitX, true);
    }

    /// <summary>Down to the middle of the cell below, or only a little way where one can't land.</summary>
    public void Land(bool canLand)
    {
        // Null if one can't land or there is no player; GlideDown then leaves the flyer where it
        // is.
        landingPlace = canLand && field.Party.Player is { } flyer ? field.Boarding.CellCentre(flyer) : null;
        View?.StartTransportLanding(canLand, 1);
    }

    /// <summary>
    /// Goal of the glide, set by Land and cleared by GlideDown.
    /// </summary>
    Vector3? landingPlace;

    void GlideDown()
    {
        const float speed = 24;
        if (landingPlace is not { } place || field.Party.Player is not { } flyer)
            return;
        var way = place - flyer.Node.WorldPlace;
        float step = speed * Clock.Delta;
        // The glide is dropped once the landing is over or the goal is more than a cell away.
        // Otherwise the flyer goes 24 times Clock.Delta per frame, so 1.2 at a delta of 0.05, and
        // takes the exact goal when the rest is no longer than that. This also keeps a way of
        // length zero from being divided by.
        if (!IsDuringTakeoffAndLanding || way.Length() > DotPerCell)
            landingPlace = null;
        else
            flyer.Node.WorldPlace = way.Length() <= step ? place : flyer.Node.WorldPlace + way / way.Length() * step;
    }

    void TransportationTakeoffFinished() => field.Boarding.TransportationTakeoffFinished();

    /// <summary>It is down. Where it can't stay, it rises again.</summary>
    void ChangeViewNormalForTransportation(ViewMode viewMode)
    {
        // Only a plane in Transportation mode is sent up again. The early return keeps the view
        // from above and doesn't report a landing to Boarding.
        if (
            field.View.MapViewType == ViewType.Bird
            && field.Vehicles.Current is { IsPlane: true }
            && viewMode == ViewMode.Transportation
            && !field.Boarding.CanLand()
        )
        {
            View?.StartTransportTakeOff(false, 1);
            return;
        }
        ChangeViewNormal();
        // Event landings change the view but are not reported as the party getting off.
        if (viewMode == ViewMode.Transportation)
            field.Boarding.TransportationLanding();
    }

    public void Destroy()
    {
        // The view's node goes last, as Autopilot and Submarine were both initialised with the
        // view.
        Autopilot.Destroy();
        Submarine.Destroy();
        Taxi.Destroy();
        View?.Node.Destroy();
    }
}
