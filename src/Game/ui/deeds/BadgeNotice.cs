using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;

namespace Vorn.UI;

/// <summary>Tells the player of each badge that he has just earned, as soon as nothing else is said.</summary>
public sealed class BadgeNotice
{
    const float seconds = 4;

    /// <summary>The name of the place may come a moment after the first step.</summary>
    const double moment = .5;

    /// <summary>Whoever has more knows where they are counted.</summary>
    const int few = 2;

    static readonly Kept<BadgeNotice> own = new(static () => new(), endsWithGame: true);

    readonly Queue<string> waiting = [];
    bool isCountTold;
    double busyUntil;

    public static void Tell(AchievmentSaveData badge)
    {
        if (Scenes.Any<MainGame>() is not null)
            own.Value.Add($"{MenuText.Of("DEEDS_EARNED")}  {MenuText.Named($"ACHIEVEMENT_{badge.AchievmentId}")}");
    }

    /// <summary>Nobody looks for a book that he doesn't know of.</summary>
    public static void TellOfSightings() => own.Value.Add(MenuText.Of("SIGHTINGS_WHERE"));

    void Add(string text)
    {
        waiting.Enqueue(text);
        if (waiting.Count == 1)
            TellAll().Forget();
    }

    async Task TellAll()
    {
        while (waiting.TryPeek(out string? text))
        {
            await Wait.Until(() => own.Value != this || IsFree() && MapUIManager.Instance.Hud is { } hud && hud.TryTell(text, seconds));
            if (own.Value != this)
                return; // another game
            MenuSound.Play(SystemSeDefine.SaveComplete);
            waiting.Dequeue();
            if (waiting.Count == 0 && !isCountTold && AchievementManager.Instance.All.Count(static b => b.Achieved) <= few)
            {
                isCountTold = true;
                waiting.Enqueue(MenuText.Of("DEEDS_WHERE"));
            }
        }
    }

    /// <summary>The party walks, and the paper with the name of the place has been put away.</summary>
    bool IsFree()
    {
        bool isWalking = Scenes.Any<MainGame>()?.CurrentState() == SubSceneManagerMainGame.State.Player;
        if (!isWalking || Scenes.Any<MapTitle>() is { } title && title.IsShow())
            busyUntil = Clock.Time + moment;
        return Clock.Time >= busyUntil;
    }
}
