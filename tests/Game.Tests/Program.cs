using System.Reflection;
using System.Runtime.CompilerServices;
using Runner;
using Vorn.Scene;

namespace Game.Tests;

static class Program
{
    static void Main(string[] args)
    {
        if (args is [Save.EndlessSaver.Word, var folder])
            Save.EndlessSaver.Run(folder);
        else
            TestProcess.Run(Assembly.GetExecutingAssembly(), args[1]);
    }

    /// <summary>A scene may be read before a test has called anything of the game: its components are known all the same.</summary>
    [ModuleInitializer]
    internal static void KnowTheGame() => RuntimeHelpers.RunModuleConstructor(typeof(SceneBoot).Module.ModuleHandle);
}
