/*
 * Steers a node with held menu keys, turning and walking by a fixed step at each update.
 */
using System.Numerics;
using Engine;
using Vorn.UI;
using Key = System.Input.Key;

namespace Vorn.Scene.Mock;

/// <summary>Turns with left and right, and walks to where it looks.</summary>
public sealed partial class Player : Component
{
    float moveSpeed = 1,
        rotateSpeed = 1;

    protected override void OnUpdate()
    {
        Node.Turn -= new Vector3(0, 0, Axis(Key.Left, Key.Right) * rotateSpeed);
        Node.Place += Vector3.Transform(new(0, Axis(Key.Down, Key.Up) * moveSpeed, 0), Node.Rotation);
    }

    /// <summary>
    /// Gives 1 for the second key alone, -1 for the first alone, 0 for both or neither.
    /// </summary>
    static int Axis(Key less, Key more) => (MenuKeys.Held(more) ? 1 : 0) - (MenuKeys.Held(less) ? 1 : 0);
}
