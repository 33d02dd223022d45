using Engine;
using Game.Tests.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>The whole story in one game, from the prompt to the credits: the tests of its scenes, one after the other.</summary>
[Trait("Speed", "Slow")]
public sealed class WholeStoryTests() : PlayedStory(PlayedField.AtTitle())
{
    /// <param name="otherwise">
    /// With other answers; and after every chapter the game is saved, left and gone on with from the title. The other time its fights are
    /// fought.
    /// </param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void From_the_prompt_to_the_credits(bool otherwise)
    {
        var player = new ScenePlayer(field.Host);
        PlayedField.Journey = field;
        ScenePlayer.Fighter = otherwise ? null : field;
        ScenePlayer.Defeats.Clear();
        try
        {
            Play(new ChapterTests(), level: 1, t => t.The_first_chapter_can_be_played_from_end_to_end(otherwise), otherwise);
            CheatSettingsClient.Instance.SetIsEnableEncount(false);
            Enter(player, "saltmouth");
            Play(new WrittenLandTests(), level: 5, t => t.The_written_land_can_be_played_from_end_to_end(otherwise), otherwise);
            Enter(player, "shore");
            Play(new BellhitheTests(), level: 7, t => t.Bellhithe_can_be_played_from_end_to_end(otherwise), otherwise);
            Play(new LowGuildTests(), level: 10, t => t.The_guild_can_be_played_from_end_to_end(otherwise), otherwise); // on board
            Cross(player, "nearly_low");
            Play(new NearlyIslandTests(), level: 14, t => t.Two_rude_notes_lead_to_the_house_and_into_the_night(), otherwise);
            Cross(player, "shore");
            Play(new ErrataTests(), level: 17, t => t.Four_hundred_useless_maps_lead_to_the_stroke_of_a_bell(otherwise), otherwise);
            Enter(player, "shore");
            Play(new DrawingRoomTests(), level: 21, t => t.The_drawing_room_can_be_played_as_far_as_the_bell(otherwise), otherwise);
            Enter(player, "index");
            Play(new RiverMouthTests(), level: 22, t => t.The_end_can_be_played_from_end_to_end(otherwise), isSaved: false);
            Assert.Equal(otherwise ? [] : ScenePlayer.bosses.Order(), ScenePlayer.Defeats.Order()); // and went on from the page kept there
        }
        finally
        {
            PlayedField.Journey = null;
            ScenePlayer.Fighter = null;
        }
    }

    void Play<T>(T chapter, int level, Action<T> play, bool isSaved)
        where T : PlayedStory
    {
        Wayfarers.Prepare(UserDataManager.Instance.OwnedCharacterList, level);
        using (chapter)
            play(chapter);
        if (isSaved)
            ComeBack();
    }

    /// <summary>Over the sea; how ships are steered is told elsewhere.</summary>
    void Cross(ScenePlayer player, string map)
    {
        var way = new LoadData();
        way.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, 1, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(way, true, true);
        field.Host.Until(() => Here == map, 10);
        player.Watch();
    }
}
