/*
 * Follows the primary music channel through two changes of map. Going from the first map into a
 * house must leave the same piece running, and going out to the land must bring that map's own
 * piece.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class FieldMusicTests
{
    static int Playing => AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary);

    static int BgmOf(int map) => MasterManager.GetData<Data.Master.Map>(map)!.BgmId;

    [Fact]
    public void Music_goes_on_into_houses_and_changes_with_the_land()
    {
        using var field = new PlayedField();
        int town = BgmOf(UserDataManager.Instance.CurrentMapId);
        Assert.Equal(town, Playing);
        float heard = AudioManager.Instance!.GetElapsedTime(BgmChannel.Primary);

        Go("chart_house");
        Assert.Equal(town, Playing);
        // The same number alone would not show a restart. A piece begun anew would have fallen
        // behind the time heard before the door.
        Assert.True(AudioManager.Instance.GetElapsedTime(BgmChannel.Primary) > heard, "it began anew");

        Go("shore");
        Assert.NotEqual(town, Playing);
        Assert.Equal(BgmOf(UserDataManager.Instance.CurrentMapId), Playing);

        void Go(string map)
        {
            var request = new LoadData();
            request.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, 1, ViewType.Normal);
            Engine.Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, false, false);
            // The music is looked at only when the player may walk again.
            field.Until(State.Player, 10);
        }
    }
}
