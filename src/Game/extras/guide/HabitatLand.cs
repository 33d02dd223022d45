using System.Numerics;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Layer = Engine.Layer;

namespace Vorn.UI;

/// <summary>
/// A land outside without any story, seen from above, with all on it who have been met there. The view follows an unseen figure, which is moved over the land and
/// comes to rest at whoever is near.
/// </summary>
public sealed partial class HabitatLand : Component
{
    const float cell = MapConstants.DotPerCell,
        reach = 2 * cell,
        elbowRoom = 5 * cell,
        haste = 30 * cell, // a second
        beastScale = .7f,
        largestBeast = 4.5f * cell; // as large as the frame that closes around it

    readonly List<Mark> marks = [];
    readonly Landing landing = new();
    readonly MapManager maps = MapLoadProcessor.GetMapManager();
    FieldGround ground = null!;
    FieldView view = null!;
    FieldPlacement placement = null!;
    Mark? wanted;

    partial BirdViewController? above { get; set; }
    partial FieldPlayer? focus { get; set; }

    /// <summary>Somebody on the land, or a way in.</summary>
    public sealed partial class Mark(Lair lair, Sighting? beast, Vector2 place)
    {
        public Lair Lair => lair;
        public Sighting? Beast => beast;
        public Vector2 Place => place;
        internal partial FieldLibraryObject? Sign { get; set; }
        public bool IsKnown => beast?.IsKnown ?? lair.IsKnown;
    }

    public LandChart? Chart { get; private set; }

    /// <summary>Everything is there, and moves.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Who or what the view has come to.</summary>
    public Mark? Target { get; private set; }

    /// <summary>The land's own, if the player has heard it before.</summary>
    public int Music =>
        maps.CurrentMapModel?.GetBgmId() is { } own
        && (Array.Find(MiscAssetDescAccessor.Desc?.libraray_map_replace_bgm_id_table ?? [], r => r.map_id == Chart?.MapId)?.bgm_id ?? own)
            is var music
        && PictureBookSaveManager.Instance.HeardMusic.Contains(music)
            ? music
            : 0;

    /// <summary>Where the view is. The figure itself keeps to whole units, so that pixels stay pixels.</summary>
    Vector2 Here
    {
        get;
        set
        {
            field = value;
            if (focus?.Node is { } figure)
                figure.WorldPlace = new(Vector2.Round(value), figure.WorldPlace.Z);
        }
    }

    /// <summary>Where it is seen in the window, in pixels from its lower left.</summary>
    public static Vector2? PlaceInWindow(Mark mark)
    {
        if (mark.Sign?.SpriteRenderer is not { Sprite: { } picture, Node: var node })
            return null;
        var middle = new Vector2(picture.Area.Width, picture.Area.Height) * (new Vector2(.5f) - picture.Pivot);
        var seen = CommonCamera.Instance!.CameraBirdView.ToScreen(node.ToWorld(new(middle, 0)));
        return FrontRenderTarget.ConvertMainGamePosToScreenPos(new(seen.X, seen.Y), FrontRenderTarget.Type.kBirdView);
    }

    /// <summary>Begins to load a land while the player still reads, so that he need not wait for it.</summary>
    public static void Expect(LandChart chart)
    {
        FieldResourceLoader.Instance.Load().Forget();
        MapLoadProcessor.Instance.Start(RequestFor(chart));
    }

    /// <summary>He goes without having seen it.</summary>
    public static void Forget() => MapLoadProcessor.DestroyMapManager();

    static LoadData RequestFor(LandChart chart)
    {
        var request = new LoadData();
        request.NextMapData(chart.MapId, 1, ViewType.Bird);
        return request;
    }

    /// <summary>Behind a covered screen. It ends without being ready when the land can't be shown.</summary>
    /// <param name="at">Whoever the player comes to see.</param>
    public IEnumerator<Wait> Enter(Bestiary book, LandChart chart, Sighting? at)
    {
        (IsReady, Target) = (false, null);
        if (above is null)
            yield return Wait.For(Create());
        else
            Clear();
        Chart = chart;
        var loader = MapLoadProcessor.Instance;
        loader.Start(RequestFor(chart));
        yield return Wait.Until(() => loader.IsFinished);
        bool isThere = loader.Failure is null;
        loader.Reset();
        if (isThere && maps.CurrentMapModel is { IsAreaTypeWorld: true } map)
            Settle(map, book, at);
    }

    /// <summary>Once, for all lands.</summary>
    IEnumerator<Wait> Create()
    {
        yield return Wait.For(FieldResourceLoader.Instance.Load());
        var things = new Node("map", Node);
        maps.SetRootTransform(things);
        ground = new(maps);
        view = new(ground, maps);
        placement = new(ground, view);
        focus = maps.CreateFieldPlayer();
        view.Create(Node, focus);
        above = new Node("birdView", Node).Add<BirdViewController>();
        above.Init(things);
    }

