using Engine;
using Vorn.Management;
using Vorn.Scene;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>While a text of a list is read in the game's window, the arrow keys lead to the next one and the one before. Goes when the talk is over.</summary>
sealed partial class TranslationMessageViewer : Component
{
    IReadOnlyList<string> keys = [];
    int selectIndex;

    /// <summary>Before the window, which any key closes.</summary>
    protected override int Rank => Ranks.InputObserver;

    internal static void Begin(IReadOnlyList<string> keys, int index)
    {
        var viewer = new Node("texts").Add<TranslationMessageViewer>();
        (viewer.keys, viewer.selectIndex) = (keys, index);
    }

    protected override void OnUpdate()
    {
        if (Scenes.Any<MainGame>()?.CurrentState() != SubSceneManagerMainGame.State.Message)
            Node.Destroy();
        else if (MessageWindowClient.Instance.IsEndWaiting() && DebugUIManager.Instance?.IsShow != true)
        {
            if (Input.Down(Key.DownArrow))
                Show(selectIndex + 1);
            else if (Input.Down(Key.UpArrow))
                Show(selectIndex - 1);
        }
    }

    /// <summary>Beyond either end the last one is said again.</summary>
    void Show(int index)
    {
        selectIndex = Math.Clamp(index, 0, keys.Count - 1);
        MessageWindowClient.Instance.Play(keys[selectIndex], WindowType.Field, WindowAnchor.Non, true, SpeakerAnchor.Left, false);
    }
}
