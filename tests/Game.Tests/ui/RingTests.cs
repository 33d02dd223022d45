/*
 * Plays a colosseum fight for a stake from the event script to the payout, and tries the colosseum
 * window with a broken layout. The long test passes through ColosseumScreen, DuelScreen and the
 * battle, waiting for each before it sends the next key, and then compares the counts of stake and
 * prize. PlayedField.Size is shared by all tests, so the constructor sets it before building the
 * field and Dispose puts the small size back.
 */
using System.Fade;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI.Colosseum;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>A fight for a stake, from the umpire in Saltmouth to what has come of it.</summary>
[Trait("Speed", "Slow")]
public sealed class RingTests : IDisposable
{
    readonly PlayedField field;

    public RingTests()
    {
        PlayedField.Size = (1280, 720);
        // English is needed because the long test looks for the word "fairly" in what was read.
        field = new(Data.Parameters.Language.En);
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    /// <summary>
    /// A content that is not in the bag has no entry to be found and counts as 0.
    /// </summary>
    static int CountOf(int content) => UserDataManager.Instance.GetOwnedItemsClone().Find(i => i.ContentId == content)?.Count ?? 0;

    /// <summary>
    /// Of 2 cordials one is spent and one prize won. With 99 prizes already held, both counts stay
    /// as they were. For the oars, stake and prize are the same content, so 99 less one and plus
    /// one is 99 on both sides.
    /// </summary>
    [Theory]
    [InlineData(Rows.Content.red_cordial, 2, 0, 1, 1)]
    [InlineData(Rows.Content.red_cordial, 2, 99, 2, 99)] // no place for one more: he keeps what he has staked
    [InlineData(Rows.Content.pair_of_oars, 99, 0, 99, 99)] // the prize is another one
    public void Who_stakes_something_fights_alone_for_the_prize(int stake, int owned, int ownedPrizes, int left, int won)
    {
        var things = new OwnedItemClient();
        // The loop runs over a clone, so removing from the real bag does not disturb it. The bag
        // must be empty for the final counts to be exact.
        foreach (var thing in UserDataManager.Instance.GetOwnedItemsClone())
            things.RemoveOwnedItem(thing.ContentId, thing.Count);
        things.AddOwnedItem(stake, owned);
        int prize = Serial.ProviderManager.Instance.ColosseumInfomationProvider.GetRewardItemId(stake);
        things.AddOwnedItem(prize, ownedPrizes);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("ring", true, true);
        // The condition itself presses on through the talk, but only while the screen is closed,
        // so that no stray press chooses a stake.
        field.Host.Until(
            () =>
            {
                if (Scenes.Any<ColosseumScreen>() is not { IsOpen: true })
                    field.Press();
                return Scenes.Any<ColosseumScreen>() is { IsOpen: true };
            },
            20
        );
        field.Host.Step(40);
        field.Host.Tap(Key.Z);
        // An open screen may still be covered, so the fade must have ended as well before a key is
        // sent.
        field.Host.Until(() => Scenes.Any<DuelScreen>() is { IsOpen: true } && FadeManager.Instance!.IsFadeFinish(), 3);
        // Backing out once and choosing again must not cost a second stake, which the final count
        // would show.
        field.Host.Tap(Key.X); // thinks again
        field.Host.Until(() => Scenes.Any<DuelScreen>() is not { IsOpen: true }, 3);
        field.Host.Step(40);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Scenes.Any<DuelScreen>() is { IsOpen: true } && FadeManager.Instance!.IsFadeFinish(), 3);
        field.Host.Tap(Key.RightArrow);
        field.Host.Step(20);
        field.Host.Tap(Key.Z);
        for (int i = 0; i < 20 && PlayedField.Now != State.Battle; i++)
            field.Press();
        field.Host.Until(() => Vorn.Battle.BattlePlugManager.Instance.GetPlayerUnits().Length > 0, 20);
        // The whole party came to the ring, but only one unit may stand on the player's side.
        Assert.Single(Vorn.Battle.BattlePlugManager.Instance.GetPlayerUnits());
        field.Host.Step(300);
        var player = new ScenePlayer(field.Host);
        player.Watch();
        Assert.Equal((left, won), (CountOf(stake), CountOf(prize)));
        Assert.Contains(player.Read, static t => t.Contains("fairly"));
    }

    [Fact]
    public void A_ring_that_cannot_be_shown_leaves_nobody_in_the_dark()
    {
        string ring = Assets.Table.Find(UI.UIResourceLoader.GroupName.Colosseum, "colosseum_base")!;
        // An empty text takes the place of the ring's layout, so the screen cannot be built from
        // it. The finally block releases it even when an assertion fails, since other tests use
        // the same assets.
        Assets.Put(ring, new TextAsset(ring, ""));
        try
        {
            ColosseumWindowClient.Instance.Open();
            field.Host.Until(static () => !ColosseumWindowClient.Instance.IsOpen, 10);
            // Closing is not enough: the fade that went before must also be taken back, or the
            // player would be left with a dark screen.
            field.Host.Until(static () => FadeManager.Instance!.IsStateFadeIn() && FadeManager.Instance.IsFadeFinish(), 10);
            Assert.Null(Scenes.Any<ColosseumScreen>());
        }
        finally
        {
            Assets.Release(ring);
        }
    }
}
