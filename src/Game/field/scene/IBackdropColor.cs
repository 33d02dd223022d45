using Engine;

namespace Vorn.Map;

/// <summary>The colour behind the map, for scripts.</summary>
public interface IBackdropColor
{
    void ColorFade(Color fromColor, Color toColor, float fadeTime);
    bool IsCompleted();
    Color GetBaseColor();
    Color GetCurrentColor();
}
