/*
 * Drives the shader of the world map's sea for the serpent and shipwreck scenes. The small methods
 * are entries in the instruction table of this class and pass through Stir, which starts one ocean
 * effect with a set of key-frame curves. The three serpent sets are meant to follow one another,
 * since each starts with the values the one before ends on. The third also sets timers that show
 * and hide the serpent's body in step with its curves.
 */
using System.FunctionCurves;
using Engine;
using Vorn.Entity.Field;
using Ocean = Vorn.Map.Custom.WorldmapFarBgOcean.OceanEffectID;

namespace Vorn.Interpreter.Instructions;

// The sea of the world: whirlpools, rage, and what comes up in them.
partial class SightCalls
{
    const string kWorldmapFarBgShaderName = "WorldmapFarBgWarterSurfaceShader";
    /// <summary>
    /// The id under which the serpent's sprite is looked up on the map, so it has to match the
    /// map's data.
    /// </summary>
    const int serpentBody = 32;

    /// <summary>
    /// The keys are property names of the shader and must match it letter for letter.
    /// </summary>
    static readonly Dictionary<string, float> darkOcean = new()
    {
        ["_OceanScrollSpeed"] = .08f,
        ["_OceanAlphaIntensity"] = 1.1f,
        ["_OceanDisplacementSpeed"] = .04f,
        ["_OceanDisplacementScaleFactor"] = 256,
        ["_OceanHorizontalDisplacementScale"] = 11,
        ["_OceanVerticalDisplacementScale"] = 11,
        ["_WaveDirection"] = 6.1f,
        ["_WaveLength"] = .05f,
        ["_WaveSpeed"] = .007f,
        ["_OceanRiverBlendRatio"] = 0,
    };

    // Centre, radius, turn, strength and alpha over the seconds.
    static readonly Dictionary<string, KeyFrame[]> s_sea_serpent_vortex_fcurves1 =
            new()
            {
                ["X"] = [new(0, 964)],
                ["Y"] = [new(0, 356)],
                ["R"] = [new(0, 0), new(1, 0), new(3, 150), new(3.4, 160), new(3.7, 165), new(4, 170)],
                ["T"] = [new(0, 314), new(3, 514)],
            },
        s_sea_serpent_vortex_fcurves2 =
            new()
            {
                ["X"] = [new(0, 964)],
                ["Y"] = [new(0, 356)],
                ["R"] = [new(0, 170)],
                ["T"] = [new(0, 514)],
            },
        s_sea_serpent_vortex_fcurves3 =
            new()
            {
                ["X"] = [new(0, 964)],
                ["Y"] = [new(0, 356)],
                ["T"] = [new(0, 514)],
                ["R"] =
                [
                    new(0, 170),
                    new(6.1, 170),
                    new(7.13, 120),
                    new(8.13, 120),
                    new(8.63, 170),
                    new(10, 170),
                    new(10.5, 165),
                    new(11, 160),
                    new(12, 130),
                    new(13.5, 0),
                ],
            },
        s_ship_sinks_vortex_fcurves =
            new()
            {
                ["X"] = [new(0, 3304)],
                ["Y"] = [new(0, 844)],
                ["T"] = [new(0, 314), new(3, 544), new(12, 914)],
                ["I"] = [new(0, 2.05)],
                ["R"] =
                [
                    new(0, 0),
                    new(1, 0),
                    new(5, 117),
                    new(5.9, 90),
                    new(6.8, 117),
                    new(7.7, 90),
                    new(8.6, 117),
                    new(9.5, 90),
                    new(10.4, 117),
                    new(10.7, 107),
                    new(14, 0),
                ],
            },
        s_sea_raging_fcurves =
            new()
            {
                ["X"] = [new(0, 3360)],
                ["Y"] = [new(0, 832)],
                ["R"] = [new(0, 16)],
                ["A"] = [new(0, 0), new(.1, .6), new(.5, .8), new(1, 1)],
            };

    /// <summary>
    /// Opens the vortex: "R" stays 0 for the first second and reaches 170 at second 4, while "T"
    /// goes from 314 to 514 by second 3.
    /// </summary>
    static void SerpentStirs() => Stir(Ocean.kVortex, s_sea_serpent_vortex_fcurves1);

    /// <summary>
    /// Holds the end values of the first set, "R" 170 and "T" 514, with a single key each, so it
    /// can last as long as the scene needs. Changing the end of the first set means changing this
    /// one and the start of the third.
    /// </summary>
    static void SerpentCircles() => Stir(Ocean.kVortex, s_sea_serpent_vortex_fcurves2);

    /// <summary>
    /// After opening, "R" swings between 117 and 90 every 0.9 seconds from second 5 to 10.4, then
    /// falls to 0 at second 14.
    /// </summary>
    static void ShipSinks() => Stir(Ocean.kVortex, s_ship_sinks_vortex_fcurves);

    /// <summary>
    /// Sets the dark water before the rage starts; the "A" curve then brings the effect in from 0
    /// to 1 within a second.
    /// </summary>
    static void SeaRages()
    {
        Field.Map.SetFarBgCustomShaderParams(kWorldmapFarBgShaderName, darkOcean);
        Stir(Ocean.kRage, s_sea_raging_fcurves);
    }

    /// <summary>
    /// Hands over the shared static dictionary itself, so a change made to it at run time would
    /// show in later plays too.
    /// </summary>
    static void Stir(Ocean effect, Dictionary<string, KeyFrame[]> curves) =>
        Field.Map.StartShaderEffect(kWorldmapFarBgShaderName, effect, curves);

    /// <summary>
    /// The table passes 0 for the sea before the land changes and 1 for the sea after it.
    /// </summary>
    static void SetWater(int channel) =>
        Field.Map.SetFarBgCustomShaderParams(
            kWorldmapFarBgShaderName,
            new Dictionary<string, float> { ["_WaterControllerChannel"] = channel }
        );

    static void PlayVortexSeaSerpent3()
    {
        Stir(Ocean.kVortex, s_sea_serpent_vortex_fcurves3);
        // The seconds count from the same moment as the curves. The body goes at 6.8, while "R"
        // shrinks from 170 to 120, returns at 8.3 as it widens again, and goes for good at 12.1,
        // before "R" reaches 0 at 13.5. Move these times together with the curve. A foreach
        // variable is new in each round, so every timer keeps its own value.
        foreach (var (at, isThere) in (ReadOnlySpan<(double, bool)>)[(6.8, false), (8.3, true), (12.1, false)])
            Integrator.Instance!.AddInstantTimer(at, () => SetActiveSeaSerpentBody(isThere));
    }

    static void SetActiveSeaSerpentBody(bool isActive)
    {
        // Runs from a timer, seconds after the call, so the entity is looked up anew. If it is
        // missing or no sprite, the error is logged and the scene goes on.
        if (Integrator.Instance?.entityAccessor?.GetFieldEntity(serpentBody) is FieldSpriteEntity body)
            body.SpriteRenderer?.Node.Active = isActive;
        else
            Log.Error($"entity is not exist or not sprite render entity. entty_id = {serpentBody}");
    }
}
