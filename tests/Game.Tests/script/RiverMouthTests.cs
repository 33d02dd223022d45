using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the fair copy over the last wave and the timetable to the credits, the title, and on.</summary>
[Trait("Speed", "Slow")]
public sealed class RiverMouthTests() : PlayedStory(PlayedField.On("index", 2, Begin))
{
    /// <summary>As the bell in the Index leaves it: nothing fades any more.</summary>
    static void Begin()
    {
        LowGuildTests.Begin(166);
        DataStorage.Instance.Set("ScenarioFlag1", nameFading, 0);
        DataStorage.Instance.Set("ScenarioFlag1", nameLost, 0);
        DataStorage.Instance.Set("ScenarioFlag1", nameWiped, 0);
    }

    const int nameFading = 152,
        nameLost = 153,
        nameWiped = 159,
        wayOnTheFloor = 171,
        waveIsOver = 179,
        chartSigned = 182,
        nameWritten = 183;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_can_be_played_from_end_to_end(bool otherwise)
    {
        var player = new ScenePlayer(field.Host);
        Enter(player, "fair_copy");
        Assert.True(Has(wayOnTheFloor));
        if (otherwise)
            Go(player, 19, 15); // a dot without a name
        Enter(player, "river_mouth");
        if (otherwise)
        {
            ComeBack();
            player.Answer(1); // not yet
            Go(player, 18, 15, 0, -1);
            Assert.Equal("river_mouth", Here);
            player.Answer(0, 7, 11, 3);
        }
        Go(player, 18, 15, 0, -1);
        Assert.Empty(errors);
        Assert.Equal(("evenmouth", State.Player, true), (Here, PlayedField.Now, Has(waveIsOver)));

        if (otherwise)
        {
            Go(player, 17, 21, 0, -1);
            Assert.Equal("low_water", Here);
        }
        TourTests.Travel(field, new(22, 21), PlayedField.Player.Node.Layer);
        field.Turn(0, -1);
        player.Answer(1); // to sign it: the hand lies on "Not yet."
        field.Host.Tap(Key.Z);
        player.Watch(400, SaveWindowClient.Instance.IsOpen);
        Assert.Equal((true, Rows.BgmAsset.names), (Has(chartSigned), AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary)));
        SignLastPage();
        GoOn();
        Assert.Equal(("saltmouth", State.Player), (Here, PlayedField.Now));
        if (otherwise)
            WriteName(player);
        Assert.Empty(errors);
    }

    /// <summary>Yes, on the page where the cursor is, whatever stood there; that is all: the log closes by itself, and the land stays as it is.</summary>
    void SignLastPage()
    {
        Press(Key.Z, Key.Z);
        if (!IsSigned)
            Press(Key.LeftArrow, Key.Z);
        Assert.True(IsSigned);
        Press(Key.Z, Key.Z);
        field.Host.Until(() => Scenes.Active?.Name == "Title" && Scenes.Any<Scene.MainGame>() is null, 10);
    }

    static bool IsSigned => SaveSlotManager.Instance.SaveSlotDataList.Any(s => s is { IsSuccess: true, IsClearFlag: true });

    void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            field.Host.Step(40);
            field.Host.Tap(key);
        }
        field.Host.Step(40);
    }

    /// <summary>The other half of the day, and a name for a place that nobody has lost.</summary>
    void WriteName(ScenePlayer player)
    {
        Go(player, 10, 30, 0, -1);
        Assert.Equal("evenmouth", Here);
        Go(player, 17, 21, 0, -1);
        Assert.Equal("low_water", Here);
        player.Answer(1); // to the harbour
        Go(player, 19, 20, -1, 0);
        Assert.Equal("saltmouth", Here);
        Enter(player, "lamp_ness");
        TourTests.Travel(field, new(18, 11), PlayedField.Player.Node.Layer);
        field.Turn(0, -1);
        field.Host.Tap(Key.Z);
        player.Watch(20, () => Scenes.Any<UI.KeyInput.InputPopup>() is { Node.IsShown: true });
        field.Host.Type("Larkspur");
        field.Host.Step(10);
        field.Host.Tap(Key.Return);
        player.Watch();
        Assert.Equal(("Larkspur", true), (UserDataManager.Instance.WrittenName, Has(nameWritten)));
        Assert.Contains("Larkspur", player.Read);
        Assert.Equal("Larkspur", MapUIManager.Instance.CreateGpsData()!.Named?.Name);
        Go(player, 19, 12, 0, 1);
        Assert.StartsWith("Larkspur. ", player.Read.Last());
    }

    /// <summary>Whatever a scene would have brought, they have all the same.</summary>
    [Fact]
    public void Who_has_seen_the_end_can_leave_its_scenes()
    {
        Array.Fill(PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host) { Leaves = true };
        Enter(player, "fair_copy");
        Enter(player, "river_mouth");
        int tags = NameTags;
        Go(player, 18, 15, 0, -1);
        Assert.Equal(tags + 12, NameTags); // the place cards, before either fight
        Assert.Equal(("evenmouth", true), (Here, Has(waveIsOver)));
        Assert.True(player.Left >= 4, $"{player.Left} scenes let him go");
        Assert.Empty(errors);
    }

    static int NameTags => UserDataManager.Instance.SearchOwnedItem(Rows.Content.name_tag)?.Count ?? 0;
}
