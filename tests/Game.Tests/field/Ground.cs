using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>A few cells of a map around 0, 0, with the real templates and without a picture.</summary>
sealed class Ground : IDisposable
{
    public const int Cell = MapConstants.DotPerCell;
    static readonly AnimAssetData[] walks = [Walk("Default"), Walk("WalkB"), Walk("WalkL"), Walk("WalkR")];

    readonly Host host = new(new() { Hidden = true, Size = (320, 180) });
    readonly LiveList<FieldEntity> entities = new();

    /// <summary>Without the rules of a title.</summary>
    public Ground() => Serial.ProviderManager.Instance = new();

    public void Dispose() => host.Dispose();

    public void Snapshot() => host.Snapshot();

    public static Vector3 At(float x, float y) => new(x * Cell, y * Cell, MapConstants.ZOrderOnGroundLayer);

    /// <summary>Rows of cells; the middle one is 0, 0. A digit is a kind of wall, counted on with letters.</summary>
    public Ground Walls(params string[] rows)
    {
        for (int row = 0; row < rows.Length; row++)
        for (int column = 0; column < rows[row].Length; column++)
        {
            int kind = "0123456789ABCD".IndexOf(rows[row][column]);
            if (kind > 0)
                Make<FieldColliderEntity>("FieldMapCollisionEntity", column - rows[row].Length / 2, rows.Length / 2 - row).Init(kind);
        }
        return this;
    }

    /// <summary>A copy of a template on the ground floor.</summary>
    public T Make<T>(string template, float x = 0, float y = 0, Layer layer = Layer.GroundLayer)
        where T : FieldEntity, new()
    {
        var node = Assets.Get<Template>(Assets.Table.Find("chara_field", template)!)!.Copy();
        var entity = node.Get<T>() ?? node.Add<T>();
        entity.InitInstance();
        entity.Init(At(x, y) with { Z = MapUtility.GetOnLayerZOrderByLayer(layer) }, layer, MapConstants.DirectionBitDown);
        if (entity is FieldSpriteEntity figure)
            figure.InitAssetStructure(new(1, null, new SpriteAnimStructure(null, new() { animation = walks })));
        entities.Add(entity);
        return entity;
    }

    static AnimAssetData Walk(string name) =>
        new()
        {
            name = name,
            play_speed = .4f,
            play_mode = (int)AnimationPlayMode.Loop,
            frames = [new(), new()],
        };

    /// <summary>Frames as the field's own loop gives them.</summary>
    public void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            host.Step();
            foreach (var e in entities)
                if (e.Node.Active)
                    e.UpdateEntity();
        }
    }

    /// <summary>Frames until nobody walks; how many they were.</summary>
    public int Rest()
    {
        int frames = 0;
        for (; entities.Find(e => e.IsMoving) != null && frames < 600; frames++)
            Step();
        return frames;
    }
}
