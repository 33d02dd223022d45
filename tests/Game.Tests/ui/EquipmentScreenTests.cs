/*
 * Opens the equipment screen over a running game and changes what the first member wears, by keys
 * and by taps. Open prepares the game, the items and the screen; Press and Tap put in the input
 * and run frames through Step, which moves both the game and the screen host. Worn reads the
 * result from the user data, Changes from the preview on screen.
 */
using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>What a member wears, changed by keys and by taps in the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class EquipmentScreenTests : IDisposable
{
    PlayedField? field;
    ScreenHost<EquipmentScreen>? host;
    static EquipmentScreen Screen => Scenes.Any<EquipmentScreen>()!;

    public void Dispose()
    {
        // The screen goes before the field it stands in, and the static settings are put back for
        // later tests.
        Screen?.Node.DestroyNow();
        PlayedField.Choose(isTouch: false);
        field?.Dispose();
        PlayedField.Size = (320, 180);
    }

    void Open(bool isTouch)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => PlayedField.Choose(isTouch));
        // Two of each piece of these types, so that there is something to wear and to compare.
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        Scenes.Any<MainGame>()!.ChangeState(SubSceneManagerMainGame.State.ChangeName); // the field rests
        host = new(static () => UIResourceLoader.GroupName.Menu, "equipment_info");
        host.Open(PopupManager.Instance!.PopupParent, screen => screen.Open(0));
        for (int i = 0; i < 100 && Screen is not { IsOpen: true }; i++)
            Step(1);
        Step(2);
    }

    /// <summary>
    /// The host is not moved by the game's own frame, so it is updated after each one.
    /// </summary>
    void Step(int frames)
    {
        while (frames-- > 0)
        {
            field!.Host.Step();
            host!.Update();
        }
    }

    /// <summary>
    /// Press and release get a frame each, so the same key twice in a row counts as two presses.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Put(InputEvent.Press(key));
            Step(1);
            Input.Put(InputEvent.Release(key));
            Step(1);
        }
    }

    /// <summary>
    /// An empty slot and one that holds a remove item both give an empty text.
    /// </summary>
    static string Worn(EquipSlotType slot) =>
        UserDataManager.Instance.GetMemberData(0)!.EquipmentData[slot] is { IsRemoveItem: false } item ? item.Name : "";

    string[] Changes =>
        [
            .. Screen
                .Node.Gather<EquipmentStatusContentController>()
                .Living()
                .Select(r => r.Node.Find("afterValueText")!.Get<Label>()!.Text)
                .Where(t => t != ""),
        ];

    [Fact]
    public void By_keys()
    {
        Open(isTouch: false);
        Press(Key.RightArrow, Key.RightArrow, Key.Z); // take all off
        Assert.Equal("", Worn(EquipSlotType.Slot1));
        Press(Key.Z, Key.Z); // wear, in the right hand
        Assert.NotEmpty(Changes);
        Press(Key.Z); // the first that fits
        Assert.NotEqual("", Worn(EquipSlotType.Slot1));
        // Once a piece is on, the screen is at step 1 and the preview is empty again.
        Assert.Equal((1, 0), (Screen.Step, Changes.Length));
        // The first X leaves the screen open, one step back; the second closes it.
        Press(Key.X);
        Assert.True(host!.IsOpen);
        Press(Key.X);
        Assert.False(host.IsOpen);
    }

    /// <summary>
    /// Takes the clickable parts that lie under the node named list; row counts from 0.
    /// </summary>
    void Tap(string list, int row)
    {
        var rows = Screen.Node.Gather<GUIClickController>().Living().Where(c => IsIn(c.Node, list)).ToList();
        var place = rows[row].Node.Box!.ToWindow(default);
        field!.Host.Point(place.X, place.Y);
        Press(Key.Mouse0);
    }

    static bool IsIn(Node node, string list)
    {
        // Goes from the node itself up to the root, so a row is found however deep it lies in the
        // list.
        for (var up = node; up != null; up = up.Parent!)
            if (up.Name == list)
                return true;
        return false;
    }

    [Fact]
    public void By_taps()
    {
        Open(isTouch: true);
        Screen.RemoveEverything();
        Step(2);
        Tap("slotList", 3); // body
        // The first tap on an item just previews it: the slot stays empty while Changes fills. The
        // second tap on the same row puts it on.
        Tap("itemList", 2);
        Assert.Equal("", Worn(EquipSlotType.Slot3));
        Assert.NotEmpty(Changes);
        Tap("itemList", 2);
        Assert.NotEqual("", Worn(EquipSlotType.Slot3));
    }

    [Fact]
    public void It_takes_no_memory_while_it_stands_still()
    {
        Open(isTouch: false);
        Press(Key.Z, Key.Z);
        // Ten frames let the screen settle before the measuring; then 100 updates of the host must
        // allocate nothing.
        Step(10);
        Assert.Equal(
            0,
            Allocation.Of(() =>
            {
                for (int i = 0; i < 100; i++)
                    host!.Update();
            })
        );
    }
}
