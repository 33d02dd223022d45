/*
 * Holds the game's cameras in one list and gives them the pictures they draw into, so that other
 * code can reach, switch or draw a camera by its type. Waking collects the cameras from the node
 * tree, has FrontRenderTarget make the shared pictures, hands these out and registers the material
 * that puts them together; starting then chooses the field. After that each update asks
 * FrontRenderTarget whether the window changed, and only then resizes the dependent pictures, the
 * two boxes and the event camera. The shared pictures must be sized before those that copy their
 * size.
 */
using Engine;

namespace Vorn.Camera;

/// <summary>All cameras of the game, by what they show. Each is switched on and off by its node.</summary>
public sealed partial class CommonCamera : SingletonComponent<CommonCamera>
{
    /// <summary>
    /// The order matters: a value is the camera's index in the list, its name is the name of the
    /// node searched for, and both the range in the choices and the sum in GetTransparentRTCamera
    /// count on neighbours staying together.
    /// </summary>
    public enum CameraType
    {
        FieldMain,
        Event,
        UI,
        FadeEffect,
        Battle,
        BattleBackGround,
        Effect1,
        Effect2,
        Effect3,
        Effect4,
        BirdView,
        FieldMainRT,
        FieldTileMap,
        FieldMinimapRT,
        ScriptEditorMapPreviewRT,
        ScreenEffectRT,
        ScreenEffectBirdViewRT,
        FrontFilter,
        MiniGame,
        UppperTransparentRT,
        CeilTransparentRT,
        BirdViewUppperTransparentRT,
        BirdViewCeilTransparentRT,
    }

    /// <summary>What scenes choose between; the others belong to a map or to the screen itself.</summary>
    static readonly CameraType[] choices =
    [
        .. Enum.GetValues<CameraType>().Where(t => t is <= CameraType.ScreenEffectRT or CameraType.MiniGame),
    ];

    /// <summary>
    /// Several cameras may share one picture. FrontRenderTarget resizes these in place when the
    /// window changes, so the pairs need not be assigned again then.
    /// </summary>
    static readonly (FrontRenderTarget.Type Target, CameraType Camera)[] s_render_targets =
    [
        (FrontRenderTarget.Type.kOverlay, CameraType.UI),
        (FrontRenderTarget.Type.kOverlay, CameraType.Event),
        (FrontRenderTarget.Type.kOverlay, CameraType.FadeEffect),
        (FrontRenderTarget.Type.kField, CameraType.FieldMain),
        (FrontRenderTarget.Type.kField, CameraType.FieldTileMap),
        (FrontRenderTarget.Type.kBirdView, CameraType.BirdView),
        (FrontRenderTarget.Type.kBattle, CameraType.Battle),
        (FrontRenderTarget.Type.kBirdViewPreRender, CameraType.FieldMainRT),
    ];

    /// <summary>Pictures that others are put together from; each is as large as the one that it becomes a part of.</summary>
    static readonly (CameraType Camera, FrontRenderTarget.Type Like)[] inner =
    [
        (CameraType.ScreenEffectRT, FrontRenderTarget.Type.kField),
        (CameraType.ScreenEffectBirdViewRT, FrontRenderTarget.Type.kBirdViewPreRender),
        (CameraType.UppperTransparentRT, FrontRenderTarget.Type.kField),
        (CameraType.CeilTransparentRT, FrontRenderTarget.Type.kField),
        (CameraType.BirdViewUppperTransparentRT, FrontRenderTarget.Type.kBirdViewPreRender),
        (CameraType.BirdViewCeilTransparentRT, FrontRenderTarget.Type.kBirdViewPreRender),
        (CameraType.Effect1, FrontRenderTarget.Type.kBattle),
        (CameraType.Effect2, FrontRenderTarget.Type.kBattle),
        (CameraType.Effect3, FrontRenderTarget.Type.kBattle),
        (CameraType.Effect4, FrontRenderTarget.Type.kBattle),
    ];

    /// <summary>
    /// Filled once in OnWake in the order of the enum; before that no camera can be looked up.
    /// </summary>
    [MayBeEmpty]
    readonly LiveList<SceneCamera> cameras = new();
    bool screenSizeIsChanged;

    /// <summary>Clears the overlay before the cameras that share it, whichever of them are on.</summary>
    partial SceneCamera overlayGround { get; set; }

    /// <summary>A picture behind the game.</summary>
    partial Picture backdrop { get; set; }

    /// <summary>Shows the finished picture in the window.</summary>
    partial Picture composition { get; set; }

    public SceneCamera GetCamera(CameraType type) => cameras[(int)type]!;

    /// <summary>
    /// Takes 0 or 1 for both arguments: index 1 with isBird 1 adds 3 to UppperTransparentRT and
    /// gives BirdViewCeilTransparentRT.
    /// </summary>
    public SceneCamera GetTransparentRTCamera(int index, int isBird) => GetCamera(CameraType.UppperTransparentRT + index + 2 * isBird);

