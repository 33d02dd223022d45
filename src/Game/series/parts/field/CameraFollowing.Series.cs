/*
 * Drops the followed entity by setting TargetEntity to null; the object itself is untouched.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Systems.Camera;
using VornDebug;

namespace Vorn.Map;

partial class CameraFollowing
{
    public void ClearTarget() => TargetEntity = null;
}
