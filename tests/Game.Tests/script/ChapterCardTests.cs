/*
 * Sends the player to saltmouth with the morning flag at 0 and follows the chapter card from its
 * appearance to the key that ends it. Once the card is gone, the map has to fade in.
 */
using System.Fade;
using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class ChapterCardTests
{
    [Fact]
    public void The_name_of_a_chapter_comes_before_its_first_scene_and_any_key_leaves_it()
    {
        using var field = new PlayedField();
        DataStorage.Instance.Set("ScenarioFlag1", Rows.Flags.morning, 0);
        var way = new LoadData();
        way.NextMapData(MasterManager.GetList<Data.Master.Map>().First(static m => m.MapName == "saltmouth").Id, 1, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(way, false, true);

        var card = FadeMessageClient.Instance;
        field.Host.Until(() => card.IsPlaying(), 10);
        Assert.Equal("CHAPTER_SALTMOUTH", card.CurrentMessageId);
        // Nobody touches a key for 60 steps, so when the card goes after Z, its own time is not
        // the cause.
        field.Host.Step(60);
        Assert.True(card.IsPlaying());
        field.Host.Tap(Key.Z);
        field.Host.Step(5);
        Assert.False(card.IsPlaying());
        field.Host.Until(static () => FadeManager.Instance!.IsStateFadeIn(), 5);
    }
}
