using Engine;

namespace Vorn.Pad;

/// <summary>The pictures of the lever on a touch screen's pad. The last of the figures is the character itself, those before it are its outline.</summary>
public sealed partial class CenterLeverView : Component
{
    public partial Picture? bgImage { get; set; }
    public partial Node? charaImageParent { get; set; }
    public LiveList<Picture> charaImageList { get; } = new();

    /// <summary>By the kind of ground behind them.</summary>
    public LiveList<Sprite> noTouchedSprite { get; } = new();
    public LiveList<Sprite> touchedSprite { get; } = new();
    public List<Color> outlineColors { get; } = [];
    public partial Material? originSilhouetteMaterial { get; set; }
    public partial Material? originCenterCharaMaterial { get; set; }
    public partial Sprite? maskSprite { get; set; }
}
