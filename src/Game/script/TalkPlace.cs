using System.Numerics;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Interpreter.Instructions;

/// <summary>Where a text of a scene hides the fewest of those who take part in it: below, or above.</summary>
static class TalkPlace
{
    /// <summary>What a window covers of the screen's height, with the name on its edge.</summary>
    const float window = .39f;

    /// <summary>Whoever is no further in is not seen anyway.</summary>
    const float edge = .03f;
    const int headHeight = 24,
        farAway = 2 * DotPerCell,
        camera = 0; // its number among the figures

    /// <summary>The side on which fewer of those who speak are hidden, and rather not the player; none if both will do.</summary>
    internal static WindowAnchor? AwayFrom(int[] speakers)
    {
        if (Integrator.Instance is not { isFieldScript: true, entityAccessor: { } people } scene) // a fight may have no field
            return null;
        if (Field.Map.EqualViewType(Map.ViewType.Bird))
            return null;
        int player = scene.GetEntityIdOfFirstMember(),
            balance = Side(player);
        foreach (int speaker in speakers.Distinct())
            balance += 2 * Side(speaker != 0 ? speaker : player);
        return balance == 0 ? null
            : balance > 0 ? WindowAnchor.Upper
            : WindowAnchor.Under;

        int Side(int who)
        {
            if (people.GetFieldEntity(who) is not { Node: { IsShown: true, WorldPlace: var place } })
                return 0;
            var (isLow, isHigh) = Hides(place);
            return (isLow ? 1 : 0) - (isHigh ? 1 : 0);
        }
    }

    internal static WindowAnchor Free()
    {
        if (
            Integrator.Instance is not { isFieldScript: true, entityAccessor: { } people } scene
            || Field.Map.EqualViewType(Map.ViewType.Bird)
        )
            return WindowAnchor.Under;
        if (
            (people.GetFieldEntity(scene.GetEntityIdOfFirstMember()) ?? people.GetPlayerEntity())
            is not { Node.WorldPlace: var place } leader
        )
            return WindowAnchor.Under;
        if (people.GetFieldEntity(camera) is { Node.WorldPlace: var seen } && Vector2.Distance(Flat(seen), Flat(place)) > farAway)
            return WindowAnchor.Under; // it is not about them
        int low = 0,
            high = 0;
        Count(place);
        Count(place + new Vector3(leader.GetNormalizedDirectionVector() * DotPerCell, 0)); // whom or what he looks at
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldNonPlayer { IsActing: true, Node.IsShown: true } actor)
                Count(actor.Node.WorldPlace);
        return low > high ? WindowAnchor.Upper : WindowAnchor.Under;

        void Count(Vector3 at)
        {
            var (isLow, isHigh) = Hides(at);
            low += isLow ? 1 : 0;
            high += isHigh ? 1 : 0;
        }
    }

    /// <summary>Whether a window below, or one above, would hide somebody who stands there.</summary>
    static (bool IsLow, bool IsHigh) Hides(Vector3 at)
    {
        if (CommonCamera.Instance?.CameraFieldMain is not { } eye)
            return default;
        float beside = eye.ToScreen(at).X / eye.Size.Width;
        if (beside is < edge or > 1 - edge)
            return default;
        float foot = eye.ToScreen(at).Y / eye.Size.Height,
            head = eye.ToScreen(at + new Vector3(0, headHeight, 0)).Y / eye.Size.Height;
        return (foot is > 0 and < window, head is > 1 - window and < 1);
    }
}
