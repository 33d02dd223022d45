/*
 * Keeps a second renderer beside the flat one and swaps the two. SetupBirdRenderer prepares it for
 * each new map, but fills it only on a world map. ShowFromAbove then makes one of them active,
 * registered and followed by the camera, and sets MapViewType, by which ShownRenderer chooses.
 * Shader effects are started and advanced for both, so a swap doesn't interrupt them.
 */
using System.FunctionCurves;
using System.Numerics;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map.Custom;
using Vorn.Map.Renderer;

namespace Vorn.Map;

/// The same map drawn for the view from above: a square so large that it can turn.
partial class FieldView
{
    MapCustomProperties birdProperties = new();
    public partial BirdViewMapRenderer? BirdRenderer { get; private set; }

    /// <summary>
    /// The side is twice the flat view's diagonal: 400 by 300 has a diagonal of 500 and gives 1000
    /// by 1000, which still covers the flat view at any angle.
    /// </summary>
    static Vector2 BirdSize => new(2 * Size.Length());

    /// <summary>The one that is seen.</summary>
    public MainViewMapRenderer? ShownRenderer => MapViewType == ViewType.Bird ? BirdRenderer : Renderer;

    /// <summary>What scripts change is the same from above. Only the land outside is seen from there.</summary>
    public void Change(Action<MainViewMapRenderer> change)
    {
        if (Renderer is { } flat)
            change(flat);
        if (ground.IsWorld && BirdRenderer is { } above)
            change(above);
    }

    void SetupBirdRenderer(MapModel map)
    {
        if (BirdRenderer is not { } above)
            return;
        // Renewed and hidden before the check for a world map, so nothing of the last map's
        // effects or land stays on a map that has no view from above.
        birdProperties = new();
        above.Node.Active = false;
        if (!map.IsAreaTypeWorld)
            return;
        above.Setup(map, mapManager.FactoryMapBackground, birdProperties);
        above.Reset();
    }

    public void StartShaderEffect(string shader, IReadOnlyDictionary<string, KeyFrame[]> keys, int? id)
    {
        CustomProperties.StartShaderEffect(shader, keys, id);
        birdProperties.StartShaderEffect(shader, keys, id);
    }

    public bool ShaderEffectIsActive(string shader, int? id) =>
        CustomProperties.ShaderEffectIsActive(shader, id) || birdProperties.ShaderEffectIsActive(shader, id);

    public void UpdateShaderEffects()
    {
        CustomProperties.UpdateShaderEffects();
        birdProperties.UpdateShaderEffects();
    }

    /// <summary>Both views look at the same place, and what moves in them goes on.</summary>
    public void ShowFromAbove(bool isBird)
    {
        if (Renderer is not { } flat || BirdRenderer is not { } bird || Following is not { } following)
            return;
        var (shown, hidden) = isBird ? ((MainViewMapRenderer)bird, flat) : (flat, bird);
        CommonCamera.Instance!.CameraFieldMain.HalfHeight =
            FrontRenderTarget.GetSize(isBird ? FrontRenderTarget.Type.kBirdViewPreRender : FrontRenderTarget.Type.kField).Y / 2;
        (hidden.Node.Active, shown.Node.Active) = (false, true);
        FrontRenderTarget.SetFieldTarget(isBird, false);
        // The window may have changed its shape since the square was made, so the size is compared
        // on each way up and rebuilt only if it differs.
        if (isBird && BirdSize != birdSize)
            bird.ChangeMapViewSize(birdSize = BirdSize, following.Node.WorldPlace, false);
        // The hidden renderer still holds the current state, which the shown one takes over before
        // it is registered and followed.
        shown.CopyRenderParameter(hidden);
        EntityManager.Instance.UnregisterEntity(hidden);
        EntityManager.Instance.RegisterEntity(shown);
        following.Ground = shown;
        MapViewType = isBird ? ViewType.Bird : ViewType.Normal;
        following.SetMapClamp(!isBird);
        UpdateCamera();
        shown.ReflectUvDatas();
    }

    /// <summary>
    /// The size that the bird renderer was last given, to be compared with BirdSize.
    /// </summary>
    Vector2 birdSize;
}
