using Engine;

namespace Vorn.UI;

/// <summary>A small window on top of everything. It is made for one question and gone after it.</summary>
public abstract partial class Popup : Component
{
    public bool IsOpen { get; private set; }

    /// <summary>Nothing was asked since. Only then the player answers this one.</summary>
    public bool IsOnTop { get; private set; }

    /// <summary>Whether what lies behind all popups gets darker.</summary>
    public virtual bool Dims => true;

    public virtual void Open()
    {
        Node.Active = IsOpen = true;
        PopupManager.Instance?.Arrange();
    }

    internal void SetOnTop(bool isOnTop)
    {
        IsOnTop = isOnTop;
        (Node.Get<Group>() ?? Node.Add<Group>()).TakesHits = isOnTop;
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        Node.Active = IsOpen = IsOnTop = false;
        PopupManager.Instance?.Arrange();
        Node.Destroy();
    }
}
