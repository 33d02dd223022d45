using System.Numerics;

namespace Vorn.UI;

/// <summary>The lever of a touch screen, moved by a finger that pulls somewhere else on the field.</summary>
public interface ManipulatePad
{
    bool IsManipulate { get; }
    void StartManipulateAxis();
    void ManipulateAxis(Vector2 axis);
    void EndManipulateAxis();
}
