using Engine;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls whose screens are still to come: scenes go on without them. Whoever makes one takes its name from here.</summary>
static class ComingCalls
{
    static readonly string[] names = ["EnterNameHero"];

    public static readonly InstructionTable<MainCore> Table = Create();

    static InstructionTable<MainCore> Create()
    {
        var table = new InstructionTable<MainCore>();
        foreach (string name in names)
            table.Add(name, _ =>
            {
                Log.Info($"{name} is not there yet: the scene goes on without");
                return Next;
            });
        return table;
    }
}
