using Engine;

namespace Vorn.UI.Gps;

/// <summary>One of several pictures; the template has all of them, in the order of <see cref="IconType"/>.</summary>
public sealed partial class GpsSign : Component
{
    public void Show(IconType type)
    {
        for (int i = 0; i < Node.Children.Length; i++)
            Node.Children[i].Active = i == (int)type;
    }
}
