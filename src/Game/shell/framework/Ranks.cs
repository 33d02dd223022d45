namespace Vorn;

/// <summary>Who is updated before everybody else, first to last. A class of the list answers its line in <c>Component.Rank</c>.</summary>
public static class Ranks
{
    public const int InputSystemManager = 0,
        InputObserver = 1,
        TouchManager = 2,
        HitChecker = 10,
        TouchReceiver = 11,
        ResourceManager = 20,
        AudioManager = 30,
        FadeManager = 40, // so that a callback set with a fade runs in the next frame
        Integrator = 50, // a script that starts in this frame is clocked from the next
        Shaker = 55, // its offset moves the camera in the same frame
        RoutineProcedure = 58,
        MainScene = 60; // resident tasks, states, events, play time
}
