using Engine;

namespace Vorn.Map;

/// <summary>May give a picture of the map another size, in units, before it is taken.</summary>
public delegate void ScreenShotOverrideChangeSize(
    float cameraHeight,
    float aspect,
    ref float width,
    ref float height,
    ref float orthographicSize
);

/// <summary>Still pictures of the map, for the way into battles, for the large map, and as texts in saved games. The last one is kept until the next.</summary>
public sealed partial class MapScreenShotProcedure
{
    const int kLongestSide = 4096;

    FieldPictures? pictures;

    static readonly Kept<MapScreenShotProcedure> own = new(static () => new());
    public static MapScreenShotProcedure Instance => own.Value;

    public partial Texture? ScreenShotTexture { get; private set; }

    public void Init(FieldPictures pictures) => this.pictures = pictures;

    public void Destroy()
    {
        pictures = null;
        Keep(null);
    }

    void Keep(Texture? picture)
    {
        ScreenShotTexture?.Destroy();
        ScreenShotTexture = picture;
    }

    public void RunScreenShot(float scale, int cullingMask, int loopType, ScreenShotOverrideChangeSize? overrideCallback) =>
        Run(null, scale, cullingMask, loopType, false, overrideCallback);

    /// <summary>Only a part of what is seen then, in pixels from the lower left.</summary>
    public void RunScreenShot(Area trimRect, float scale, int cullingMask, int loopType, bool whole) =>
        Run(trimRect, scale, cullingMask, loopType, whole, null);

    void Run(Area? part, float scale, int cullingMask, int loopType, bool whole, ScreenShotOverrideChangeSize? overrideCallback)
    {
        var seen = (pictures ?? throw new InvalidOperationException("There is no field to take a picture of")).ScreenShot(
            scale,
            cullingMask,
            loopType,
            whole,
            overrideCallback
        );
        try
        {
            var (left, bottom, width, height) = part is { } p
                ? ((int)p.X, (int)p.Y, (int)p.Width, (int)p.Height)
                : (0, 0, seen.Width, seen.Height);
            if (left < 0 || bottom < 0 || left + width > seen.Width || bottom + height > seen.Height)
                throw new ArgumentOutOfRangeException(nameof(part), part, $"The picture has {seen.Width}x{seen.Height} pixels");
            byte[] all = seen.Read(),
                pixels = new byte[width * height * 4];
            for (int y = 0; y < height; y++)
                all.AsSpan(((bottom + y) * seen.Width + left) * 4, width * 4).CopyTo(pixels.AsSpan(y * width * 4));
            for (int i = 3; i < pixels.Length; i += 4)
                pixels[i] = 255;
            Keep(new("map picture", width, height, pixels));
        }
        finally
        {
            seen.Destroy();
        }
    }

    /// <summary>On any thread. After the ending nothing is to be seen, which is a picture, too.</summary>
    public static string SavePictureToString(byte[]? pixels)
    {
        const int width = Camera.FrontRenderTarget.kSlotWidth,
            height = Camera.FrontRenderTarget.kSlotHeight;
        return Convert.ToBase64String(Texture.ToPng(width, height, pixels ?? new byte[width * height * 4]));
    }

    /// <summary>Saved games come from outside: null for a text that is no picture.</summary>
    public static Texture? StringToTexture(string text)
    {
        byte[] png = new byte[text.Length];
        return Convert.TryFromBase64String(text, png, out int length)
            ? Texture.FromPng("stored picture", png[..length], kLongestSide)
            : null;
    }
}
