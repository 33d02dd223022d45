/*
 * Shows the closing pages over the dimmed field: the epilogue, the credits, a page for each member
 * and the thanks. Credits must be loaded and waited for, then their texts made, then rolled, and
 * the roll waited for before the next texts are made. Rolling itself returns at once, so the
 * script can act meanwhile, while the other pages hold the script until they are over. Cover and
 * Bound set up the dimness and the fading edge, and End takes them away, leaving the field dim if
 * another system call follows.
 */
using Engine;
using Vorn.Camera;
using Vorn.Endroll;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>
/// The last pages: an epilogue, the credits in three parts, thanks. Meanwhile the field is dim, and what rolls over it fades towards the
/// edges.
/// </summary>
static class EndingCalls
{
    /// <summary>
    /// No message id but a mark: Epilogue turns it into an empty line and doesn't look it up.
    /// </summary>
    const string LineSpace = "LineSpace";
    static readonly Color dim = new(.04f, .03f, .08f, .46f);
    const float FadeIn = 1.4f,
        Shown = 7.2f,
        FadeOut = 1.4f,
        Top = .92f,
        AboveWalkers = .34f,
        AboveTable = .42f; // of the screen's height

    static readonly string[] epilogueMessages =
    [
        "E0162_01_593_a_01",
        LineSpace,
        LineSpace,
        "E0162_01_593_a_02",
        LineSpace,
        LineSpace,
        "E0162_01_593_a_03",
        LineSpace,
        LineSpace,
        "E0162_01_593_a_04",
        LineSpace,
        LineSpace,
        "E0162_01_593_a_05",
        "E0162_01_593_a_06",
    ];

    static EndRollClinet Credits => EndRollClinet.Instance;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["エピローグメッセージ"] = Epilogue,
        ["スタッフロール読み込み"] = _ =>
        {
            // Only starts the loading. The instruction that waits for it polls IsLoaded on each
            // clock.
            EndRollManager.Instance?.Run(Credits.AsyncLoadAssets(null));
            return Next;
        },
        ["スタッフロール読み込み待ち"] = _ => Credits.IsLoaded() ? Next : Blank,
        ["スタッフロールテキスト生成（１）"] = c => Make(c, "01_shore"),
        ["スタッフロールテキスト生成（２）"] = c => Make(c, "02_waiting"),
        ["スタッフロールテキスト生成（３）"] = c => Make(c, "03_letters"),
        ["スタッフロール（１）"] = _ => Roll(46),
        ["スタッフロール（２）"] = _ => Roll(51),
        ["スタッフロール（３）"] = _ => Roll(39),
        ["スタッフロール終了待ち"] = c =>
        {
            if (Credits.IsPlaying())
                return Blank;
            Credits.FoaceEnd(); // even when nothing was rolling
            return End(c);
        },
        ["エンディング：謝辞"] = Thank,

