using Engine;
using Vorn.Camera;

namespace Vorn.Battle;

/// <summary>In a narrow window the monsters stand further in, so that nobody is cut off. They never come nearer to the party than is decent, and stay there for the battle.</summary>
public sealed partial class KeepInView : Component
{
    const float margin = 2,
        nearest = 64;

    protected override void OnUpdate()
    {
        bool isNew = Node.Children.Length == 0 || CommonCamera.Instance!.ScreenSizeIsChanged();
        float left = margin - BattleUtility.GetScreenWidthHalf(),
            need = isNew ? 0 : Node.Place.X,
            room = float.MaxValue;
        foreach (var child in Node.Children)
        {
            if (child.Get<BattleEnemyEntity>() is not { } monster)
                continue;
            if (!monster.AnimStateController.IsIdle())
                return; // whoever moves is not where he belongs
            float half = monster.characterSR.bounds.X / 2;
            need = Math.Max(need, left + half - child.Place.X);
            room = Math.Min(room, nearest - half - child.Place.X);
        }
        float shift = MathF.Floor(Math.Min(need, Math.Max(0, room)));
        if (Node.Place.X != shift)
            Node.Place = Node.Place with { X = shift };
    }
}
