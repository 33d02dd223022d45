/*
 * Runs sprite animations and compares the names of the sprites seen with a string of letters. Of
 * turns a string such as "ABC" into an animation with one frame per letter, Animator builds an
 * entity that knows such animations, and Watch steps the host and writes down what is shown. Feet
 * are the exception: there the test hands over the progress of the step itself, without Watch.
 */
using Engine;
using Vorn.Entity;

namespace Vorn.Tests;

/// <summary>Sprites shown one after the other.</summary>
[Trait("Speed", "Slow")]
public sealed class AnimationTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Each sprite bears the name of its frame, so that the picture shown can be read back as a
    /// letter. The entity gets its view and its data first, then the sprites under the name of
    /// their animation.
    /// </summary>
    SpriteAnimVornFieldEntity Animator(params AnimAssetData[] animations)
    {
        var animator = new SpriteAnimVornFieldEntity();
        animator.Init(new Node("figure").Add<SpriteView>());
        animator.SetupSpritesAnim(new AnimAssetDatas { animation = animations }, null);
        foreach (var animation in animations)
        {
            var sprites = new LiveList<Sprite>();
            foreach (var frame in animation.frames)
                sprites.Add(new(Texture.White, new(0, 0, 8, 8), default, frame.sprite_name));
            animator.AddAnimList(animation.name, sprites);
        }
        return animator;
    }

    /// <summary>
    /// A frame lasts a tenth of a second: "ABC" gives a play_speed of .3 for the whole animation.
    /// </summary>
    static AnimAssetData Of(string name, string sprites, AnimationPlayMode mode, string next = "") =>
        new()
        {
            name = name,
            play_speed = sprites.Length * .1f,
            play_mode = (int)mode,
            next_anim_name = next,
            frames = [.. sprites.Select(s => new AnimAssetFrameData { sprite_name = $"{s}" })],
        };

    /// What is seen in the middle of each tenth of a second.
    string Watch(SpriteAnimVornFieldEntity animator, int tenths)
    {
        string seen = "";
        // Six steps make a tenth of a second, and the look falls on the fourth of them, away from
        // the change of frames. 5 tenths give 30 steps and 5 letters.
        for (int i = 0; i < tenths * 6; i++)
        {
            host.Step();
            animator.UpdateAnim();
            if (i % 6 == 3)
                seen += animator.SpriteRenderer!.Sprite?.Name;
        }
        return seen;
    }

    [Theory]
    [InlineData(AnimationPlayMode.One, "ABCCC")]
    [InlineData(AnimationPlayMode.Loop, "ABCAB")]
    [InlineData(AnimationPlayMode.BackAndForth, "ABCBA")]
    public void Modes(AnimationPlayMode mode, string seen)
    {
        var animator = Animator(Of("x", "ABC", mode));
        var twin = Animator(Of("x", "ABC", mode)); // the same look; each has its own way
        twin.PlayByPlayMode("x", 1);
        animator.PlayByPlayMode("x", 1);
        Assert.Equal(seen, Watch(animator, 5));
        // ABC has begun anew once in Loop; in the other modes the count stays at 0, even where the
        // frames run back.
        Assert.Equal(mode == AnimationPlayMode.Loop ? 1 : 0, animator.loopCount);
        // Stop(1) shows the last frame wherever the animation stood: Loop was at B and
        // BackAndForth at A.
        animator.Stop(1);
        Assert.Equal("C", animator.SpriteRenderer!.Sprite?.Name);
    }

    [Fact]
    public void One_leads_to_another()
    {
        var animator = Animator(Of("start", "AB", AnimationPlayMode.Loop, "loop"), Of("loop", "CD", AnimationPlayMode.Loop));
        animator.Play("start", null);
        // start is marked as Loop too, but as it names a next animation it is shown once and gives
        // way.
        Assert.Equal("ABCDCD", Watch(animator, 6));
        animator.Play("start", null);
        Assert.Equal("start", animator.SelectedKey);
        animator.Play("start", null); // while it plays, the next one begins
        Assert.Equal("loop", animator.SelectedKey);
        Assert.Throws<SpriteAnimVornFieldEntity.InvalidAnimationAssignmentException>(() => animator.Play("nothing", null));
    }

    [Theory]
    [InlineData(1, "AABB")]
    [InlineData(2, "ABAB")] // slow feet go twice in a step
    public void Feet_follow_the_step(float scale, string seen)
    {
        var animator = Animator(Of("walk", "AB", AnimationPlayMode.LinkToMovement));
        animator.PlayByPlayMode("walk", scale);
        Assert.Equal(
            seen,
            string.Concat(
                new[] { .1f, .4f, .6f, .9f }.Select(t =>
                {
                    // The letters are those of progress times scale, wrapped at 1. With a scale of
                    // 2, .1 and .4 become .2 and .8 (A, B), and .6 and .9 become 1.2 and 1.8,
                    // which is .2 and .8 of a second round.
                    animator.UpdateLinkToMove(t);
                    return animator.SpriteRenderer!.Sprite?.Name;
                })
            )
        );
    }
}
