using Engine;

namespace Vorn.UI
{
    /// <summary>The places on the screen at which message windows stand.</summary>
    public abstract partial class MessageParentControlerBase : Component
    {
        partial Node? upperParent { get; set; }
        partial Node? centerParent { get; set; }
        partial Node? underParent { get; set; }

        public Node? UpperParent => upperParent;
        public Node? CenterParent => centerParent;
        public Node? UnderParent => underParent;

        /// <summary>Called for a tap on the message, where there are taps.</summary>
        public Action? Touched { get; set; }
        public virtual bool IsTouched => false;

        public virtual void SetTouch(bool isOn) { }
    }
}

namespace Vorn.UI.KeyInput
{
    public sealed partial class MessageParentControler : MessageParentControlerBase;
}

namespace Vorn.UI.Touch
{
    /// <summary>Here a tap anywhere goes on with the message.</summary>
    public sealed partial class MessageParentControler : MessageParentControlerBase
    {
        partial Button? touchObject { get; set; }

        public override bool IsTouched => touchObject is { IsRunning: true } && Input.Down(Key.Mouse0);

        public override void SetTouch(bool isOn)
        {
            touchObject?.Clicked = Touched;
            touchObject?.Node.Active = isOn;
        }
    }
}
