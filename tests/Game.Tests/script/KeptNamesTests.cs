using Vorn.Interpreter;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>Names that nobody has to find.</summary>
[Trait("Speed", "Slow")]
public sealed class KeptNamesTests() : PlayedStory(PlayedField.On("shore", 1, Begin))
{
    const int firstName = 230,
        lastName = 244;

    /// <summary>All four are there, and nobody sits at the lamp.</summary>
    static void Begin()
    {
        for (int flag = 81; flag <= 84; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        for (int flag = firstName; flag <= lastName; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    /// <summary>Who gives the second answer keeps the name; the first one is only worth hearing.</summary>
    [Fact]
    public void Every_name_is_kept_by_whoever_looks_twice()
    {
        var player = new ScenePlayer(field.Host);
        void Keep(int flag, int x, int y, int toX, int toY, bool asks = false)
        {
            if (asks)
            {
                Go(player, x, y, toX, toY);
                Assert.False(Has(flag), $"{flag} was kept by the wrong answer");
                player.Answer(1);
            }
            Go(player, x, y, toX, toY);
            Assert.True(Has(flag), $"{flag} was not kept; last was said: {player.Read.LastOrDefault()}");
            Go(player, x, y, toX, toY); // and what is said afterwards
        }

        Enter(player, "saltmouth");
        Keep(230, 54, 30, 0, -1, asks: true); // the steps come up beside him, and the water is behind him
        Keep(231, 24, 13, 0, -1, asks: true);
        Enter(player, "post_office");
        Keep(234, 20, 5, 0, -1);
        Enter(player, "saltmouth");
        Enter(player, "shore");
        Keep(238, 160, 144, 0, -1, asks: true);
        Keep(242, 157, 170, -1, 0);
        Enter(player, "mayors_green");
        Keep(244, 26, 20, 0, -1);
        Enter(player, "shore");
        Enter(player, "wrenstow");
        Keep(235, 12, 16, 0, -1);
        Keep(240, 16, 23, 1, 0, asks: true);
        Enter(player, "shore");
        Keep(239, 214, 132, 0, -1);
        Keep(241, 188, 188, 0, -1);
        Enter(player, "bellhithe");
        Keep(232, 6, 5, 0, -1, asks: true);
        Keep(233, 21, 21, 0, -1);
        Keep(236, 32, 12, 1, 0, asks: true);
        Keep(237, 21, 21, -1, 0);
        Enter(player, "name_office");
        Keep(243, 15, 4, 0, -1);
        Assert.Empty(errors);
    }
}