        ["OpenEndRollStatusMember1"] = c => TellOf(c, 1, isOut: true),
        ["OpenEndRollStatusMember2"] = c => TellOf(c, 2, isOut: false),
        ["OpenEndRollStatusMember3"] = c => TellOf(c, 3, isOut: false),
        ["OpenEndRollStatusMember4"] = c => TellOf(c, 4, isOut: false),
        ["OpenEndRollStatusMember5"] = c => TellOf(c, 5, isOut: false),
        ["戦績表示終了"] = _ =>
        {
            EndRollStatusClient.Instance.Finish();
            return Next;
        },
    };

    /// <summary>How far a member has come; nothing of whom the player has never met. It stays on the screen until the next one.</summary>
    static Result TellOf(MainCore c, int status, bool isOut)
    {
        if (c.IsFirstClock)
        {
            // Left on the first clock, before any fade is set, so there is nothing to undo.
            if (Membership.Find(status) is not { } member)
                return Next;
            EndRollStatusClient.Instance.Play(member.Id, isOut);
            Bound(AboveWalkers);
            return Blank;
        }
        if (EndRollStatusClient.Instance.IsPlaying())
            return Blank;
        // Only the fading edge was set up here, not the dimness, so End isn't used and the field's
        // filter stays as it is.
        PostProcessLite.DisableOverlayPartialFade();
        return Next;
    }

    static Result Epilogue(MainCore c)
    {
        const int beside = 180; // room for the key that skips it
        var text = ScrollMessageClient.Instance;
        if (c.IsFirstClock)
        {
            // Each message but the last ends its own line, and a LineSpace adds one line break
            // more. Two of them between messages therefore leave two empty lines.
            string all = string.Concat(
                epilogueMessages.Select(
                    (m, i) => m == LineSpace ? "\n" : MessageManager.Instance!.GetMessage(m) + (i < epilogueMessages.Length - 1 ? "\n" : "")
                )
            );
            text.PlayMessageValue(ScrollMessageClient.ScrollType.Top, all, 33, TextColors.White, 52, Align.Top, beside, -50, beside, 10);
            // Ends higher than the other pages do, at .42 instead of .34 of the height.
            Cover(AboveTable);
        }
        if (text.IsPlaying())
            return Blank;
        text.FoaceEnd();
        return End(c);
    }

    static Result Make(MainCore c, params string[] scripts)
    {
        // i[0] is the sign that the contents are ready: the callback raises it, and the later
        // clocks wait for it.
        if (!c.IsFirstClock)
            return c.i[0] != 0 ? Next : Blank;
        // Making texts needs loaded assets and a roll that has ended, so a script that calls out
        // of order stops here.
        if (Credits.IsPlaying() || !Credits.IsLoaded())
            throw new ErrorFactorBase("The credits are not loaded, or still rolling");
        // Cleared before the work starts; afterwards it could wipe out a callback that had already
        // come.
        c.i[0] = 0;
        EndRollManager.Instance?.Run(Credits.AsyncCreateContents(scripts, () => c.i[0]++));
        return Blank;
    }

    static Result Roll(float seconds)
    {
        Credits.Play(EndRollClinet.ScrollType.Top, seconds);
        Cover(AboveWalkers);
        // Doesn't wait for the roll. The script needs the instruction that waits for the end,
        // which also clears the cover set here.
        return Next;
    }

    /// <summary>All that lies over the field comes and goes with the words.</summary>
    static Result Thank(MainCore c)
    {
        var thanks = FadeMessageClient.Instance;
        if (c.IsFirstClock)
        {
            thanks.Play("THANKS_TO_EVERYONE", TextColors.White, 52, FadeIn, FadeOut, Shown, false, 0, 0);
            c.r[0] = c.EntryTime;
        }
        // Measured in the core's entry time, the same clock as r[0].
        double passed = c.EntryTime - c.r[0];
        if (thanks.IsPlaying())
        {
            bool isAsked = UI.PopupManager.Instance is { IsAsking: true };
            // The smaller of the rising and the falling line counts, over 10 seconds in all: .5 at
            // .7 seconds, 1 at 5 and .5 again at 9.3. An open question overrides this with full
            // alpha, since it would otherwise fade along with the words.
            PostProcessLite.SetOverlayAlpha(
                isAsked ? 1 : (float)Math.Clamp(Math.Min(passed / FadeIn, (FadeIn + Shown + FadeOut - passed) / FadeOut), 0, 1)
            );
            return Blank;
        }
        thanks.FoaceEnd();
        // Set back to full, or whatever comes next on the overlay would keep the last faded value.
        PostProcessLite.SetOverlayAlpha(1);
        return End(c);
    }

    static void Cover(float bottom)
    {
        // Bound turns the two edges into a middle and a half height: with .92 and .34 these are
        // .63 and .29.
        Bound(bottom);
        PostProcessLite.SetMainGameFilterColor(dim);
    }

    /// <summary>Words fade before they reach those who are seen below.</summary>
    static void Bound(float bottom) => PostProcessLite.EnableOverlayPartialFade((Top + bottom) / 2, (Top - bottom) / 2, .06f);

    /// <summary>Between two of these pages the field stays dim.</summary>
    static Result End(MainCore c)
    {
        PostProcessLite.DisableOverlayPartialFade();
        // Looks ahead in the script. If the very next instruction is another SysCall the dimness
        // stays, so the field doesn't flash up between pages; otherwise it is cleared.
        if (c.GetNextMnemonic() != "SysCall")
            PostProcessLite.SetMainGameFilterColor(Color.Clear);
        return Next;
    }
}
