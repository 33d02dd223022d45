using Engine;

namespace System.UIHelper.Components;

/// <summary>On the list of a drop-down: opens it where the chosen entry is in view, and lets the wheel move it by whole entries.</summary>
public sealed partial class DropdownEnhancer : Component
{
    string viewportName = "Viewport",
        contentName = "Content",
        itemName = "Item";
    int valueOffset;

    protected override void OnStart()
    {
        if (
            Node.Find(viewportName)?.Box is not { } viewport
            || viewport.Node.Find(contentName)?.Box is not { } content
            || content.Node.Find(itemName)?.Box is not { } item
        )
            return;
        if (Node.Get<ScrollArea>() is not { } list || Node.Above<DropDown>() is not { } dropDown)
            return;
        float seen = viewport.Measured.Y > 0 ? viewport.Measured.Y : Box.Of(Node).Measured.Y,
            all = content.Measured.Y,
            row = item.Measured.Y;
        if (seen >= all)
            return;
        list.Position = list.Position with { Y = Math.Clamp(1 - row * (dropDown.Value + valueOffset) / (all - seen), 0, 1) };
        list.Sensitivity = row;
    }
}
