using Engine;

namespace Vorn.UI;

/// <summary>A small window on top of everything. It is made for one question and gone after it.</summary>
public abstract partial class Popup : Component
{
    /// <summary>Dims what lies behind all popups.</summary>
    partial Node? filterObject { get; set; }
    public bool IsOpen { get; private set; }

    public void SetFilter(Node? filter) => filterObject = filter;

    public void SetFilterActive(bool isActive) => filterObject?.Active = isActive;

    public virtual void Open()
    {
        Node.Active = IsOpen = true;
        SetFilterActive(true);
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        Node.Active = IsOpen = false;
        PopupManager.Instance?.Hide(this);
        Node.Destroy();
    }
}
