/*
 * Pays for a night at the dry_anchor counter and then asks for a second one without enough money.
 * ScenePlayer walks and talks while Listen, passed to it as Seen, notes whether the inn's tune is
 * heard in between. The first visit has to heal the character and bring the evening music back,
 * the second has to be refused.
 */
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Tests;

/// <summary>A night in an inn.</summary>
[Trait("Speed", "Slow")]
public sealed class BerthTests() : PlayedStory(PlayedField.On("dry_anchor", 1, () => { }))
{
    [Fact]
    public void Whoever_pays_sleeps_and_is_well_again()
    {
        bool hadLullaby = false;
        var (data, player) = (UserDataManager.Instance, new ScenePlayer(field.Host) { Seen = Listen });
        // Or-ing keeps a single hit, as the tune is gone again by the end.
        void Listen() => hadLullaby |= AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Secondary) == Rows.BgmAsset.inn;
        var ill = data.OwnedCharacterList[0];
        new OwnedCharacterClient().AddCondition(ill.Id, Rows.Condition.fogged);
        new OwnedCharacterClient().SubtractionHp(ill.Id, 5, false);
        // Leaves 25: the night takes 20, and the remaining 5 are too few for another.
        new OwnedItemClient().RemoveGil(data.OwendGil - 25);
        Go(player, 6, 7, 0, -1); // over the counter
        Assert.Equal(
            (5, ill.Parameter.ConfirmedMaxHp(), 0),
            (data.OwendGil, ill.Parameter.CurrentHP, ill.Parameter.CurrentConditionList.Count)
        );
        field.Host.Step(90);
        var audio = AudioManager.Instance!;
        Assert.Equal((true, Rows.BgmAsset.evening), (hadLullaby, audio.GetPlayingBgmId(BgmChannel.Primary)));
        Assert.False(audio.IsPaused(BgmChannel.Primary) || audio.IsPlaying(BgmChannel.Secondary));
        Go(player, 6, 7, 0, -1);
        Assert.Equal((5, "For that I have a chair. It is taken."), (data.OwendGil, player.Read[^1]));
        Assert.Empty(errors);
    }
}
