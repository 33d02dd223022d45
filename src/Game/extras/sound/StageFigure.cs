using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Somebody on the stage of the barrel organ. The pictures of people who walk look to the left; who comes towards them is turned round.</summary>
public sealed partial class StageFigure : Component
{
    const float stepTime = .25f,
        stepHeight = 4;
    const string standing = "WalkL_00",
        stepping = "WalkL_01";

    float walked,
        ground;
    string pose = "";

    partial Picture picture { get; set; }

    /// <summary>The template says so.</summary>
    public bool ComesFromLeft { get; set; }

    /// <summary>The group of the pictures.</summary>
    public string Group { get; private set; } = "";
    internal string Shown => pose;
    public float Width => picture.Box.Measured.X;
    public float Height => picture.Box.Measured.Y;

    public float X
    {
        get => picture.Box.Offset.X;
        set => picture.Box.Offset = picture.Box.Offset with { X = value };
    }

    /// <summary>Above the ground.</summary>
    public float Y
    {
        get => picture.Box.Offset.Y - ground;
        set => picture.Box.Offset = picture.Box.Offset with { Y = ground + value };
    }

    protected override void OnWake() => ground = picture.Box.Offset.Y;

    public void Become(string group)
    {
        (Group, pose) = (group, "");
        Stand();
    }

    /// <summary>Who lacks this pose keeps the one before.</summary>
    public void Pose(string name, bool isTurned = false)
    {
        Node.Scale = Node.Scale with { X = isTurned != ComesFromLeft ? -1 : 1 };
        if (pose == name || AssetSet.Get<Sprite>(Group, name) is not { } sprite)
            return;
        pose = name;
        picture.Sprite = sprite;
        picture.TakeNativeSize();
    }

    public void Stand()
    {
        Pose(standing);
        Y = 0;
    }

    /// <summary>A frame of walking, wherever that leads.</summary>
    public void Walk()
    {
        walked = (walked + Clock.Delta) % (2 * stepTime);
        bool isStep = walked >= stepTime;
        Pose(isStep ? stepping : standing);
        Y = isStep ? stepHeight : 0;
    }
}
