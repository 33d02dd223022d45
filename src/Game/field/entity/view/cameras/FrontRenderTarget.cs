using System.Numerics;
using Engine;
using Kind = Vorn.Camera.CommonCamera.CameraType;

namespace Vorn.Camera;

/// <summary>
/// The pictures that make up the screen: the game's own in large pixels, and the overlay in those of the window. They exist in the shapes 4:3, 16:9
/// and 21:9; a window between two of them shows a part of the wider one, which follows the player.
/// </summary>
public static partial class FrontRenderTarget
{
    public enum Type
    {
        kOverlay,
        kField,
        kBirdView,
        kBattle,
        kBirdViewPreRender,
    }

    /// <summary>The part of the game's picture that is seen, from its left to its right edge, and how far it was moved for the player's sake.</summary>
    readonly record struct Values(float ofs, float ul, float uh);

    const int kBasicScreenVerticalResolution = 1080,
        kSafeWidth = 32;
    const string kMainGameTexName = "_MainGameTex",
        kOverlayTexName = "_OverlayTex";

    /// <summary>Rows of a screen with 1080 for each row of the picture.</summary>
    static readonly int[] ppu = [1, 6, 2, 5, 3];
    static readonly (int X, int Y)[] s_aspect_ratio_candidates = [(4, 3), (16, 9), (21, 9)];

    internal static float WidestAspectRatio => (float)s_aspect_ratio_candidates[^1].X / s_aspect_ratio_candidates[^1].Y;

    sealed class State
    {
        public readonly LiveList<RenderTarget> targets = new();
        public Vector2 currentScreenSize;
        public (int X, int Y) currentAspectRatio = (16, 9);
        public bool isPortrait;
        public Values current = new(0, 0, 1);
        public Values? pushed;
        public float targetX;
        public Type currentType = Type.kField,
            prevType = Type.kField;
        public Material? material;

        /// <summary>Blur and colours as they were when the menus' picture was taken; they are part of it.</summary>
        public Material? stillLook;
    }

    static readonly Kept<State> kept = new(static () => new());
    static State Now => kept.Value;
    static partial Texture? previousMainGameTexture { get; set; }

    public static Material? Material
    {
        get => Now.material;
        private set => Now.material = value;
    }

    /// <summary>What puts the pictures together.</summary>
    public static void RegisterMaterial(Material material)
    {
        Material = material;
        material.Set(kOverlayTexName, GetRenderTex(Type.kOverlay));
        CalcMainGameUV();
    }

    public static RenderTarget GetRenderTex(Type t)
    {
        if (Now.targets.Count == 0)
            ResetScreenSize();
        return Now.targets[(int)t]!;
    }

    public static int GetPPU(Type t) => ppu[(int)t];

    public static Vector2 GetSize(Type t) =>
        t == Type.kOverlay ? new(Window.Size.Width, Window.Size.Height) : Height(t) * new Vector2(GetAspectRatio(), 1);

    static int Height(Type t) => kBasicScreenVerticalResolution / ppu[(int)t];

    public static void ClearRenderTex(Type t) => GetRenderTex(t).Clear(Color.Clear);

    public static float GetAspectRatio() => (float)Now.currentAspectRatio.X / Now.currentAspectRatio.Y;

    public static Vector2 GetScreenSize() => Now.currentScreenSize;

    public static float GetEffectiveScreenWidth() => Now.currentScreenSize.Y * GetAspectRatio();

    public static Vector2 GetEffectiveScreenSize() => new(GetEffectiveScreenWidth(), Now.currentScreenSize.Y);

    public static float GetMainGameLeftOffset() => Now.current.ofs * GetEffectiveScreenWidth();

    public static bool ScreenIsNarrowerThan4vs3() => Window.Size.Width * 3 < Window.Size.Height * 4;

    /// <summary>False when the window has another size than before; everything has been fitted to it then.</summary>
    public static bool CheckScreenSize()
    {
        var (size, portrait) = GetCurrentScreenSize();
        if (portrait == Now.isPortrait && Vector2.DistanceSquared(size, Now.currentScreenSize) < 1e-10f)
            return true;
        ResetScreenSize();
        CalcMainGameUV();
        return false;
    }

    static (Vector2 Size, bool IsPortrait) GetCurrentScreenSize()
    {
        var (width, height) = Window.Size;
        if (width < 1 || height < 1)
            return (Now.currentScreenSize, Now.isPortrait); // while it is minimised
        return ScreenIsNarrowerThan4vs3() ? (new(width, width * 9 / 16f), true) : (new(width, height), false);
    }

    /// <summary>Whoever draws into a picture or shows it keeps it; only its size changes.</summary>
    internal static void ResetScreenSize()
    {
        (Now.currentScreenSize, Now.isPortrait) = GetCurrentScreenSize();
        float ratio = Now.currentScreenSize.X / Now.currentScreenSize.Y;
        Now.currentAspectRatio = Array.Find(s_aspect_ratio_candidates, r => (float)r.X / r.Y >= ratio) is { X: > 0 } fitting
            ? fitting
            : s_aspect_ratio_candidates[^1];
        foreach (var type in Enum.GetValues<Type>())
        {
            var size = GetSize(type);
            if (Now.targets[(int)type] is { } target)
                target.Remake((int)size.X, (int)size.Y);
            else
                Now.targets.Add(new(type.ToString()[1..], (int)size.X, (int)size.Y));
        }
        RenewPictures();
    }

