using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Scene;

namespace Vorn.UI;

/// <summary>Tells the player of each badge that he has just earned, as soon as nothing else is said.</summary>
public sealed class BadgeNotice
{
    const int fontSize = 56;
    const float fadeTime = .4f,
        readTime = 3.5f,
        height = 330;

    static readonly Kept<BadgeNotice> own = new(static () => new(), endsWithGame: true);

    readonly Queue<string> waiting = [];

    public static void Tell(AchievmentSaveData badge) => own.Value.Add(MenuText.Named($"ACHIEVEMENT_{badge.AchievmentId}"));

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
            await Wait.Until(() => own.Value != this || IsQuiet);
            if (own.Value != this)
                return; // another game
            MenuSound.Play(SystemSeDefine.SaveComplete);
            FadeMessageClient.Instance.PlayText(
                $"{MenuText.Of("DEEDS_EARNED")}\n{name}",
                TextColors.Yellow,
                fontSize,
                fadeTime,
                fadeTime,
                readTime,
                true,
                0,
                height
            );
            waiting.Dequeue();
        }
    }

    static bool IsQuiet =>
        Scenes.Any<MainGame>() is { } game
        && game.CurrentState() == SubSceneManagerMainGame.State.Player
        && !FadeMessageClient.Instance.IsPlaying();
}
