using System.Fade;
using Engine;
using Vorn.Map.Filter;
using Vorn.Systems.Camera;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Colours over the screen and the field, and its shaking. With a time below 0 the script goes on meanwhile.</summary>
static class Fader
{
    static readonly Func<MainCore, Result> fadeOut = Change(
        (seconds, color) => FadeManager.Instance!.FadeOut(seconds, color ?? Color.Black),
        () => FadeManager.Instance!.IsStateFadeOut()
    );
    static readonly Func<MainCore, Result> fadeIn = Change(
        (seconds, color) => FadeManager.Instance!.FadeIn(seconds, color),
        () => FadeManager.Instance!.IsStateFadeIn()
    );

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["FadeOut"] = fadeOut,
        ["FadeIn"] = fadeIn,
        ["Flash"] = Flash,
        ["ColorFade"] = ColorFade,
        ["Shake"] = Shake,
        ["BackdropColor"] = Change(
            (seconds, color) =>
            {
                if (Integrator.Instance!.mapAccessor?.GetBackdropColor() is { } backdrop)
                    backdrop.ColorFade(backdrop.GetCurrentColor(), color ?? Color.Black, seconds);
            },
            () => Integrator.Instance!.mapAccessor?.GetBackdropColor().IsCompleted() != false
        ),
    };

    static Func<MainCore, Result> Change(Action<float, Color?> begin, Func<bool> isOver) =>
        c =>
        {
            if (!c.IsFirstClock)
                return isOver() ? Next : Blank;
            double seconds = c.Real(0, 0);
            begin((float)Math.Abs(seconds), ColorOf(c));
            return seconds < 0 ? Next : Blank;
        };

    static Color? ColorOf(MainCore c)
    {
        if (c.Ints.Length == 0)
            return null;
        if (c.Ints.Length >= 3)
            return new(c.Int(0) / 255f, c.Int(1) / 255f, c.Int(2) / 255f, c.Int(3, 255) / 255f);
        Log.Warn("Incomplete Fade Color Assignment - Fade Color is to be set to black");
        return Color.Black;
    }

    /// <summary>Covers the screen and clears it again.</summary>
    static Result Flash(MainCore c)
    {
        if (c.IsFirstClock)
        {
            c.i[7] = 0;
            fadeOut(c);
        }
        else if (c.i[7] == 1)
            return FadeManager.Instance!.IsStateFadeIn() ? Next : Blank;
        else if (FadeManager.Instance!.IsStateFadeOut())
        {
            c.i[7] = 1;
            FadeManager.Instance.FadeIn((float)Math.Abs(c.Real(0, 0)), ColorOf(c));
        }
        return Blank;
    }

    static Result ColorFade(MainCore c)
    {
        if (c.Ints.Length < 4)
            throw new ErrorFactorBase("Incomplete set color rgb error In ColorFade.");
        if (Integrator.Instance!.filterAccessor?.GetFilterEntity(Category.ColorFilter, 0) is not ColorFilterEntity filter)
            return Next;
        if (!c.IsFirstClock)
        {
            if (filter.IsColorFadeAnimation)
                return Blank;
            if (c.Int(3) <= 0)
                filter.Hide(0);
            return Next;
        }
        if (!c.HasReals)
            throw new ErrorFactorBase("Incomplete set fade time error In ColorFade.");
        var color = ColorOf(c)!.Value;
        double seconds = c.Real(0);
        filter.Show(0);
        filter.ColorFade(seconds == 0 ? color : filter.TargetColor, color, (float)Math.Abs(seconds));
        if (seconds == 0)
            filter.UpdateEntity();
        return seconds > 0 ? Blank : Next;
    }

    /// <summary>Sideways, up and down, or both; harder shakes come more seldom.</summary>
    static Result Shake(MainCore c)
    {
        if (Shaker.Instance is not { } shaker)
            return Next;
        shaker.Setup((x, y) => Integrator.Instance?.mapAccessor?.SetCameraOffset(x, y));
        if (c.Int(0) == 0)
            shaker.Stop();
        else
        {
            int strength = c.Int(2, 0),
                type = 2 * c.Int(1, 0) + strength;
            double factor = c.Real(0, 0);
            if (type is < 0 or > (int)Shaker.Type.EntireHigh)
                throw new ErrorFactorBase($"Shake {c.Int(1, 0)} {strength} does not exist");
            shaker.Play((Shaker.Type)type, (float)((strength == -1 ? 1 : 1.0 / (strength + 1)) / 30 * (factor == 0 ? 1 : factor)));
        }
        return Next;
    }
}
