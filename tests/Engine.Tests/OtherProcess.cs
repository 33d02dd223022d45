namespace Engine.Tests;

/// <summary>This assembly as a program: for tests that need a second process.</summary>
static class OtherProcess
{
    static void Main(string[] args)
    {
        if (args[0] == "write") FileTests.Writer.Run(args[1]);
        else WindowTests.Play.Run();
    }
}
