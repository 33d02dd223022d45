using System.Input;
using Engine;
using Vorn.Management;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>Tells what a lesson is about. A frame around the screen says that somebody else has the keys.</summary>
public sealed partial class LessonWindow : Component
{
    partial Node edge { get; set; }
    partial Label headText { get; set; }
    partial Label messageText { get; set; }

    /// <summary>Fingers have none.</summary>
    partial KeyCap? cap { get; set; }
    partial Label skipText { get; set; }
    partial GUIClickController clickController { get; set; }

    public void Tell(string messageId)
    {
        messageText.Text = MessageManager.Instance!.GetMessage(messageId);
        skipText.Text = MenuText.Of("CS_MENU_OP_ED_SKIP_01");
        cap?.Show(Key.Start, InputUtil.GetHeldGamePadType());
        clickController.OnActionClick = static () => InputListener.Instance?.Press(Key.Start);
    }

    /// <summary>The player has his keys again. The menu waits for him, so this tells which key closes it.</summary>
    public void HandOver()
    {
        edge.Active = false;
        headText.Text = MenuText.Of("MENU_LESSON_TRY");
        messageText.Text = "";
        skipText.Text = MenuText.Of("MENU_KEY_HELP_CLOSE_MENU");
        cap?.Show(Key.Menu, InputUtil.GetHeldGamePadType());
        clickController.OnActionClick = null;
    }
}
