using System.Fade;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems.Indicator;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>
/// Somebody who watches scenes: reads what is said, and gives these answers one after the other (the first one, when there are no more).
/// All by keys.
/// </summary>
sealed class ScenePlayer(Host host, params int[] answers)
{
    /// <summary>"PICTURES=folder" in the environment keeps a picture of every page and question.</summary>
    static readonly string? album = Environment.GetEnvironmentVariable("PICTURES");
    static int pictures;

    readonly Queue<int> answers = new(answers);

    /// <summary>A journey whose fights are fought, key by key; otherwise they are over at once.</summary>
    public static PlayedField? Fighter { get; set; }

    /// <summary>The large fights of that journey that were lost once, each the first time.</summary>
    public static HashSet<int> Defeats { get; } = [];

    /// <summary>Before each of them a page is kept.</summary>
    public static readonly int[] bosses =
    [
        Rows.MonsterParty.boss_last_light,
        Rows.MonsterParty.boss_porter,
        Rows.MonsterParty.boss_old_toll,
        Rows.MonsterParty.boss_homecarrier,
        Rows.MonsterParty.boss_county,
        Rows.MonsterParty.boss_blue_pencil,
        Rows.MonsterParty.boss_unwriter,
        Rows.MonsterParty.boss_unsteered,
    ];
    bool isBack; // to the last page, after a defeat

    /// <summary>What was read, page by page, with the speaker before it.</summary>
    public List<string> Read { get; } = [];

    /// <summary>Called every frame.</summary>
    public System.Action? Seen { get; init; }

    /// <summary>How long a page is looked at.</summary>
    public int FramesAPage { get; init; } = 4;

    /// <summary>Leaves every scene that lets him go.</summary>
    public bool Leaves { get; init; }

    /// <summary>Falls in every fight.</summary>
    public bool Loses { get; init; }

    /// <summary>Holds the key that lets time pass while nobody speaks.</summary>
    public bool IsInAHurry { get; set; }
    bool holds;

    /// <summary>How many did.</summary>
    public int Left { get; private set; }

    /// <summary>Somebody in the way was fought last, and one can go on.</summary>
    public bool WasStopped { get; set; }

    static bool CanLeave =>
        FadeManager.Instance!.IsStateFadeIn() && SystemIndicator.Instance?.Node.Below<OpEdSkipIcon>() is { Node.Active: true };

    public void Answer(params ReadOnlySpan<int> more)
    {
        foreach (int answer in more)
            answers.Enqueue(answer);
    }

    /// <summary>Until the player has the control again and no map changes, or something else has happened.</summary>
    public void Watch(float seconds = 120, Func<bool>? until = null)
    {
        int quiet = 0,
            page = 0;
        for (int i = 0; i < 60 * seconds && quiet < 30; i++)
        {
            Step();
            if (until?.Invoke() == true)
                return;
            if (isBack && quiet == 20)
                GoBack();
            Hold(IsInAHurry && PlayedField.Now == State.Event && !MessageWindowClient.Instance.IsPlaying() && !IsAsked);
            quiet = Scenes.Any<MainGame>()?.CurrentState() == State.Player && Integrator.Instance is { working: false } ? quiet + 1 : 0;
            if (Leaves && CanLeave)
            {
                Leave();
                page = 0;
            }
            else if (PlayedField.Now == State.Battle)
            {
                Fight();
                page = 0;
            }
            else if (TutorialUIClient.Instance.IsPlayersTurn)
                Tap(Key.X);
            else if (Scenes.Any<WarehouseScreen>() is { IsOpen: true } || PlayDataClient.Instance.IsOpen)
                Tap(Key.X);
            else if (PlayDataClient.Instance.IsOpen)
                Tap(Key.X);
            else if (PartySettingClient.Instance.IsOpen)
                ChangePlaces();
            else if (IsAsked)
            {
                answers.TryDequeue(out int answer);
                Choose(answer);
                page = 0;
            }
            else if (MessageWindowClient.Instance is var talk && talk.IsPlaying() && (talk.IsEndWaiting() || talk.IsNewPageInputWaiting()))
            {
                if (page++ == 0)
                {
                    Look();
                    Read.Add(PlayedField.Words);
                    Keep();
                }
                if (page > FramesAPage)
                {
                    Tap(Key.Z);
                    page = 0;
                }
            }
        }
        if (quiet < 30 || until != null)
            throw new TimeoutException($"The scene {Integrator.Instance?.scriptName} has not ended; last was said: {Read.LastOrDefault()}");
        Assert.True(FadeManager.Instance!.IsStateFadeIn(), $"{Integrator.Instance?.scriptName} leaves the player in the dark");
    }

