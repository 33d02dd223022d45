/*
 * Moves values of one material along time curves. Start turns each key into a running curve, and
 * each Update writes the current values and drops the curves that have finished. A subclass can
 * override Understand to read keys in its own way.
 */
using System.FunctionCurves;
using Engine;

namespace Vorn.Map.Custom;

/// <summary>Lets values of a material follow curves over time. A key names a value, or with ":R", ":G", ":B" or ":A" a part of a colour.</summary>
public class ShaderEffect(Material material, int id)
{
    /// <summary>
    /// A letter's place here is the index of the colour's component: R is 0, A is 3.
    /// </summary>
    const string kColorIndices = "RGBA";

    readonly List<(string Key, Prop Name, int Part, TimeLerper Curve)> lerpers = [];

    public int Id => id;
    public bool IsActive => lerpers.Count > 0;

    /// <summary>A curve that still runs for the same key ends.</summary>
    public void Start(IReadOnlyDictionary<string, KeyFrame[]> keys)
    {
        foreach (var (key, frames) in keys)
        {
            // A key that is not understood is left out; the others still start.
            if (!Understand(key, out var name, out int part))
                continue;
            // The whole key is compared, so "_Tint:R" and "_Tint:G" run side by side.
            lerpers.RemoveAll(l => l.Key == key);
            var curve = new TimeLerper(frames);
            curve.Start();
            lerpers.Add((key, name, part, curve));
        }
    }

    protected virtual bool Understand(string key, out Prop name, out int part)
    {
        // "_Tint:G" gives part 1 and "_Tint" gives -1, a plain number. "_Tint:X" and "_Tint:RG"
        // also give -1, but having two parts they are refused below.
        string[] parts = key.Split(':');
        (name, part) = (parts[0], parts.Length == 2 && parts[1].Length == 1 ? kColorIndices.IndexOf(parts[1][0]) : -1);
        if (parts.Length > 2)
            Log.Error("Shader property key has more than 3 separator:" + key);
        else if (parts.Length == 2 && part < 0)
            Log.Error("Shader property key has invalid coloro index:" + key);
        else
            return true;
        return false;
    }

    public void Update()
    {
        for (int i = 0; i < lerpers.Count; i++)
        {
            var (_, name, part, curve) = lerpers[i];
            float value = (float)curve.Get();
            if (part < 0)
                material[name] = value;
            else
            {
                // Read anew for each curve, so that the other components keep what earlier curves
                // have just written.
                var color = material.Vector(name);
                color[part] = value;
                material.Set(name, color);
            }
            // Checked after writing, so the last value stays in the material. Stepping back keeps
            // the next curve, which moves into this place, from being skipped.
            if (curve.IsFinished())
                lerpers.RemoveAt(i--);
        }
    }
}
