/*
 * Checks the numbers shown over units: damage and recovery, the countdown of doom, and how many
 * swings stand for many hits. The shown digits are read back from the names of their sprites,
 * ordered from left to right. Damage numbers are made on a Stage and followed until they are gone,
 * the countdown hangs on a member from Figures, and the swings are plain calculations on
 * BattleUtility that need no host.
 */
using Engine;
using Vorn.Battle;
using Vorn.Systems;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed class NumberTests
{
    /// <summary>What its digits show from left to right, as the ends of their sprites' names.</summary>
    static string Read(ViewDamageEntity number) =>
        string.Concat(number.Node.Gather<Picture>().Living().Reverse().Select(p => p.Sprite!.Name.Split('_')[3]));

    [Fact]
    public void A_number_is_read_whole_stands_over_its_unit_and_goes_by_itself()
    {
        using var stage = new Stage();
        var unit = stage.Put("pictures/mn_ting/MN_TING_A.png", 40, -20);
        // The sign is dropped, so -35 reads 35. int.MinValue has no positive counterpart in an int
        // and must still come out as the largest number shown, 99999. A miss shows its word in
        // place of the 120.
        foreach (
            var (damage, isRecovery, isMiss, text) in new[]
            {
                (0, false, false, "0"),
                (-35, true, false, "35"),
                (9999, false, false, "9999"),
                (int.MinValue, false, false, "99999"),
                (120, false, true, "Miss"),
            }
        )
        {
            var number = stage.Make<ViewDamageEntity>("view_damage", "ViewDamage");
            int ends = 0;
            number.CreateDamageValue(unit.Node, damage, isRecovery, isMiss);
            number.SetEndAnimationDelegate(() => ends++);
            Assert.Equal(text, Read(number));
            // Only recovery changes the colour; a miss is white like damage.
            Assert.Equal(isRecovery ? BattleConstants.RecoveryColor : Color.White, number.Node.Below<Picture>()!.Material!.Color("_Color"));
            // The middle between the outermost digits is compared, so it holds for any number of
            // digits.
            float left = number.Node.Gather<Picture>().Living().Min(p => p.Node.WorldPlace.X),
                right = number.Node.Gather<Picture>().Living().Max(p => p.Node.WorldPlace.X);
            Assert.Equal(40 * 5, (left + right) / 2, 1); // a pixel of the battle is five units of a canvas
            // The end is reported first, and the number is gone one frame later.
            stage.Host.Until(() => ends == 1);
            stage.Host.Step();
            Assert.True(number.IsGone);
        }
    }

    [Fact]
    public void A_number_without_a_jump_does_not_stay()
    {
        using var stage = new Stage();
        var number = stage.Make<ViewDamageEntity>("view_damage", "ViewDamage");
        // Without a controller no animation can report its end, so the number has to go without
        // one, here within two frames.
        number.Node.Below<Animator>()!.Controller = null;
        number.CreateDamageValue(stage.Numbers, 5, false, false);
        stage.Host.Step(2);
        Assert.True(number.IsGone);
    }

    [Fact]
    public void A_countdown_has_two_digits_and_is_never_mirrored()
    {
        using var figures = new Figures();
        // The countdown gets the unit's data, not the figure, so the two must be linked before
        // CreateDoomCountView.
        var (member, unit) = (figures.Member(), new BattlePlayerData());
        unit.BattleUnitDataInfo.BattleSpriteEntity = member;
        var count = Assets.Get<Template>(Assets.Table.Find("view_damage", "DoomCount")!)!.Copy(member.Node).Get<DoomCountEntity>()!;
        foreach (var (left, text) in new[] { (5, "05"), (30, "30"), (0, "00"), (120, "120") })
        foreach (int side in (int[])[1, -1])
        {
            // The countdown is a child of the member, so a scale of -1 would mirror it as well.
            member.Node.Scale = new(side, 1, 1);
            count.CreateDoomCountView(unit, left);
            // Sorted by place in the world, so the text is read as it is seen, and mirrored digits
            // would come out reversed. Places without a sprite are left out.
            var digits = count.Node.Gather<SpriteView>().Living().Where(d => d.Sprite != null).OrderBy(d => d.Node.WorldPlace.X).ToArray();
            Assert.Equal(text, string.Concat(digits.Select(d => d.Sprite!.Name.Split('_')[3])));
            Assert.Equal(member.Node.WorldPlace.X, digits.Average(d => d.Node.WorldPlace.X), 1);
            // A positive scale in the world means that the member's -1 has been evened out.
            Assert.True(count.Node.WorldScale.X > 0);
        }
        member.Node.Scale = System.Numerics.Vector3.One;
    }

    [Fact]
    public void Many_hits_are_shown_by_a_few_swings()
    {
        int[] one = BattleConstants.SwingThresholdValue,
            two = BattleConstants.SwingThresholdValueTwoSwords;
        // With one weapon 1 hit is one swing, 2 to 6 are two, 7 to 11 three and 12 four. With two
        // weapons 13 hits still make three.
        Assert.Equal([1, 2, 2, 3, 3, 4], new[] { 1, 2, 6, 7, 11, 12 }.Select(hits => BattleUtility.GetSwingTimes(hits, one)));
        Assert.Equal(3, BattleUtility.GetSwingTimes(13, two));

        // Twelve hits fall on four swings: the first alone, then the five Zero, then Hit, Critical
        // and three Miss, then MPHit. In the third swing Critical wins over Hit and Miss.
        HitType[] hits =
        [
            HitType.Miss,
            .. Enumerable.Repeat(HitType.Zero, 5),
            HitType.Hit,
            HitType.Critical,
            .. Enumerable.Repeat(HitType.Miss, 3),
            HitType.MPHit,
        ];
        Assert.Equal(
            [HitType.Miss, HitType.Zero, HitType.Critical, HitType.MPHit],
            Enumerable.Range(1, 4).Select(swing => BattleUtility.GetHitTypeBySwingTimes(hits, swing, one))
        );
        // No hits at all count as Zero, and a Miss outranks a Zero.
        Assert.Equal(HitType.Zero, BattleUtility.GetFinalDecisionHitType([]));
        Assert.Equal(HitType.Miss, BattleUtility.GetFinalDecisionHitType([HitType.Miss, HitType.Zero]));
    }
}
