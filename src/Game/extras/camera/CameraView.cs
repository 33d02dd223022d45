using System.Numerics;
using Engine;
using Vorn.Camera;

namespace Vorn.UI;

/// <summary>Lets the player's camera film, and shows its picture behind the game: upright, as in a mirror if it faces him, and so large that it fills the window.</summary>
public sealed class CameraView : IDisposable
{
    const int placeholder = 16; // pixels; some cameras begin with such a picture

    CameraFeed? feed;
    CameraDevice? device;
    int index;

    public bool IsOn => feed is not null;

    /// <summary>The first picture has come.</summary>
    public bool IsSeen { get; private set; }

    /// <summary>None came, and none will.</summary>
    public bool HasFailed { get; private set; }

    public void Start()
    {
        if (IsOn)
            return;
        var all = Device.Cameras;
        device = all.Count > 0 ? all[index % all.Count] : null;
        feed = device?.Open();
        HasFailed = feed is null;
    }

    /// <summary>Films with the next one; after the last comes the first.</summary>
    public void Next()
    {
        if (!IsOn || Device.Cameras.Count < 2)
            return;
        Stop();
        index = (index + 1) % Device.Cameras.Count;
        Start();
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (feed is not { } film)
            return;
        film.Update();
        if (film.IsOver)
        {
            Stop();
            HasFailed = true;
            return;
        }
        if (film.Picture is not { } picture || picture.Width <= placeholder && picture.Height <= placeholder)
            return;
        IsSeen = true;
        BackdropTarget.SetTexture(picture);
        BackdropTarget.SetMerginUV(Margin(new(picture.Width, picture.Height), FrontRenderTarget.GetScreenSize()));
        if (BackdropTarget.Transform is { } node)
        {
            node.Turn = new(0, 0, -film.Turn);
            node.Scale = new(device is { FacesPlayer: true } ? -1 : 1, 1, 1);
        }
        BackdropTarget.Enable(true);
    }

    /// <summary>What is cut off at each side, and above and below, as parts of the picture.</summary>
    public static Vector2 Margin(Vector2 picture, Vector2 screen)
    {
        float wide = picture.X / picture.Y - screen.X / screen.Y;
        return wide > 0 ? new((picture.X - picture.Y * screen.X / screen.Y) / (2 * picture.X), 0)
            : wide < 0 ? new(0, (picture.Y - picture.X * screen.Y / screen.X) / (2 * picture.Y))
            : default;
    }

    public void Stop()
    {
        if (feed is null)
            return;
        feed.Dispose();
        (feed, IsSeen) = (null, false);
        BackdropTarget.SetTexture(null);
        if (BackdropTarget.Transform is { } node)
            (node.Turn, node.Scale) = (default, Vector3.One);
        BackdropTarget.Enable(false);
    }

    /// <summary>The player has been told that there is no picture.</summary>
    public void Forget() => HasFailed = false;

    public void Dispose() => Stop();
}
