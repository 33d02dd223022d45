/*
 * Carries out the script instructions that change how the map is drawn: view height, render scale,
 * screen effects, water and the map title. The table ties each instruction name to a handler.
 * Handlers that take time do their setup on the first clock, return Blank while they are still
 * going, and return Next when the script may move on. Two kept flags remember whether a scale or
 * an effect differs from the usual, so that ShowUsualArea and StopEffects touch the map only when
 * there is something to undo.
 */
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>How the field is seen in a scene: from above, nearer, through heat or memory, with other water.</summary>
static class View
{
    const string WaterShader = "Vorn/MapWaterOpaqueTileShader";

    /// <summary>The floors of a map, among the layers that its file counts.</summary>
    static readonly int[] s_custom_property_effect_layers = [0, 2, 4, 6];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["ChangeView"] = ChangeView,
        ["ChangeMapRenderArea"] = ChangeMapRenderArea,
        ["ScreenEffect"] = ScreenEffect,
        ["Water"] = Water,
        ["ShowMapTitle"] = ShowMapTitle,
        ["ChangeGpsData"] = c =>
        {
            Field.Map.SetGpsId(c.Int(0));
            return Next;
        },
    };

    /// <summary>The propeller sounds lower near the ground. With a time below 0 the script goes on meanwhile.</summary>
    static Result ChangeView(MainCore c)
    {
        // The sign of the time only tells whether the script waits, so the length is taken without
        // it: -2 and 2 both last two seconds.
        var (isBird, flies, propeller, seconds) = (c.Int(0) == 1, c.Int(1) == 1, c.Int(2), (float)Math.Abs(c.Real(0)));
        if (c.IsFirstClock)
        {
            bool goesOn = c.Real(0) < 0;
            // The map wants a speed, not a time: 4 seconds give .25, and 0 is replaced by 1 to
            // avoid dividing by zero.
            Field.Map.ChangeView(isBird ? ViewType.Bird : ViewType.Normal, flies, false, seconds == 0 ? 1 : 1 / seconds);
            if (propeller != 0 && isBird)
            {
                AudioManager.Bind(a => a.PlayEnvSe(propeller, EnvSeChannel.Secondary));
                if (flies)
                    Pitch(.3f);
                // When the script goes on, no later clock of this instruction comes to raise the
                // pitch, so a timer starts the whole rise from .3 to 1.
                if (flies && goesOn)
                    Integrator.Instance!.AddInstantTimer(0, () => Pitch(1, seconds));
            }
            else if (propeller != 0 && !flies)
                StopPropeller();
            else if (propeller != 0 && goesOn)
            {
                // The same holds on the way down: the sound sinks by itself and is stopped once
                // the time has passed. A landing that the script waits for does neither here; the
                // later clocks take care of it.
                Pitch(.3f, seconds);
                Integrator.Instance!.AddInstantTimer(seconds, StopPropeller);
            }
            return goesOn ? Next : Blank;
        }
        // Only a call that waits gets here. The pitch follows the height: 0 gives .3, .5 gives .65
        // and 1 gives 1.
        if (Field.Map.IsDuringTakeoffAndLanding)
        {
            Pitch(Field.Map.GetBirdviewHeight() * .7f + .3f);
            return Blank;
        }
        // The movement is over: in the air the pitch is set to exactly 1, whatever the last height
        // gave, and on the ground the sound ends.
        if (propeller != 0 && isBird)
            Pitch(1);
        else if (propeller != 0)
            StopPropeller();
        return Next;
    }

    static void Pitch(float pitch, float seconds = 0) => AudioManager.Bind(a => a.Pitch(EnvSeChannel.Secondary, pitch, seconds));

    static void StopPropeller() => AudioManager.Bind(a => a.Stop(EnvSeChannel.Secondary));

    /// <summary>
    /// True while the last scale that ShowArea set was exactly 1. The property below hands out a
    /// reference, so an assignment to it changes the kept value.
    /// </summary>
    static readonly Kept<bool> keptIsUsualArea = new(static () => true, endsWithGame: true);
    static ref bool isUsualArea => ref keptIsUsualArea.Value;

    public static void ShowUsualArea()
    {
        if (!isUsualArea)
            ShowArea(FrontRenderTarget.Type.kField, CommonCamera.Instance!.CameraFieldTileMap, 1);
    }

    static void ShowArea(FrontRenderTarget.Type type, SceneCamera camera, float scale)
    {
        // Every change of scale has to come through here, or the flag no longer matches what is
        // drawn and ShowUsualArea skips its work or does it needlessly.
        isUsualArea = scale == 1;
        FrontRenderTarget.SetCameraRTScale(type, camera, scale);
        // The render texture is asked for after the scale was set, so the map is told of the one
        // that belongs to the new scale.
        Field.Map.OnChangeRTScale(FrontRenderTarget.GetRenderTex(type), scale);
    }

    /// <summary>Goes nearer, or shows more of the map.</summary>
    static Result ChangeMapRenderArea(MainCore c)
    {
        // Places in c.r, which keeps the values from one clock to the next.
        const int From = 0,
            To = 1,
            Since = 2;
        const double smallest = .03,
            largest = 8; // more would be more pixels and tiles than anybody can draw
        if (c.IsFirstClock)
        {
            // Both ends are limited once, at the start, so each scale in between lies within the
            // limits too.
            c.r[From] = Math.Clamp(c.Real(0), smallest, largest);
            c.r[To] = Math.Clamp(c.Real(1), smallest, largest);
            c.r[Since] = Clock.Time;
        }
        // A time of 0 or less gives t = 1 at once, which also avoids the division; the target
        // scale is then set on the first clock and the script goes on.
        double seconds = c.Real(2),
            t = seconds <= 0 ? 1 : Math.Min((Clock.Time - c.r[Since]) / seconds, 1);
        // From 1 to 2 in 4 seconds, after one second t is .25 and the scale 1.25. A t below 0, as
        // when the clock has been set back, counts as 0.
        float scale = (float)double.Lerp(c.r[From], c.r[To], Math.Max(t, 0));
        var (cameras, isField) = (CommonCamera.Instance!, c.Int(0) == 0);
        if (isField)
            ShowArea(FrontRenderTarget.Type.kField, cameras.CameraFieldTileMap, scale);
        else
            ShowArea(FrontRenderTarget.Type.kBirdViewPreRender, cameras.CameraFieldMainRT, scale);
        // Only kind 1 also turns the camera, in step with the scale; an angle that the script
        // leaves out is 0.
        if (c.Int(0) == 1)
            Field.Map.FixedRotateCamera((float)double.Lerp(c.Real(3, 0), c.Real(4, 0), Math.Max(t, 0)));
        return t < 1 ? Blank : Next;
    }

    /// <summary>
    /// True from Play until StopEffects, and so the mark that a scene has brought an effect.
    /// </summary>
    static readonly Kept<bool> keptHasEffect = new(static () => false, endsWithGame: true);
    static ref bool hasEffect => ref keptHasEffect.Value;

    /// <summary>Those of the map itself stay, as long as scenes have brought none.</summary>
    public static void StopEffects()
    {
        if (hasEffect)
            Field.Map.StopScreenEffect();
        hasEffect = false;
    }

    /// <summary>
    /// Whoever starts an effect for a scene has to do it through here, because StopEffects leaves
    /// alone what was not marked.
    /// </summary>
    internal static void Play(ScreenEffectPreset preset)
    {
        hasEffect = true;
        Field.Map.PlayScreenEffect(preset.Setting);
    }

    /// <summary>Comes or goes over some time. A warp is over when it has come.</summary>
    static Result ScreenEffect(MainCore c)
    {
        var effects = ScreenEffectPresetData.Instance;
        var presets = effects.GetScreenEffectPresetData();
        int number = c.Int(0);
        if (number < 0 || number >= presets.Length)
            throw new ErrorFactorBase($"There is no screen effect {number}");
        bool comes = c.Int(1) == 0,
            isWarp = number == ScreenEffectPresetData.kWarpEffectPresetNum;
        float seconds = (float)c.Real(0);
        if (isWarp)
        {
            int x = c.Int(2),
                y = c.Int(3);
            // Asked before the conversion, which gets x and y by reference and may change them.
            // Only two positive numbers count as a cell.
            bool isCell = x > 0 && y > 0;
            Field.Map.ConversionMapRangeCell(ref x, ref y);
            effects.ChangeWaveCenterPos(isCell, x, y);
        }
        // Coming runs each value from Min to Max, going runs it back from Max to Min, all over the
        // same time.
        foreach (var task in presets[number].Task)
            Field.Map.AddScreenEffectTask(task.Name, comes ? task.Min : task.Max, comes ? task.Max : task.Min, seconds, task.Ease);
        // An effect that goes, or a warp, is stopped when its time is up. Any other that comes
        // stays until it is sent away or StopEffects is called. The map is looked up again when
        // the timer fires, since it may be gone by then.
        if (!comes || isWarp)
            Integrator.Instance!.AddInstantTimer(seconds, () => Integrator.Instance?.mapAccessor?.StopScreenEffect());
        Play(presets[number]);
        return Next;
    }

    /// <summary>Colours are told from 0 to 255, as "name:R".</summary>
    static Result Water(MainCore c)
    {
        // -1 passes no layer at all; 0 to 3 pick the layers 0, 2, 4 and 6.
        int floor = c.Int(0);
        if (floor is < -1 or > 3)
            throw new ErrorFactorBase($"There is no water {floor}");
        string name = c.Text(0);
        // A name with a colon is a colour channel, so 51 becomes .2; other values are passed on as
        // they are.
        double unit = name.Contains(':') ? 255 : 1,
            from = c.Real(0) / unit,
            to = c.Real(1) / unit,
            seconds = c.Real(2);
        // A negative time changes nothing. A time of 0 sets a single key with the first value, and
        // the second is then ignored.
        if (seconds >= 0)
            Field.Map.StartShaderEffect(
                WaterShader,
                floor < 0 ? null : s_custom_property_effect_layers[floor],
                new() { [name] = seconds > 0 ? [new(0, from), new(seconds, to)] : [new(0, from)] }
            );
        return Next;
    }

    /// <summary>The sign goes up again by itself.</summary>
    static Result ShowMapTitle(MainCore c)
    {
        // The names are also stored in the player's data, so they outlast the sign.
        var (area, map) = (c.Text(0), c.Text(1));
        Field.Map.ShowMapTitle(area, map);
        (UserDataManager.Instance.CurrentArea, UserDataManager.Instance.CurrentLocation) = (area, map);
        return Next;
    }
}
