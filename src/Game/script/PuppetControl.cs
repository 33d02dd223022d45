/*
 * Books parts for puppet cores, wakes them and holds the main script until none is alive, with
 * field collision off from the waking until Finish finds them all done.
 */
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>The main script gives figures their parts, lets them begin together, and waits for them.</summary>
static class PuppetControl
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["SetPuppet"] = c =>
        {
            Integrator.Instance!.PuppetCoreEntry(c.Int(0), c.Int(1), c.Int(2));
            return Next;
        },
        ["ExecPuppet"] = c => c.IsFirstClock ? Begin(c) : Finish(c),
        ["FinishPuppet"] = Finish,
    };

    static Result Begin(MainCore c)
    {
        bool goesOn = c.Int(0, 0) == 1;
        // If nobody wakes, collision is left as it was.
        if (!Integrator.Instance!.ExecutePuppetCores())
        {
            Engine.Log.Warn($"ExecPuppet:No core is awaken at {c.pc}");
            return Next;
        }
        Integrator.Instance.SetFieldCollision(false);
        // A script that goes on needs a later FinishPuppet, which turns collision on again.
        return goesOn ? Next : Blank;
    }

    static Result Finish(MainCore c)
    {
        if (Integrator.Instance!.IsPuppetCoreAlive())
            return Blank;
        Integrator.Instance.SetFieldCollision(true);
        return Next;
    }
}