    void Hold(bool isHeld)
    {
        if (isHeld == holds)
            return;
        holds = isHeld;
        Input.Put(isHeld ? InputEvent.Press(Key.Z) : InputEvent.Release(Key.Z));
    }

    /// <summary>After a defeat: from the page that was kept into the same fight. He could also have gone elsewhere.</summary>
    void GoBack()
    {
        isBack = false;
        Tap(Key.Z); // the page is kept face to face with some
        Step(20);
        var facing = PlayedField.Player.GetNormalizedDirectionVector();
        if (PlayedField.Now == State.Player)
            Fighter!.Walk((int)facing.X, -(int)facing.Y); // and one step before others
        Step(20);
        Assert.NotEqual(State.Player, PlayedField.Now);
    }

    /// <summary>Wins or loses, and reads what it has brought.</summary>
    void Fight()
    {
        if (PlayedBattle.Controller is { State: BattleController.BattleState.Play })
        {
            WasStopped = PlayedBattle.Parts.InstantiateManager?.GetMonsterParty() is { NotEscape: 0 };
            if (Fighter != null)
            {
                if (
                    PlayedBattle.Parts.InstantiateManager?.GetMonsterParty() is { } foes
                    && bosses.Contains(foes.Id)
                    && Defeats.Add(foes.Id)
                )
                    PlayedBattle.Fell(PlayedBattle.Players); // once, whatever he does
                new Newcomer(host).Play();
            }
            else
                PlayedBattle.Fell(Loses ? PlayedBattle.Players : PlayedBattle.Enemies);
        }
        if (!isBack && GameOverPopupClient.Instance.IsOpen)
        {
            isBack = true;
        }
        Step(20);
        Tap(Key.Z);
    }

    /// <summary>Any key shows which one leaves; that one asks first.</summary>
    void Leave()
    {
        Tap(Key.X);
        Tap(Key.Space);
        Step(30);
        Tap(Key.LeftArrow);
        Step(10);
        Tap(Key.Z);
        Step(30);
        Left++;
    }

    /// <summary>The answer is the number of the one who stays with the lamp from now on; without any it is the second of those who walk.</summary>
    void ChangePlaces()
    {
        Step(30);
        Keep();
        var walk = UserDataManager.Instance.GetMemberIndexList().Select(i => UserDataManager.Instance.GetMemberData(i)!.characterStatusId);
        int place = answers.TryDequeue(out int who) ? walk.ToList().IndexOf(who) : 1;
        if (place % 2 == 1)
            Tap(Key.RightArrow);
        if (place > 1)
            Tap(Key.DownArrow);
        Tap(Key.Z);
        Tap(Key.Z);
        Step(30);
    }

    /// <summary>For one of a few answers, or for something out of a list.</summary>
    static bool IsAsked => MessageSelectClient.Instance.IsSelecting() || !SelectFieldContentClient.Instance.IsSelectComplete;

    void Choose(int answer)
    {
        Step(FramesAPage + 32); // sooner a press counts for the text before
        Look();
        Keep();
        for (int i = 0; i < answer; i++)
        {
            Tap(Key.DownArrow);
            Step(10);
        }
        Tap(Key.Z);
        for (int i = 0; i < 30 && IsAsked; i++)
            Step();
    }

    /// <summary>Whoever reads has to see it: a key pressed in the dark is no test of what players do.</summary>
    void Look()
    {
        for (int i = 0; i < 90 && !FadeManager.Instance!.IsStateFadeIn(); i++)
            Step();
        Assert.True(
            FadeManager.Instance!.IsStateFadeIn(),
            $"{Integrator.Instance?.scriptName} speaks in the dark; last was said: {Read.LastOrDefault()}"
        );
    }

    void Keep()
    {
        if (album != null)
            host.Save(Path.Combine(album, $"{++pictures:000}.png"));
    }

    void Tap(Key key)
    {
        Input.Put(InputEvent.Press(key));
        Step(3);
        Input.Put(InputEvent.Release(key));
        Step();
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            host.Step();
            Seen?.Invoke();
        }
    }
}
