/*
 * Lets callers replace the stored base position by plain assignment; nothing is recalculated here.
 */
using System.Numerics;

namespace Vorn.Battle;

partial class EntityShake
{
    public void SetBasePosition(Vector3 value) => basePosition = value;
}
