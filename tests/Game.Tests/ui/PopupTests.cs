/*
 * Opens popups over a played field and checks which callbacks the answers run, and in what order.
 * Callbacks append a word to the shared heard, and Answer feeds the keys, closes the popup and
 * returns what was gathered. The constructor waits for the further popups to be loaded before a
 * test asks for one.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>Questions with a shape of their own, as titles may ask them.</summary>
[Trait("Speed", "Slow")]
public sealed class PopupTests : IDisposable
{
    readonly PlayedField played = new();
    string heard = "";

    public PopupTests()
    {
        var popups = PopupManager.Instance!;
        popups.Run(popups.LoadFurther());
        played.Host.Until(popups.IsLoaded<GameOverSelectPopup>, 5);
    }

    public void Dispose() => played.Dispose();

    string Answer(CommonPopup popup, params Key[] keys)
    {
        // Ask has already run when this clears the words, so only what the keys bring about is
        // returned.
        heard = "";
        void Step(int frames)
        {
            while (frames-- > 0)
            {
                played.Host.Step();
                // The popup's commands are driven by hand here, once after each host frame.
                popup.UpdateCommand();
            }
        }
        Step(20);
        foreach (var key in keys)
        {
            Input.Put(InputEvent.Press(key));
            Step(1);
            Input.Put(InputEvent.Release(key));
            Step(1);
        }
        popup.Close();
        return heard;
    }

    [Fact]
    public void After_a_defeat_two_ways_lead_on_and_none_back()
    {
        GameOverSelectPopup Ask(bool isPossible) => GameOverSelectPopup.Ask(isPossible, () => heard += "load ", () => heard += "title ")!;
        // X adds no word, and the popup still answers after the first Z, so one popup yields both
        // words.
        Assert.Equal("load title ", Answer(Ask(true), Key.X, Key.Z, Key.DownArrow, Key.Z));
        Assert.Equal("title ", Answer(Ask(false), Key.Z, Key.UpArrow, Key.Z));
    }

    [Fact]
    public void A_thing_is_offered_to_a_member()
    {
        var member = UserDataManager.Instance.GetMemberData(1)!;
        ChangeMagicStonePopup Ask() =>
            ChangeMagicStonePopup.Ask(member, "Stone", "Warm to the touch.", () => heard += "yes ", () => heard += "no ")!;
        Assert.Equal("yes no ", Answer(Ask(), Key.Z, Key.RightArrow, Key.Z));
        Assert.Equal("no ", Answer(Ask(), Key.X));
    }
}
