using Runner;

namespace Engine.Tests;

/// <summary>This assembly as a program: for tests that need a second process, and for whoever wants to see the gallery.</summary>
static class OtherProcess
{
    static void Main(string[] args)
    {
        switch (args)
        {
            case ["test", var word]:
                TestProcess.Run(typeof(OtherProcess).Assembly, word);
                break;
            case ["write", var folder]:
                FileTests.Writer.Run(folder);
                break;
            case ["window"]:
                WindowTests.Play.Run();
                break;
            case ["orphan", var folder]:
                WindowTests.Orphan.Run(folder);
                break;
            default:
                Gallery.Show();
                break;
        }
    }
}
