using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Tells what a lesson is about. A frame around the screen says that somebody else has the keys.</summary>
public sealed partial class LessonWindow : Component
{
    partial Node edge { get; set; }
    partial Label headText { get; set; }
    partial Label messageText { get; set; }

    public void Tell(string messageId) => messageText.Text = MessageManager.Instance!.GetMessage(messageId);

    /// <summary>The player has his keys again.</summary>
    public void HandOver()
    {
        edge.Active = false;
        headText.Text = MenuText.Of("MENU_LESSON_TRY");
    }
}
