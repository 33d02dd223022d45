using Common;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Map.Custom;

namespace Vorn.Map.Filter;

/// <summary>
/// Colours and effects over the whole field: three colours, a gradation, two covers, and the screen effect, which exists once for each view of the map.
/// They live as long as the field; each map begins without any.
/// </summary>
public sealed partial class FilterManager
{
    /// <summary>The numbers of the colours; the gradation comes after them.</summary>
    const int ColorFilterIdBase = 10000,
        ColorFilterMax = 10003,
        ScreenFilterCount = 2;
    const float ColorFilterSize = 2,
        GradationSize = 1.1f;

    readonly LiveList<FilterEntityBase> filters = new();
    bool isInUse;

    partial Node? root { get; set; }
    partial ScreenEffectEntity? screenEffectFilter { get; set; }

    /// <summary>The one that the camera of the view from above carries.</summary>
    public partial ScreenEffectEntity? BirdViewScreenEffectFilter { get; private set; }

    static CommonCamera Cameras => CommonCamera.Instance!;

    /// <summary>Once, when the field begins; they hang on the root of all maps.</summary>
    public void CreateFilterEntity(Node root)
    {
        this.root = root;
        for (int id = ColorFilterIdBase; id < ColorFilterMax; id++)
            Add<ColorFilterEntity>("ColorFilter").Create(id, Shader.Named("Vorn/FieldFilterShader"), ColorFilterSize, Layer.Filter);
        Add<ColorGradationFilterEntity>("GradationFilter")
            .Create(ColorFilterMax, Shader.Named("Vorn/FilterColorGradation"), GradationSize, Layer.Filter);
        for (int i = 0; i < ScreenFilterCount; i++)
        {
            var cover = Add<ScreenFilterEntity>("ScreenFilter");
            cover.Create(ColorFilterIdBase + i, Shader.Named("Vorn/FieldFilterShader"), GradationSize, Layer.Filter);
            cover.Material.Queue = MapConstants.RenderQueue.Body;
        }
        screenEffectFilter = new Node("ScreenEffect", root).Add<ScreenEffectEntity>();
        screenEffectFilter.Create(Cameras.ScreenEffectRT, MapConstants.ScreenEffectFilterScale);
        BirdViewScreenEffectFilter = new Node("BirdViewScreenEffect", root).Add<ScreenEffectEntity>();
        BirdViewScreenEffectFilter.Create(Cameras.ScreenEffectBirdViewRTCamera, 1);
    }

    T Add<T>(string name)
        where T : FilterEntityBase, new()
    {
        var filter = new Node(name, root).Add<T>();
        filters.Add(filter);
        return filter;
    }

    public void SetOnChangeFilterColorListener(Action<Color> callback)
    {
        foreach (var filter in filters)
            (filter as ColorFilterEntity)?.SetOnChangeFilterColorListener(callback);
    }

    /// <summary>For a new map: all that the entity manager has to update.</summary>
    public FieldEntity[] UseFilterDefault(MapRange map, MapTileGroupProperty? property)
    {
        isInUse = true;
        foreach (var filter in filters)
        {
            filter.Renew();
            filter.SetTargetObject(root);
        }
        foreach (var effect in Effects)
        {
            effect.SetMapSize(map.width, map.height);
            if (property != null)
                effect.SetupEffect(property, GetTexture);
        }
        StopScreenEffect();
        if (property is { IsActive: true })
        {
            SetBehindEffect(true);
            Switch(false);
        }
        return [.. filters.Living(), .. Effects];
    }

    IEnumerable<ScreenEffectEntity> Effects => new[] { screenEffectFilter, BirdViewScreenEffectFilter }.OfType<ScreenEffectEntity>();

    static Texture? GetTexture(string name) => MapTextures.Find("map_filter", name);

    /// <summary>Each kind is numbered from 0 here; null when there is none.</summary>
    public FilterEntityBase? GetFilterEntity(Category category, int id) =>
        isInUse ? filters.Find(f => f.Category == category && f.Id == id + ColorFilterIdBase) : null;

    /// <summary>The map is seen from above from now on, or no longer.</summary>
    public void SetTargetViewType(bool isBirdView)
    {
        foreach (var filter in filters)
            filter.SetTargetObject(isBirdView ? Cameras.CameraBirdView.Node : root);
        var running = Effects.FirstOrDefault(e => e.Node.Active);
        if (running is null)
            return;
        var next = isBirdView ? BirdViewScreenEffectFilter : screenEffectFilter;
        if (next != running)
            next?.CopyParameter(running.Material);
        Switch(isBirdView);
    }

    public void UseScreenEffectFilter(ScreenEffectSetting setting, bool isBirdView)
    {
        SetBehindEffect(true);
        foreach (var effect in Effects)
            effect.SetupEffect(setting, GetTexture);
        Switch(isBirdView);
    }

    public void SetScreenEffectParameter(string propertyName, object value, bool isBirdView)
    {
        foreach (var effect in Effects)
            effect.SetParameter(propertyName, value, GetTexture);
        Switch(isBirdView);
    }

    public void AddScreenEffectTask(
        string propertyName,
        float start,
        float end,
        float seconds,
        bool isBirdView,
        Easing.Fuction? easing = null
    ) => (isBirdView ? BirdViewScreenEffectFilter : screenEffectFilter)?.AddScreenEffectTask(propertyName, start, end, seconds, easing);

    public void StopScreenEffect()
    {
        SetBehindEffect(false);
        foreach (var effect in Effects)
            effect.Hide(0);
        Cameras.ScreenEffectRT.Node.Active = Cameras.ScreenEffectBirdViewRTCamera.Node.Active = false;
    }

    /// <summary>Shows the effect of one view; its camera takes the picture before the others draw.</summary>
    void Switch(bool isBirdView)
    {
        Cameras.ScreenEffectRT.Node.Active = !isBirdView;
        Cameras.ScreenEffectBirdViewRTCamera.Node.Active = isBirdView;
        foreach (var effect in Effects)
            if (effect == BirdViewScreenEffectFilter == isBirdView)
                effect.Show(0);
            else
                effect.Hide(0);
    }

    /// <summary>From above, what stands behind the effect is only in its picture.</summary>
    static void SetBehindEffect(bool isBehind)
    {
        const int behind = 1 << (int)Layer.BackScreenEntity | 1 << (int)Layer.BackScreenMapWorldObject;
        Cameras.CameraBirdView.Mask = isBehind ? Cameras.CameraBirdView.Mask & ~behind : Cameras.CameraBirdView.Mask | behind;
    }

    /// <summary>The map is left.</summary>
    public void Clear() => isInUse = false;

    public void Destroy()
    {
        Clear();
        foreach (var filter in filters)
            filter.Node.Destroy();
        foreach (var effect in Effects)
            effect.Node.Destroy();
        filters.Clear();
    }
}
