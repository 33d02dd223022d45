using Engine;

namespace Game.Tests;

/// <summary>The figures as the game's own assets have them.</summary>
[Trait("Speed", "Slow")]
public sealed class FigureTests
{
    static readonly string[] battle =
        "Default_00 Ready_00 RightAttack_00 RightAttack_01 LeftAttack_00 LeftAttack_01 SkillReady_00 SkillReady_01 SkillActivate_00 Damage_00 Dying_00 Down_00 Win_00 WalkL_00 WalkL_01 WalkR_00 WalkR_01".Split(
            ' '
        );

    /// <summary>A battle stretches all pictures of a member over one mesh: another size would be drawn out of shape.</summary>
    [Fact]
    public void Members_can_do_everything_in_every_trade_and_shape_at_one_size()
    {
        using var host = new Host(new() { Hidden = true });
        string[] groups = [.. Assets.Table.Groups.Where(g => g.StartsWith("bc_"))];
        Assert.Equal(5 * (22 * 3 + 3) + 1, groups.Length);
        foreach (string group in groups)
        {
            var sizes = battle
                .Select(motion => Assets.Get<Sprite>(Assets.Table.Find(group, motion) ?? $"{group} has no {motion}")!)
                .Select(s => (s.Area.Width, s.Area.Height, s.Name))
                .ToArray();
            Assert.Equal(battle, sizes.Select(s => s.Name));
            Assert.Single(sizes.Select(s => (s.Width, s.Height)).Distinct());
        }
        Assert.Null(Assets.Get<Sprite>(Assets.Table.Find("bc_brul_p001", "Default_00")!.Replace("Default_00", "Somersault")));
    }
}
