/*
 * Looks up a message by its id and writes it, centred, into a window that is shown and hidden by
 * switching its node on and off. Initialize makes that window; while there is none, setting,
 * opening and closing pass without effect.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.UI
{
    /// <summary>One line that the game itself says.</summary>
    public sealed partial class SystemMessageWindowController : Component
    {
        partial Label messageText { get; set; }

        public void SetMessage(string messageId, Align textAnchor)
        {
            // MessageManager has to exist by now: its absence, unlike that of the window, is not
            // passed over.
            messageText.Text = MessageManager.Instance!.GetMessage(messageId);
            messageText.Align = textAnchor;
        }
    }
}

namespace Vorn.Management
{
    /// <summary>Shows a line such as the name of the place that the player has just come to.</summary>
    public sealed partial class SystemMessageWindowManager : SingletonComponent<SystemMessageWindowManager>
    {
        partial Node keyParentObject { get; set; }
        partial SystemMessageWindowController? systemWindowController { get; set; }

        public void Initialize()
        {
            systemWindowController = UIResourceLoader.Create<SystemMessageWindowController>(
                UIResourceLoader.GroupName.TypeCommon,
                "message_system_window",
                keyParentObject
            );
            // Hidden from the start, so that nothing is seen before Open.
            Close();
        }

        /// <summary>
        /// Only changes the text: a closed window stays closed, and an open one shows the new line
        /// at once.
        /// </summary>
        public void SetMessage(string messageId) => systemWindowController?.SetMessage(messageId, Align.Center);

        public void Open() => systemWindowController?.Node.Active = true;

        /// <summary>
        /// The text stays in the hidden window, so Open without a new SetMessage shows the last
        /// line again.
        /// </summary>
        public void Close() => systemWindowController?.Node.Active = false;
    }
}