    public SceneCamera CameraFieldMain => GetCamera(CameraType.FieldMain);
    public SceneCamera CameraEvent => GetCamera(CameraType.Event);
    public SceneCamera CameraUI => GetCamera(CameraType.UI);
    public SceneCamera CameraBattle => GetCamera(CameraType.Battle);
    public SceneCamera CameraBattleBackGround => GetCamera(CameraType.BattleBackGround);
    public SceneCamera CameraBirdView => GetCamera(CameraType.BirdView);
    public SceneCamera CameraFieldMainRT => GetCamera(CameraType.FieldMainRT);
    public SceneCamera CameraFieldTileMap => GetCamera(CameraType.FieldTileMap);
    public SceneCamera CameraFieldMinimapRT => GetCamera(CameraType.FieldMinimapRT);
    public SceneCamera ScriptEditorMapPreviewRT => GetCamera(CameraType.ScriptEditorMapPreviewRT);
    public SceneCamera ScreenEffectRT => GetCamera(CameraType.ScreenEffectRT);
    public SceneCamera ScreenEffectBirdViewRTCamera => GetCamera(CameraType.ScreenEffectBirdViewRT);
    public SceneCamera CameraFrontFilter => GetCamera(CameraType.FrontFilter);
    public SceneCamera CameraMiniGame => GetCamera(CameraType.MiniGame);

    /// <summary>True in the frame in which the window took another size.</summary>
    public bool ScreenSizeIsChanged() => screenSizeIsChanged;

    /// <summary>The cameras of a scene; all others that scenes use go off.</summary>
    public void ShowOnly(params ReadOnlySpan<CameraType> shown)
    {
        // A type outside the choices is not touched, even if it is passed in; with no types at
        // all, every choice goes off.
        foreach (var type in choices)
            GetCamera(type).Node.Active = shown.Contains(type);
    }

    protected override void OnWake()
    {
        if (!CheckInstance())
            return;
        // A missing node stops the game here, since leaving it out would shift the index of each
        // camera after it.
        foreach (var type in Enum.GetValues<CameraType>())
            cameras.Add(
                Node.Find(type.ToString())?.Get<SceneCamera>() ?? throw new InvalidOperationException($"{Node.Name} has no camera {type}")
            );
        Canvas.Widest = FrontRenderTarget.WidestAspectRatio;
        FrontRenderTarget.ResetScreenSize();
        ResetRenderTargets();
        composition.Material = new(Shader.Named("Vorn/Composition"));
        // Registering also sets the overlay picture and the visible part of the game's picture on
        // the material, so the sizes have to be known by now.
        PostProcessLite.RegisterMaterial(composition.Material);
        FrontRenderTarget.RegisterMaterial(composition.Material);
        BackdropTarget.RegisterTransform(backdrop.Node);
        Fit();
    }

    protected override void OnStart()
    {
        // Needs the material from OnWake, without which no game picture would be chosen. It also
        // turns the battle and effect cameras off.
        FrontRenderTarget.SetFieldTarget(false, false);
        CalcCameraEventSize();
    }

    protected override void OnUpdate()
    {
        // The check itself refits the shared pictures and returns false just once per change, so
        // the flag lasts until the next update. A minimised window counts as unchanged.
        screenSizeIsChanged = !FrontRenderTarget.CheckScreenSize();
        if (!screenSizeIsChanged)
            return;
        FitInnerTargets();
        Fit();
        CalcCameraEventSize();
    }

    protected override void OnLateUpdate() => PostProcessLite.Simplify();

    public void ResetRenderTargets()
    {
        foreach (var (target, camera) in s_render_targets)
            GetCamera(camera).Target = FrontRenderTarget.GetRenderTex(target);
        overlayGround.Target = FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kOverlay);
        FitInnerTargets();
    }

    void FitInnerTargets()
    {
        foreach (var (camera, like) in inner)
        {
            // An existing picture is remade rather than replaced, so that whoever holds it keeps
            // the right one.
            var (owner, size) = (GetCamera(camera), FrontRenderTarget.GetRenderTex(like));
            if (owner.Target is { } target)
                target.Remake(size.Width, size.Height);
            else
                owner.Target = new(camera.ToString(), size.Width, size.Height);
        }
        var map = Map.MapConstants.MinimapSize;
        // Its size does not depend on the window, so it is made once and then left alone.
        CameraFieldMinimapRT.Target ??= new("Minimap", (int)map.X, (int)map.Y);
    }

    /// <summary>Between 4:3 and 21:9 the game fills the window; otherwise it has bars around it.</summary>
    void Fit()
    {
        // Boxes are measured in units of which the window is 1080 high. At 2560 by 1080 the
        // backdrop becomes 2520 wide, the limit of 21:9, and the composition 2560. At 1920 by 1200
        // the effective width is about 2133, more than the window has, so the smaller 1920 is
        // taken and becomes 1728.
        var (screen, (width, height)) = (FrontRenderTarget.GetEffectiveScreenSize(), Window.Size);
        float unit = 1080f / height;
        backdrop.Box.Size = new System.Numerics.Vector2(Math.Min(screen.X, width), screen.Y) * unit;
        composition.Box.Size = new System.Numerics.Vector2(width, height) * unit;
    }

    /// <summary>Its pictures are as large as those of the field.</summary>
    public void CalcCameraEventSize() => CameraEvent.HalfHeight = 90 * Window.Size.Height / FrontRenderTarget.GetScreenSize().Y;
}
