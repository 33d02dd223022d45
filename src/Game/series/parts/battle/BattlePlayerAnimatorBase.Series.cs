using System.Numerics;

namespace Vorn.Battle;

partial class BattlePlayerAnimatorBase
{
    /// <summary>Prepares the pose that the state Custom shows.</summary>
    public void SetCustom(IEnumerable<string> names) => Poses.AddPose(customKey, names);

    public void SetCurrentPos(Vector3 pos) => currentPos = pos;
}