    void Settle(MapModel map, Bestiary book, Sighting? at)
    {
        var entities = EntityManager.Instance;
        entities.SwitchCurrentUpdateTargetEntities(EntityUpdateAttribute.Field, false);
        map.SetupCurrentPropertyList(null);
        view.Setup(map);
        above!.Setup(map);
        var things = map.GetEntitysDefault() ?? new();
        entities.RegisterEntity([.. things.Living()]);
        map.SetAllEventEntitiesEnable(false);
        foreach (var lair in book.Lairs.Where(l => l.Chart == Chart))
            Populate(lair);

        var start = marks.Find(m => at is { IsKnown: true } && m.Lair.Dwellers.Contains(at) && (m.Beast ?? at) == at)?.Place ?? default;
        focus!.Init(new(start, MapUtility.GetOnLayerZOrderByLayer(Layer.BottomLayer)), Layer.BottomLayer, MapConstants.DirectionBitDown);
        Here = start;
        focus.SetMovementArea(ground.GetMapArea());
        focus.Hide(0);
        landing.Begin(start);
        landing.HasMoved = at is { IsKnown: true };
        entities.RegisterEntity(focus);
        view.ChangeCameraTarget(focus);
        view.ShowFromAbove(true);
        above.StartEvent(BirdViewController.ViewMode.Event);
        placement.SetupUpdateLocationEntityList();
        IsReady = true;
        Move(default);
    }

    /// <summary>Those who share a spot stand in a ring around it.</summary>
    void Populate(Lair lair)
    {
        var middle = new Vector2(lair.Place.X - Chart!.Size.X / 2, Chart.Size.Y / 2 - lair.Place.Y);
        if (lair.IsInside)
        {
            if (lair.IsKnown)
                Put(new(lair, null, middle), Common("UI_Common_Library_DungeonIcon_01"), 1);
            return;
        }
        int count = lair.Dwellers.Count;
        float radius = count == 1 ? 0 : Math.Max(elbowRoom, elbowRoom / (2 * MathF.Sin(MathF.PI / count)));
        for (int i = 0; i < count; i++)
        {
            float turn = i * MathF.Tau / count;
            var aside = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * radius;
            var beast = lair.Dwellers[i];
            var picture = beast.IsKnown ? beast.Figure : Common("UI_Common_Library_Question_02");
            float size = Math.Max(picture?.Area.Width ?? 0, picture?.Area.Height ?? 0);
            Put(new(lair, beast, middle + aside), picture, Math.Min(beastScale, largestBeast / size));
        }
    }

    static Sprite? Common(string name) => AssetSet.Get<Sprite>("common_extralibrary", name);

    void Put(Mark mark, Sprite? picture, float scale)
    {
        var sign = mark.Sign = maps.CreateLibraryObject();
        sign.Node.WorldPlace = new(mark.Place, MapUtility.GetOnLayerZOrderByLayer(Layer.GroundLayer));
        sign.Show(picture, scale);
        marks.Add(mark);
        EntityManager.Instance.RegisterEntity(sign);
    }

    /// <summary>Over the land, in its units. Whoever goes on long enough comes back from the other side.</summary>
    public void Move(Vector2 by)
    {
        if (!IsReady)
            return;
        wanted = null;
        Here = MapUtility.CorrectionMapAreaRangePos(ground.GetMapArea(), Here + by);
    }

    /// <summary>On to whom the player has pointed at in the window, if that one is known.</summary>
    public void Visit(Vector2 place, float nearby)
    {
        if (IsReady)
            wanted = marks.Find(m => m.IsKnown && PlaceInWindow(m) is { } seen && Vector2.Distance(seen, place) <= nearby) ?? wanted;
    }

    void GoOn(Vector2 goal)
    {
        var way = goal - Here;
        float step = haste * Clock.Delta;
        if (way.Length() <= step)
            wanted = null;
        Here = wanted is null ? goal : Here + Vector2.Normalize(way) * step;
    }

    protected override void OnUpdate()
    {
        if (!IsReady || above is not { } bird)
            return;
        EntityManager.Instance.UpdateEntities();
        bird.UpdateController();
        view.UpdateCamera();
        placement.UpdateVisualInstancePosition();
        bird.UpdateVisualInstancePosition(Vector2.Round(Here));
        if (wanted is { } far)
            GoOn(far.Place);
        Target = landing.HasMoved ? marks.Find(m => m.IsKnown && Vector2.Distance(m.Place, Here) <= reach) : null;
        Here = landing.Step(Here, Target?.Place, Clock.Delta);
    }

    protected override void OnLateUpdate()
    {
        if (!IsReady)
            return;
        EntityManager.Instance.LateUpdateEntities();
        view.CustomProperties.UpdateShaderEffects();
    }

    void Clear()
    {
        above?.Clear();
        view.Following?.ClearSetup();
        EntityManager.Instance.UnregisterEntityAll();
        placement.Seen.Clear();
        foreach (var mark in marks)
            mark.Sign?.Node.Destroy();
        marks.Clear();
        wanted = null;
        maps.ClearCurrentMap();
    }

    /// <summary>Back to screens alone; the land and all that belongs to it goes.</summary>
    protected override void OnTeardown()
    {
        if (above is not null)
        {
            Clear();
            view.Destroy();
        }
        MapLoadProcessor.DestroyMapManager();
        if (CommonCamera.IsAvailable)
            Leave();
    }

    static void Leave()
    {
        FrontRenderTarget.SetFieldTarget(false, true);
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        FrontRenderTarget.ClearRenderTex(FrontRenderTarget.Type.kField);
    }
}
