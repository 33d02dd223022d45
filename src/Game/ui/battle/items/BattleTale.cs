using Engine;

namespace Vorn.UI.KeyInput;

/// <summary>The paper over a fight's lists: what the thing under the cursor does, and whom it meets.</summary>
public sealed partial class BattleTale : Component
{
    partial Label descriptionText { get; set; }
    partial Label whomText { get; set; }

    public void Tell(string? what, string whom = "") => (descriptionText.Text, whomText.Text) = (what ?? "", whom);
}
