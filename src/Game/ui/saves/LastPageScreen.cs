using Engine;

namespace Vorn.UI.Save
{
    /// <summary>The log as a scene opens it. When the story is over, it asks first whether to sign at all; nobody leaves it without a question.</summary>
    public abstract partial class LastPageScreen : SignScreen
    {
        bool isCompleted;

        /// <summary>Hidden while only the question counts.</summary>
        partial Node content { get; set; }

        protected override bool IsCompleted => isCompleted;

        public void Open(bool isCompleted)
        {
            (this.isCompleted, HasSigned) = (isCompleted, false);
            content.Active = true;
            Open();
            if (isCompleted)
                AskToSign();
        }

        void AskToSign()
        {
            content.Active = false;
            Ask(
                ["MENU_CLEAR_SAVE_CONFIRMATION_1", "MENU_CLEAR_SAVE_CONFIRMATION_2"],
                () => content.Active = true,
                () => Ask(["MENU_CLEAR_SAVE_CONFIRMATION_4"], Close, AskToSign, beginsWithNo: true)
            );
        }

        protected override void Leave()
        {
            bool isWithout = isCompleted && !HasSigned;
            Ask([isWithout ? "MENU_CLEAR_SAVE_CONFIRMATION_4" : "MENU_CLEAR_SAVE_CONFIRMATION_3"], Close, beginsWithNo: isWithout);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.Save.KeyInput
{
    public sealed partial class SaveWindowController : LastPageScreen;
}

namespace Vorn.UI.Save.Touch
{
    public sealed partial class SaveWindowController : LastPageScreen;
}
