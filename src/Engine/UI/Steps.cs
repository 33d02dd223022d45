/*
 * Hooks the UI into the frame loop as the module initializes, so no other code has to call it.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Where the UI joins the frame.</summary>
static class Steps
{
#pragma warning disable CA2255 // meant for programs, which this assembly is the heart of
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Join()
    {
        // Added first, so pointers are handled before the focused text field.
        Loop.Inner[3] += Pointer.StepAll;
        Loop.Inner[3] += TextField.StepFocused;
        Loop.Inner[9] += Layout.Step;
        Loop.Inner[11] += Canvas.Settle;
    }
}
