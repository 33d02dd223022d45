using Engine;

namespace Vorn.UI;

/// <summary>The way back from any screen, for fingers.</summary>
public sealed partial class BackButton : Component
{
    public void Back() => Node.Above<MenuScreen>()?.Back();
}
