/*
 * Checks how SubSceneManagerMainGame gathers the reports of its sub-scenes in one word of bits,
 * and how timers end and are kept by name. The word is a plain int that SetSceneFlag takes and
 * returns, so the caller has to carry it from call to call.
 */
using Vorn.Management;
using Vorn.Scene;
using static Vorn.Scene.SubSceneManagerMainGame;

namespace Vorn.Tests;

public sealed class MainGameStateTests
{
    [Fact]
    public void Reports_of_the_parts_fill_a_word()
    {
        var parts = new SubSceneManagerMainGame();
        int word = 0;
        foreach (
            string name in (string[])
                [SceneFieldMap, SceneCampMenu, SceneGameUi, SceneBattle, SceneBattleMenu, SceneShopMenu, SceneMessageWindow]
        )
            word = parts.SetSceneFlag(word, name, true);
        // Seven names leave six bits, so not every name has a bit of its own; SceneSecondMenu is
        // still missing.
        Assert.Equal(0x3F, word);
        Assert.False(parts.CheckSceneFlagAllTrue(word));
        Assert.True(parts.CheckSceneFlagAllTrue(parts.SetSceneFlag(word, SceneSecondMenu, true)));
        Assert.False(CheckFirstLoadSceneCompleted(parts.SetSceneFlag(word, SceneFieldMap, false)));
    }

    [Fact]
    public void A_timer_ends_past_its_length_and_counts_only_in_its_states()
    {
        var timer = new Timer.Timer(3);
        // The sum is 3 on the third call, which is not past the length; 4 on the fourth is, and
        // the fifth tells nothing again.
        Assert.Equal([false, false, false, true, false], Enumerable.Range(0, 5).Select(_ => timer.Update(1)));
        var long_ = new Timer.Timer(125.5f);
        Assert.Equal((2, 5), long_.GetTime());

        var timers = TimerInstanceManager.Instance;
        int fired = 0;
        timers.AddGimmickTimer("fuse", 0, [State.Player], () => fired++);
        Assert.Same(timers.AddGimmickTimer("fuse", 9, [], null), timers.AddGimmickTimer("fuse", 0, [], null));
        timers.UpdateTimer(State.Menu);
        Assert.Equal(0, fired);
        // The manager is shared, so the fuse must not stay behind.
        timers.Clear();
    }
}
