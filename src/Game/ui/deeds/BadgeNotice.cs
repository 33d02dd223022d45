using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Scene;

namespace Vorn.UI;

/// <summary>Tells the player of each badge that he has just earned, as soon as nothing else is said.</summary>
public sealed class BadgeNotice
{
    const float seconds = 4;

    static readonly Kept<BadgeNotice> own = new(static () => new(), endsWithGame: true);

    readonly Queue<string> waiting = [];

    public static void Tell(AchievmentSaveData badge)
    {
        if (Scenes.Any<MainGame>() is not null)
            own.Value.Add(MenuText.Named($"ACHIEVEMENT_{badge.AchievmentId}"));
    }

    void Add(string name)
    {
        waiting.Enqueue(name);
        if (waiting.Count == 1)
            TellAll().Forget();
    }

    async Task TellAll()
    {
        while (waiting.TryPeek(out string? name))
        {
            await Wait.Until(() =>
                own.Value != this || IsWalking && MapUIManager.Instance.Hud is { } hud && hud.TryTell(Text(name), seconds)
            );
            if (own.Value != this)
                return; // another game
            MenuSound.Play(SystemSeDefine.SaveComplete);
            waiting.Dequeue();
        }
    }

    static string Text(string name) => $"{MenuText.Of("DEEDS_EARNED")}  {name}";

    static bool IsWalking => Scenes.Any<MainGame>()?.CurrentState() == SubSceneManagerMainGame.State.Player;
}
