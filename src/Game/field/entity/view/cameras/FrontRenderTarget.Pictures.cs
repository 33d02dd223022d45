using System.Numerics;
using Engine;
using Kind = Vorn.Camera.CommonCamera.CameraType;

namespace Vorn.Camera;

/// Pictures taken of the game: behind menus, for saved games, and at other scales.
partial class FrontRenderTarget
{
    internal const int kSlotWidth = 320,
        kSlotHeight = 180;

    /// <summary>What menus show behind them. It is kept from one to the next: the card may need longer than a frame for a new one.</summary>
    static partial RenderTarget? menuBackground { get; set; }

    /// <summary>Zooms the field in or out: the picture gets as many pixels as it then needs. Lasts until the window changes its size.</summary>
    public static void SetCameraRTScale(Type type, SceneCamera camera, float scale, Action<RenderTarget>? onChangeRTScale = null)
    {
        const int half = kBasicScreenVerticalResolution / 2;
        float rows = Height(type) * scale;
        int size =
            rows > kBasicScreenVerticalResolution
                ? (int)MathF.Ceiling(rows / kBasicScreenVerticalResolution) * half
                : half / (int)MathF.Floor(kBasicScreenVerticalResolution / rows);
        var target = GetRenderTex(type);
        if (size != camera.HalfHeight)
        {
            camera.HalfHeight = size;
            target.Remake((int)(GetSize(type).X * 2 * size / GetSize(type).Y), 2 * size);
        }
        onChangeRTScale?.Invoke(target);
    }

    /// <summary>Shows a part of the game's picture in place of all of it.</summary>
    public static void SetMainRenderTexScale(Vector2 textureScale, Vector2 textureOffset) =>
        Material?.SetPart(kMainGameTexName, new(textureOffset.X, textureOffset.Y, textureScale.X, textureScale.Y));

    /// <summary>Takes one that nobody sees: the card's first takes longer than a frame.</summary>
    public static void PrepareMenuBackground()
    {
        var game = Material!.Texture(kMainGameTexName);
        SetMenuBackground();
        Material.Set(kMainGameTexName, game);
    }

    static RenderTarget MakeMenuBackground()
    {
        var size = GetEffectiveScreenSize();
        var picture = menuBackground ??= new("menu background", (int)size.X, (int)size.Y) { Filter = Filter.Smooth };
        picture.Remake((int)size.X, (int)size.Y);
        return picture;
    }

    /// <summary>A still picture of the game without the overlay takes the game's place, until that is chosen again.</summary>
    public static void SetMenuBackground()
    {
        Now.stillLook = (Material)Material!.Clone();
        // What belongs to the screen comes once the picture is shown.
        Now.stillLook["_MainGameUL"] = 0;
        Now.stillLook["_MainGameUH"] = 1;
        Now.stillLook["_MainGameVL"] = 0;
        Now.stillLook["_MainGameVH"] = 1;
        (
            Now.stillLook["_Brightness"],
            Now.stillLook["FAKE_CRT"],
            Now.stillLook["_OverlayAlpha"],
            Now.stillLook["PLAIN"],
            Now.stillLook["WHOLE_PIXELS"]
        ) = (1, 0, 0, 0, 0);
        TakeMenuBackground(MakeMenuBackground());
    }

    /// <summary>If it is still shown, nothing is from now on.</summary>
    public static void DropMenuBackground()
    {
        if (menuBackground is { } picture && Material?.Texture(kMainGameTexName) == picture)
            Material.Set(kMainGameTexName, null);
    }

    static void TakeMenuBackground(RenderTarget picture)
    {
        var game = GetRenderTex(Now.currentType);
        Now.stillLook!.Set(kMainGameTexName, game);
        var view = new Node("still picture") { Layer = Layer.SettingUp }.Add<SpriteView>();
        view.Sprite = new(Texture.White, new(0, 0, 32, 32), new(.5f));
        view.Material = Now.stillLook;
        view.Node.Scale = new((float)picture.Width / picture.Height, 1, 1);
        var camera = view.Node.Add<SceneCamera>();
        (camera.Mask, camera.HalfHeight) = (1 << (int)Layer.SettingUp, 16);
        camera.Draw(picture);
        view.Node.DestroyNow();
        Material?.Set(kMainGameTexName, picture);
    }

    /// <summary>The window has another size: what does not draw by itself now has to be drawn again.</summary>
    static void RenewPictures()
    {
        if (!CommonCamera.IsAvailable || menuBackground is not { } picture || Material?.Texture(kMainGameTexName) != picture)
            return;
        if (!IsFieldAwake)
            return; // there would be nothing on it
        DrawGame();
        TakeMenuBackground(MakeMenuBackground());
    }

    /// <summary>Behind the pause and the maps it rests, and its last picture stays.</summary>
    static bool IsFieldAwake => UI.MenuManager.s_menu_accessor?.FieldMapIsActive() != false;

    /// <summary>As it is now; what was drawn last may be another map.</summary>
    static void DrawGame()
    {
        foreach (
            var type in Now.currentType == Type.kBattle ? (ReadOnlySpan<Kind>)[Kind.BattleBackGround, Kind.Battle]
            : Now.currentType == Type.kBirdView ? [Kind.FieldMainRT, Kind.BirdView]
            : [Kind.FieldTileMap]
        )
            CommonCamera.Instance!.GetCamera(type).Draw();
    }

    /// <summary>The game as a saved one shows it: 16:9, in the pixels of the field. Belongs to the caller.</summary>
    public static Texture CreateSaveScreenShot() => new("save", kSlotWidth, kSlotHeight, TakeSavePicture());

    /// <summary>Only its pixels.</summary>
    public static byte[] TakeSavePicture()
    {
        if (IsFieldAwake)
            DrawGame();
        var game = GetRenderTex(Now.currentType);
        using var small = new Passing(new("small", kSlotWidth, kSlotHeight) { Filter = IsNarrow ? Filter.Smooth : Filter.Point });
        game.CopyTo(small.Target, SavedPart(game));
        byte[] shot = small.Target.Read();
        for (int i = 3; i < shot.Length; i += 4)
            shot[i] = byte.MaxValue; // nothing shines through the field
        return shot;
    }

    const float kSlotShape = (float)kSlotWidth / kSlotHeight;
    static bool IsNarrow => GetAspectRatio() < kSlotShape;

    /// <summary>In a wide window the part that has the player in it; a narrow one loses some of its ground and sky.</summary>
    static Area SavedPart(RenderTarget game)
    {
        if (IsNarrow)
        {
            float height = game.Width / kSlotShape;
            return new(0, (game.Height - height) / 2, game.Width, height);
        }
        float rows = CommonCamera.Instance!.CameraFieldMain.HalfHeight * 2,
            margin = rows * (GetAspectRatio() - kSlotShape) / 2,
            left = margin + rows * kSlotShape * CalcMainGameOffset(margin, kSlotShape),
            width = game.Height * kSlotShape;
        return new(Math.Clamp(left * game.Height / rows, 0, Math.Max(0, game.Width - width)), 0, width, game.Height);
    }

    /// <summary>All that the window shows, in its pixels. Belongs to the caller.</summary>
    public static RenderTarget TakeScreen()
    {
        var (width, height) = Window.Size;
        var picture = new RenderTarget("screen", width, height) { Filter = Filter.Point };
        CommonCamera.Instance!.CameraFrontFilter.Draw(picture);
        return picture;
    }

    readonly struct Passing(RenderTarget target) : IDisposable
    {
        public RenderTarget Target => target;

        public void Dispose() => target.DestroyNow();
    }
}
