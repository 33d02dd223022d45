using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Management;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Where a chapter begins its name is seen for a moment, over a dark picture: here one can stop for the night.</summary>
static class ChapterCalls
{
    const float FadeIn = .7f,
        Shown = 1.7f,
        FadeOut = .6f;
    const int size = 96;

    static readonly Color paper = new(.96f, .91f, .8f);

    public static readonly InstructionTable<MainCore> Table = new() { ["ShowChapter"] = Show };

    /// <summary>Comes before the scene has shown the map; the map is still covered afterwards. Any key leaves it.</summary>
    static Result Show(MainCore c)
    {
        var card = FadeMessageClient.Instance;
        if (c.IsFirstClock)
        {
            PostProcessLite.SetMainGameFilterColor(Color.Black);
            FadeManager.Bind(static f => f.FadeIn(0));
            c.r[0] = c.EntryTime;
            card.Play(c.Text(1), paper, size, FadeIn, FadeOut, Shown, false, 0, 0);
            return Blank;
        }
        bool isLeft = c.EntryTime - c.r[0] > FadeIn && DetectionScriptInputClient.IsInput;
        if (card.IsPlaying() && !isLeft)
            return Blank;
        card.FoaceEnd();
        FadeManager.Bind(static f => f.FadeOut(0));
        PostProcessLite.SetMainGameFilterColor(Color.Clear);
        return Next;
    }
}
