using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A camera that can film the player or what is before him.</summary>
/// <param name="Open">Begins to film; nothing when that is not possible. Belongs to the caller.</param>
public sealed record CameraDevice(string Name, bool FacesPlayer, Func<CameraFeed?> Open);

/// <summary>The moving picture of a camera.</summary>
public abstract class CameraFeed : IDisposable
{
    /// <summary>The last picture; none before the first has come, which may take until the player has allowed it.</summary>
    public Texture? Picture { get; protected set; }

    /// <summary>Degrees by which the picture has to be turned clockwise to stand upright.</summary>
    public int Turn { get; protected set; }

    /// <summary>The player has forbidden it, or the camera is gone: no picture will come any more.</summary>
    public bool IsOver { get; protected set; }

    /// <summary>Once a frame.</summary>
    public abstract void Update();

    /// <summary>Takes the next picture; pixels as textures have them.</summary>
    protected void Show(int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (Picture is null || (Picture.Width, Picture.Height) != (width, height))
        {
            Picture?.Destroy();
            Picture = new("camera", width, height) { Filter = Filter.Smooth };
        }
        Picture.Write(0, 0, width, height, rgba);
    }

    public virtual void Dispose()
    {
        Picture?.Destroy();
        Picture = null;
        GC.SuppressFinalize(this);
    }
}

/// <summary>A camera of the player's system.</summary>
sealed unsafe class SystemCamera : CameraFeed
{
    const int rgba = 4;

    SDL_Camera* camera;
    byte[] pixels = [];

    SystemCamera(SDL_Camera* camera) => this.camera = camera;

    /// <summary>Empty where there are none, or where the system has no way to them.</summary>
    public static IReadOnlyList<CameraDevice> All()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA))
            return [];
        int count;
        var ids = SDL_GetCameras(&count);
        if (ids is null)
            return [];
        var found = new CameraDevice[count];
        for (int i = 0; i < count; i++)
        {
            var id = ids[i];
            found[i] = new(
                SDL_GetCameraName(id) ?? "",
                SDL_GetCameraPosition(id) == SDL_CameraPosition.SDL_CAMERA_POSITION_FRONT_FACING,
                () => Open(id)
            );
        }
        SDL_free((nint)ids);
        return found;
    }

    static SystemCamera? Open(SDL_CameraID id)
    {
        var camera = SDL_OpenCamera(id, null);
        if (camera is not null)
            return new(camera);
        Log.Warn($"The camera can't be opened: {SDL_GetError()}");
        return null;
    }

    public override void Update()
    {
        if (camera is null || IsOver)
            return;
        IsOver = (int)SDL_GetCameraPermissionState(camera) < 0;
        ulong time;
        var frame = IsOver ? null : SDL_AcquireCameraFrame(camera, &time);
        if (frame is null)
            return;
        Turn = (int)SDL_GetFloatProperty(SDL_GetSurfaceProperties(frame), SDL_PROP_SURFACE_ROTATION_FLOAT, 0);
        var plain = SDL_ConvertSurface(frame, SDL_PIXELFORMAT_RGBA32);
        SDL_ReleaseCameraFrame(camera, frame);
        if (plain is null)
            return;
        var (width, height) = (plain->w, plain->h);
        if (pixels.Length != width * height * rgba)
            pixels = new byte[width * height * rgba];
        for (int row = 0; row < height; row++) // from the bottom
            new ReadOnlySpan<byte>((byte*)plain->pixels + (height - 1 - row) * plain->pitch, width * rgba).CopyTo(
                pixels.AsSpan(row * width * rgba)
            );
        SDL_DestroySurface(plain);
        Show(width, height, pixels);
    }

    public override void Dispose()
    {
        if (camera is not null)
            SDL_CloseCamera(camera);
        camera = null;
        base.Dispose();
    }
}
