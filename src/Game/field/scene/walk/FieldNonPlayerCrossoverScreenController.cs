using System.Numerics;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Entity.Field.FieldEntityConstants;
namespace Vorn.Map;

/// <summary>Flies past the player now and then, from one side of the screen to the other.</summary>
public sealed partial class FieldNonPlayerCrossoverScreenController : FieldNonPlayerController
{
    enum State { None, Wait, MovingDest }

    const float HorizontalDistanceFromCenter = 288, VerticalDistanceFromCenter = 64, DelaySeconds = 30, kMagnification = 1 / 18f;

    readonly StateMachine<State> stateMachine = new();
    float remainingSec;

    protected override bool IsIdling => false;

    FieldNonPlayerCrossoverScreenController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities) : base(person, map, entities)
    {
        person.EntityMoveMagnification = kMagnification;
        person.SetCollisionEnabled(false);
        stateMachine.Add(State.None, Vanish);
        stateMachine.Add(State.Wait, Vanish, () => { if ((remainingSec -= Clock.Delta) < 0) stateMachine.Change(State.MovingDest); });
        stateMachine.Add(State.MovingDest, Appear, GoOn);
        stateMachine.Change(State.Wait);
    }
    /// <summary>Null for one whom the title's settings do not know.</summary>
    public static FieldNonPlayerCrossoverScreenController? Create(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
    {
        int id = person.Property?.EntityId ?? 0;
        bool isKnown = Array.Exists(MiscAssetDescAccessor.Desc?.crossover_screen_airship_list ?? [], r => MasterManager.GetData<ResidentMapobject>(r.resident_mapobject_id)?.EntityId == id);
        return isKnown ? new(person, map, entities) : null;
    }

    protected override void Act(FieldNonPlayer person, FieldPlayer player) => stateMachine.Update();
    public override void HitPlayer(FieldPlayer player, Vector3 frontPos) { }
    public override void OnChangeViewType(ViewType viewType) => stateMachine.Change(viewType == ViewType.Bird ? State.None : State.Wait);

    void Vanish()
    {
        remainingSec = DelaySeconds;
        nonPlayerEntity?.ClearAutoMove(true);
        nonPlayerEntity?.Hide(0);
    }

    void Appear()
    {
        if (nonPlayerEntity is not { } person || entityHandle.GetPlayerEntity() is not { } player) return;
        var middle = player.Node.Place with { Z = person.Node.Place.Z };
        float side = Chance.Play.Int(0, 2) == 0 ? -HorizontalDistanceFromCenter : HorizontalDistanceFromCenter;
        person.Node.Place = At(side);
        person.Show(0);
        person.MoveTo([At(0), At(-side)], FieldSpriteSpeedID.Quadruple);
        Vector3 At(float x) => middle + new Vector3(x, (Chance.Play.Int(0, 3) - 1) * VerticalDistanceFromCenter, 0);
    }

    /// <summary>Straight on, until it is far away from the player.</summary>
    void GoOn()
    {
        if (nonPlayerEntity is not { IsMoving: false } person || entityHandle.GetPlayerEntity() is not { } player) return;
        Vector3 here = person.Node.Place, leg = person.DestPosition - person.StartPosition;
        if (Math.Abs(here.X - player.Node.Place.X) >= HorizontalDistanceFromCenter || leg.X == 0) stateMachine.Change(State.Wait);
        else person.MoveTo(here + leg * (HorizontalDistanceFromCenter / Math.Abs(leg.X)), FieldSpriteSpeedID.Quadruple);
    }

    public override void OnDestroy()
    {
        stateMachine.Destroy();
        base.OnDestroy();
    }
}
