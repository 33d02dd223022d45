/*
 * Checks which tune plays, and at what shown time, after presses, steps and simulated seconds. The
 * constructor builds three tunes of 20 seconds, of which the first and third count as heard, and a
 * player over them. Each test presses or steps, lets time run through Pass and then compares the
 * player's state.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>What follows on a tune, without anything being heard.</summary>
public sealed class TunePlayerTests
{
    readonly List<Tune> tunes;
    readonly TunePlayer player;

    public TunePlayerTests()
    {
        // The ids must be in the shared set while the tunes are made; the list is filled at once,
        // so they can be taken out right after.
        int[] heard = [1, 3];
        PictureBookSaveManager.Instance.HeardMusic.UnionWith(heard);
        tunes = [.. Enumerable.Range(1, 3).Select(id => new Tune(Row(id), id, AudioManager.BgmType.Vorn))];
        PictureBookSaveManager.Instance.HeardMusic.ExceptWith(heard);
        player = new() { Tunes = _ => tunes };
    }

    static SoundPlayerList Row(int id) =>
        new()
        {
            Id = id,
            BgmAssetId = id,
            Time = 20,
            FadeoutFlag = id == 1 ? 0 : 1,
        };

    void Pass(float seconds)
    {
        // Tenths do not add up exactly in floats, so a pass can be a step longer; hence the
        // rounding in the tests.
        for (float time = 0; time < seconds; time += .1f)
            player.Update(.1f);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)] // past the one that was not heard
    public void After_a_breath_it_goes_on(bool goesOn, int next)
    {
        player.GoesOn = goesOn;
        player.Press(tunes[0]);
        Pass(19);
        Assert.Equal((true, 19), (player.IsPlaying, (int)MathF.Round(tunes[0].ShownTime)));
        // 20.5 seconds in all: the tune has ended at 20, and the next has not begun. By 22.5 it
        // has.
        Pass(1.5f);
        Assert.Equal((false, 20), (player.IsPlaying, (int)tunes[0].ShownTime));
        Pass(2);
        Assert.Equal((true, tunes[next]), (player.IsPlaying, player.Current));
    }

    [Fact]
    public void A_second_press_pauses_and_the_third_goes_on()
    {
        player.Press(tunes[2]);
        Pass(5);
        player.Press(tunes[2]);
        Pass(30);
        Assert.False(player.IsPlaying);
        player.Press(tunes[2]);
        Pass(1);
        Assert.Equal((true, 6), (player.IsPlaying, (int)MathF.Round(tunes[2].ShownTime)));
        // 6 + 15 = 21, one second past the end, so this press calls off what would follow.
        Pass(15);
        player.Press(tunes[2]); // in the breath after its end
        Pass(30);
        Assert.Equal((false, 20), (player.IsPlaying, (int)tunes[2].ShownTime));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void Whoever_stopped_it_at_its_end_hears_what_would_have_followed(bool goesOn, int next)
    {
        player.GoesOn = goesOn;
        player.Press(tunes[0]);
        Pass(21);
        player.Press(tunes[0]);
        Pass(5);
        Assert.False(player.IsPlaying);
        player.Press(tunes[0]);
        Assert.Equal((true, tunes[next]), (player.IsPlaying, player.Current));
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, 0)]
    public void From_an_unheard_tune_it_steps_to_the_nearest_one(int by, int next)
    {
        player.Step(by, tunes[1]);
        Assert.Equal(tunes[next], player.Current);
    }
}
