using System.Numerics;
using Engine;
using KAUV;

/// <summary>Who stands where its node is hears the sounds that have a place.</summary>
public sealed partial class KauvListener : Component
{
    protected override void OnUpdate()
    {
        Vector3 place = Node.WorldPlace,
            forward = Vector3.Transform(Vector3.UnitZ, Node.WorldRotation),
            up = Vector3.Transform(Vector3.UnitY, Node.WorldRotation);
        API.kauvLayListenerSetTransformation(place.X, place.Y, place.Z, forward.X, forward.Y, forward.Z, up.X, up.Y, up.Z, isMove: true);
    }
}
