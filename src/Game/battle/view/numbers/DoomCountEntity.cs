/*
 * Writes a countdown into the sprites of its child nodes, lowest digit first, and centres it over
 * a unit. CreateDoomCountView sets place and digits in one go; later updates only react to
 * mirroring. Teardown empties the slots.
 */
using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>The turns or seconds that somebody has left, over his head.</summary>
public sealed partial class DoomCountEntity : Entities
{
    const int leastDigits = 2;
    readonly LiveList<Sprite> sprites = new(); // 0 to 9

    public void CreateDoomCountView(BattleUnitData unit, int count)
    {
        if (sprites[0] is not { } first)
            return;
        var bounds = BattleCursorUtility.BoundsOf(unit);
        // Undoes an earlier flip by StandUpright before the place is set.
        Node.Scale = Vector3.One;
        Node.WorldPlace = new(
            bounds.X + bounds.Width / 2,
            bounds.Top + (unit is BattleEnemyData ? first.Area.Height : 0),
            Node.WorldPlace.Z
        );
        int digits = 0,
            slots = Node.Children.Length;
        // 7 becomes 07, and 0 or less becomes 00. With fewer slots than digits, the highest digits
        // are dropped.
        for (int rest = Math.Max(0, count); digits < slots && (digits < leastDigits || rest > 0); rest /= 10)
            Show(digits++, sprites[rest % 10]);
        for (int i = digits; i < slots; i++)
            Show(i, null);
        // Half the width of the unused slots is taken off: with 4 slots 6 apart, 2 digits move by
        // 6.
        float step = Node.Children is [var last, var before, ..] ? last.Place.X - before.Place.X : 0;
        Node.Place -= new Vector3(step * (slots - digits) / 2, 0, 0);
        StandUpright();
    }

    void Show(int slot, Sprite? sprite) => Node.Children[slot].Get<SpriteView>()?.Sprite = sprite;

    public void ReleaseChildSprite()
    {
        for (int i = 0; i < Node.Children.Length; i++)
            Show(i, null);
    }

    public void DestroyView() => Destroy();

    protected override void OnLateUpdate() => StandUpright();

    protected override void OnTeardown() => ReleaseChildSprite();

    /// <summary>Its bearer may be mirrored; numbers are read from the left all the same.</summary>
    void StandUpright()
    {
        if (Node.WorldScale.X >= 0)
            return;
        // This makes the world scale positive, so nothing flips again until the bearer turns.
        Node.Scale *= new Vector3(-1, 1, 1);
        Node.Place *= new Vector3(-1, 1, 1);
    }
}
