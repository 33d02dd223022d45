using Vorn.Management;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls that let the player pick something or look at it, and wait for him.</summary>
static class PickCalls
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["OpenLeftLuggage"] = static c =>
        {
            if (c.IsFirstClock)
                WarehouseWindowClient.Instance.Open();
            return WarehouseWindowClient.Instance.IsOpen ? Blank : Next;
        },
        ["物知り爺さん表示"] = static c =>
        {
            if (c.IsFirstClock)
                PlayDataClient.Instance.Open();
            return PlayDataClient.Instance.IsOpen ? Blank : Next;
        },
        ["PickThing"] = static c => Pick(c, PickedKind.UseItem),
        ["PickImportantThing"] = static c => Pick(c, PickedKind.ImportantItem),
    };

    static Result Pick(MainCore c, PickedKind kind)
    {
        if (c.IsFirstClock)
            SelectFieldContentClient.Instance.Open(kind);
        return SelectFieldContentClient.Instance.IsSelectComplete ? Next : Blank;
    }
}
