using Engine;
using Vorn.Management;
using Vorn.Scene;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>
/// While a text of a list is read in the game's window, the arrow keys lead to the next one and the one before, as Return does to the next. Backspace leads back to the
/// list, Shift and Q back to the game.
/// </summary>
sealed partial class TranslationMessageViewer : Component
{
    IReadOnlyList<string> keys = [];
    int selectIndex;
    bool leadsBack;

    /// <summary>Before the window, which any key closes.</summary>
    protected override int Rank => Ranks.InputObserver;

    internal static void Begin(IReadOnlyList<string> keys, int index)
    {
        var viewer = new Node("texts").Add<TranslationMessageViewer>();
        (viewer.keys, viewer.selectIndex) = (keys, index);
    }

    protected override void OnUpdate()
    {
        if (Scenes.Any<MainGame>() is not { } game || game.CurrentState() != SubSceneManagerMainGame.State.Message)
            Leave();
        else if (DebugUIManager.Instance?.IsShow == true)
            return;
        else if (Input.Held(Key.LeftShift) && Input.Down(Key.Q))
            MessageWindowClient.Instance.Stop();
        else if (!MessageWindowClient.Instance.IsEndWaiting())
            return;
        else if (Input.Down(Key.DownArrow) || Input.Down(Key.Return))
            Show(selectIndex + 1);
        else if (Input.Down(Key.UpArrow))
            Show(selectIndex - 1);
        else if (Input.Down(Key.Backspace))
        {
            leadsBack = true;
            MessageWindowClient.Instance.Stop();
        }
    }

    void Leave()
    {
        Node.Destroy();
        if (leadsBack)
            DebugUIManager.Bind(static tools => tools.Show());
    }

    /// <summary>Beyond either end the last one is said again.</summary>
    void Show(int index)
    {
        selectIndex = Math.Clamp(index, 0, keys.Count - 1);
        MessageWindowClient.Instance.Play(keys[selectIndex], WindowType.Field, WindowAnchor.Non, true, SpeakerAnchor.Left, false);
    }
}