    /// <summary>The game is cut off at its sides, or has bars around it; what lies over it always has all of the window.</summary>
    static void CalcMainGameUV()
    {
        float width = Now.currentScreenSize.X / GetEffectiveScreenWidth() / 2,
            height = Window.Size.Height / Now.currentScreenSize.Y / 2;
        (Now.current, Now.pushed) = (new(0, .5f - width, .5f + width), null); // the former view was that of another shape
        PostProcessLite.SetMainGameVerticalSamplingRange(.5f - height, .5f + height);
        UpdateMainGameUV();
    }

    static void UpdateMainGameUV() =>
        PostProcessLite.SetMainGameHorizontalSamplingRange(Now.current.ofs + Now.current.ul, Now.current.ofs + Now.current.uh);

    /// <summary>Keeps a place of the field in view where the window cuts the picture off.</summary>
    public static void UpdateMainGameArea(float targetPosX, float safeWidth = kSafeWidth)
    {
        Now.targetX = targetPosX;
        if (Now.current.ul <= 0)
            return;
        float offset = CalcMainGameOffset(safeWidth: safeWidth);
        if (offset == Now.current.ofs)
            return;
        Now.current = Now.current with { ofs = offset };
        UpdateMainGameUV();
    }

    public static float CalcMainGameOffset(float? mergin = null, float? aspect = null, float safeWidth = kSafeWidth)
    {
        var camera = CommonCamera.Instance!.CameraFieldMain;
        float place = camera.ToScreen(new(Now.targetX, 0, 0)).X,
            view = (aspect ?? camera.Aspect) * camera.HalfHeight * 2,
            crop = mergin ?? view * Now.current.ul;
        if (crop > place - safeWidth)
            return (Math.Max(place - safeWidth, 0) - crop) / view;
        return place + safeWidth > view - crop ? (Math.Min(view, place + safeWidth) - (view - crop)) / view : 0;
    }

    /// <summary>Looks at the middle again until the former view is taken back.</summary>
    public static void PushMainGameArea()
    {
        Now.pushed ??= Now.current;
        Now.current = Now.current with { ofs = 0 };
        UpdateMainGameUV();
    }

    public static void PopMainGameArea()
    {
        (Now.current, Now.pushed) = (Now.pushed ?? Now.current, null);
        UpdateMainGameUV();
    }

    public static Vector2 ConvertScreenPosToMainGamePos(Vector2 p, Type cameraType)
    {
        var (seen, picture) = (GetEffectiveScreenSize(), GetSize(cameraType));
        return new Vector2(Into(p.X + GetMainGameLeftOffset(), seen.X, Window.Size.Width), Into(p.Y, seen.Y, Window.Size.Height))
            * picture
            / seen;
        static float Into(float i, float c, float r) => r == c ? i : Math.Clamp(i - (r - c) / 2, 0, c);
    }

    public static Vector2 ConvertMainGamePosToScreenPos(Vector2 p, Type cameraType)
    {
        var (seen, picture) = (GetEffectiveScreenSize(), GetSize(cameraType));
        return p * seen / picture
            + (new Vector2(Window.Size.Width, Window.Size.Height) - seen) / 2
            - new Vector2(GetMainGameLeftOffset(), 0);
    }

    /// <summary>Chooses the picture of the game that is on the screen.</summary>
    public static void SetMainRenderTex(Type t, bool force, bool keepPreviousTexture)
    {
        if (
            Material is null
            || Material.Texture(kMainGameTexName) is { } shown && !force && t == Now.currentType && shown == GetRenderTex(t)
        )
            return;
        if (keepPreviousTexture)
            previousMainGameTexture = Material.Texture(kMainGameTexName);
        Material.Set(kMainGameTexName, GetRenderTex(t));
        (Now.prevType, Now.currentType) = (Now.currentType, t);
        PostProcessLite.SetFakeCRT(PostProcessLite.GetFakeCRT());
        PostProcessLite.SetMainGameColorDiffuseDistanceBias((t == Type.kBattle ? 2 : 1) * GetPPU(t));
    }

    /// <summary>The next game begins on the field, though the last one may have ended in a fight.</summary>
    public static void ResetMainGameTarget() => SetMainRenderTex(Type.kField, true, false);

    public static void SetFieldTarget(bool birdView, bool force)
    {
        SetMainRenderTex(birdView ? Type.kBirdView : Type.kField, force, false);
        Switch(true, Kind.FieldMain);
        Switch(!birdView, Kind.FieldTileMap);
        Switch(birdView, Kind.BirdView, Kind.FieldMainRT);
        Switch(false, Kind.Battle, Kind.BattleBackGround, Kind.Effect1, Kind.Effect2, Kind.Effect3, Kind.Effect4);
    }

    public static void SetBattleTarget(bool isForceOverriteTexture, bool isKeepPreviousTexture)
    {
        SetMainRenderTex(Type.kBattle, isForceOverriteTexture, isKeepPreviousTexture);
        Switch(true, Kind.Battle, Kind.BattleBackGround, Kind.Effect1, Kind.Effect2, Kind.Effect3, Kind.Effect4);
        SetMenuBackgroundTarget();
    }

    public static void SetMenuBackgroundTarget() => Switch(false, Kind.FieldMain, Kind.FieldTileMap, Kind.BirdView, Kind.FieldMainRT);

    static void Switch(bool on, params ReadOnlySpan<Kind> types)
    {
        foreach (var type in types)
            CommonCamera.Instance!.GetCamera(type).Node.Active = on;
    }
}
