using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Puts cursors over figures: the battle is drawn into a picture of its own, the menus into the window.</summary>
public static class BattleCursorUtility
{
    /// <summary>The figure's rectangle in the battle; empty while it has none.</summary>
    public static Area BoundsOf(BattleUnitData unit) => BoundsOf(unit.BattleUnitDataInfo.BattleSpriteEntity);

    public static Area BoundsOf(BattleSpriteEntity? figure)
    {
        if (figure is null)
            return default;
        var place = figure.Node.WorldPlace;
        var size = figure.characterSR is { bounds: { X: > 0 } drawn } ? drawn : new Vector2(24, 32);
        return new(place.X - size.X / 2, place.Y, size.X, size.Y);
    }

    /// <summary>Where a member has fallen: beside the place where he stood, and as long as his picture is wide. Null while he is up.</summary>
    public static Area? LyingOf(BattleUnitData unit)
    {
        const float height = .65f; // with the place where his head was; more would cover the feet of whoever stands behind him
        if (
            unit.BattleUnitDataInfo.BattleSpriteEntity is not BattlePlayerEntity figure
            || figure.GetAnimator().GetState() != SpriteEntityState.Down
        )
            return null;
        var (bounds, place) = (BoundsOf(figure), figure.characterSR.Node.WorldPlace);
        return new(place.X - bounds.Width / 2, place.Y, bounds.Width, bounds.Height * height);
    }

    /// <summary>From a place of the battle to the space of all canvases.</summary>
    public static Vector2 ToCanvas(Vector2 place)
    {
        var pixel = CommonCamera.Instance!.CameraBattle.ToScreen(new(place, 0));
        return Canvas.FromWindow(FrontRenderTarget.ConvertMainGamePosToScreenPos(new(pixel.X, pixel.Y), FrontRenderTarget.Type.kBattle));
    }

    /// <summary>Beside a member.</summary>
    public static void SetTargetPlayer(Cursor? cursor, BattlePlayerData? unit) => Place(cursor, unit, new(.25f, .75f), default);

    /// <summary>Over the member whose turn it is.</summary>
    public static void SetSelectedPlayer(Cursor? cursor, BattlePlayerData? unit) => Place(cursor, unit, new(.5f, 1), default);

    /// <summary>So near to a monster that no neighbour can be meant; each says where it is best pointed at.</summary>
    public static void SetTargetEnemy(Cursor? cursor, BattleEnemyData? unit) =>
        Place(cursor, unit, new(.16f, .5f), new(unit?.MonsterMaster?.CursorXPosition ?? 0, unit?.MonsterMaster?.CursorYPosition ?? 0));

    /// <summary>Over a head, or over the brow of whoever is as high as the window.</summary>
    public static void PutAbove(Node node, BattleUnitData unit)
    {
        const float highest = 88;
        var bounds = BoundsOf(unit);
        node.WorldPlace = new(ToCanvas(new(bounds.X + bounds.Width / 2, Math.Min(bounds.Top, highest))), 0);
    }

    static void Place(Cursor? cursor, BattleUnitData? unit, Vector2 part, Vector2 offset)
    {
        if (cursor is null)
            return;
        if (unit is null)
        {
            cursor.Node.Active = false;
            return;
        }
        var bounds = LyingOf(unit) ?? BoundsOf(unit);
        cursor.Node.WorldPlace = new(ToCanvas(new(bounds.X + bounds.Width * part.X, bounds.Y + bounds.Height * part.Y)) + offset, 0);
    }
}
