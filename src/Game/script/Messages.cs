using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems.Message;
using Vorn.UI;
using static Vorn.Interpreter.Result;
using Choice = Vorn.Management.MessageSelectClient.WindowAnchor;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Interpreter.Instructions;

/// <summary>What scripts say and ask. Nothing begins before the windows are there.</summary>
static class Messages
{
    enum Window
    {
        Field,
        BattleLeft,
        BattleRight,
        Frameless,
    }

    /// <summary>After top, middle and bottom: where it hides nobody; or rather above, or below, as long as that does not hide who speaks.</summary>
    const int FreePlace = 3,
        RatherTop = 4,
        RatherBottom = 5;

    /// <summary>Until the player closes it; after so many seconds; or the script goes on meanwhile.</summary>
    const int Timed = 0,
        Phase = 1;

    /// <summary>In the place of <see cref="Timed"/>: it has not begun.</summary>
    const int waits = -1;

    /// <summary>When the present page came, and how long one stays.</summary>
    const int Since = 1,
        PageTime = 2;

    static readonly double[] battleSpeeds = [.5, .75, 1, 1.25, 1.5];

    static MessageWindowClient Talk => MessageWindowClient.Instance;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["Msg"] = Msg,
        ["MsgClose"] = MsgClose,
        ["MsgWaitInput"] = Ready(WaitForKey),
        ["MsgFunfare"] = Ready(SayWithFanfare),
        ["MsgFinishWait"] = Ready(c => Talk.IsEndWaiting() ? Next : Blank),
        ["Select"] = Ready(Ask),
        ["AskAboutWord"] = Ready(AskAboutWord),
        ["Tag"] = Ready(c =>
        {
            Talk.SetValue(c.Text(0), c.Text(1));
            return Next;
        }),
    };

    // Monsters speak, too.
    public static Result Msg(Core c) => IsReady ? Say(c) : Halt;

    public static Result MsgClose(Core c)
    {
        if (!IsReady)
            return Halt;
        Close();
        return Next;
    }

    static bool IsReady => Integrator.Instance is { MessageReady: true };

    static Func<MainCore, Result> Ready(Func<MainCore, Result> run) => c => IsReady ? run(c) : Halt;

    static Result Say(Core c) =>
        c.IsFirstClock || c.i[Timed] == waits ? LetFinish(c) ?? Begin(c)
        : c.GetNextMnemonic() is "Select" or "AskAboutWord" && Talk.IsCompleteMessage() ? Next
        : IsOver(c) ? End(c)
        : Blank;

    /// <summary>In a fight a monster and a friend can speak at once: the second one lets the first be read.</summary>
    static Result? LetFinish(Core c)
    {
        c.i[Timed] = IsInterrupted(c) && Talk.IsUnread ? waits : 0;
        return c.i[Timed] == waits ? Blank : null;
    }

    /// <summary>Somebody else speaks now.</summary>
    static bool IsInterrupted(Core c) =>
        !Integrator.Instance!.isFieldScript && Talk.CurrentMessageId != "" && Talk.PlaceOf(c.Program) is null;

    static Result Begin(Core c)
    {
        string text = MessageManager.Instance!.GetMessage(c.Text(0));
        if (text == "")
        {
            Talk.Stop();
            return Next;
        }
        double seconds = c.Real(0, 0);
        (c.i[Timed], c.i[Phase], c.r[Since], c.r[PageTime]) = (0, 0, c.EntryTime, seconds);
        if (seconds > 0)
        {
            (c.i[Timed], c.i[Phase]) = (1, -1);
            if (!Integrator.Instance!.isFieldScript)
                c.r[PageTime] = Math.Max(seconds, ReadingTime(text));
            c.r[PageTime] /= MessageParser.Parse(text).Count(p => p is NewPageContent) + 1;
            if (c.Int(2, 0) == 0 && !Integrator.Instance!.isFieldScript)
                c.r[PageTime] /= battleSpeeds[Math.Clamp(UserDataManager.Instance.Config.BattleMessageSpeed, 0, 4)];
        }
        Show(c, c.i[Timed] == 1);
        return seconds < 0 ? Next : Blank;
    }

    /// <summary>In seconds, for what is told in a fight. One sign of the east says as much as two letters.</summary>
    static double ReadingTime(string text)
    {
        const double lettersPerSecond = 22;
        const char east = '\u2E80';
        return text.Sum(static letter => letter < east ? 1 : 2) / lettersPerSecond;
    }

    static void Show(Core c, bool isAuto)
    {
        var window = (Window)c.Int(0, 0);
        LetRead();
        Talk.Play(
            c.Text(0),
            window is Window.BattleLeft or Window.BattleRight ? WindowType.Battle : WindowType.Field,
            PlaceOf(c),
            window != Window.Frameless,
            window == Window.BattleRight ? SpeakerAnchor.Right : SpeakerAnchor.Left,
            isAuto,
            c.Program,
            StillToCome(c).Select(static next => next.sValues is [var key, ..] ? key : "")
        );
        LetMove(State.Message);
    }

    /// <summary>What will be said before the player answers or sees something else.</summary>
    static IEnumerable<Format.Operands> StillToCome(Core c) =>
        from next in c.Ahead().TakeWhile(static next => !EndsTalk(next.mnemonic))
        where next.mnemonic == "Msg"
        select next.operands;

    static bool EndsTalk(string mnemonic) =>
        mnemonic is "Select" or "AskAboutWord" or "FadeOut" or "ChangeMap" or "Jump" or "Return" or "Exit"
        || mnemonic.StartsWith("Branch")
        || mnemonic.StartsWith("Encount");

    /// <summary>A talk stays where it began, away from those who speak in it.</summary>
    static WindowAnchor PlaceOf(Core c)
    {
        int wanted = c.Int(1, 0);
        if (c.Ahead().SkipWhile(static next => next.mnemonic == "Msg").FirstOrDefault()?.mnemonic == "AskAboutWord")
            return WindowAnchor.Upper; // the names lie below
        if (wanted is >= 0 and < FreePlace)
            return (WindowAnchor)(wanted + 1);
        if (wanted is < 0 or > RatherBottom)
            return WindowAnchor.Non;
        if (Talk.CurrentMessageId != "" && Talk.PlaceOf(c.Program) is { } present)
            return present;
        int[] speakers =
        [
            c.Int(3, 0),
            .. c.Ahead()
                .TakeWhile(static next => next.mnemonic == "Msg")
                .Select(static next => next.operands.iValues is [_, _, _, var speaker, ..] ? speaker : 0),
        ];
        return TalkPlace.AwayFrom(speakers)
            ?? Talk.PlaceOf(c.Program)
            ?? wanted switch
            {
                RatherTop => WindowAnchor.Upper,
                RatherBottom => WindowAnchor.Under,
                _ => TalkPlace.Free(),
            };
    }

    /// <summary>No scene speaks in the dark, whatever was left over the picture.</summary>
    static void LetRead() => FadeManager.Bind(f => f.LetRead());

    static void Close()
    {
        Talk.Stop();
        LetMove(State.Event);
    }

    /// <summary>While somebody speaks, all but those who act stand still.</summary>
    static void LetMove(State state)
    {
        if (Integrator.Instance!.isFieldScript)
            EntityManager.Instance.SwitchCurrentUpdateTargetEntities(SubSceneManagerMainGame.GetEntityAttribute(state), false);
    }

    [Flags]
    enum Fanfare
    {
        None = 0,
        Begun = 1,
        WaitsForKey = 2,
        IsOver = 4,
        IsRead = 8,
        All = 15,
    }

    /// <summary>A short piece of music comes with the message; then that of the place goes on. It ends with the music, or as soon as the message was read.</summary>
    static Result SayWithFanfare(MainCore c)
    {
        const float fade = .5f;
        var audio = AudioManager.IsAvailable ? AudioManager.Instance : null;
        if (c.IsFirstClock)
        {
            (c.i[0], c.i[1]) = (0, 0);
            audio?.Suspend(BgmChannel.Primary, fade);
            return Blank;
        }
        var done = (Fanfare)c.i[0];
        if (!done.HasFlag(Fanfare.Begun))
        {
            if (audio?.IsPlaying(BgmChannel.Primary) == true && !audio.IsPaused(BgmChannel.Primary))
                return Blank;
            audio?.PlayBgm(c.Int(2), BgmChannel.Secondary);
            Show(c, isAuto: false);
            done |= Fanfare.Begun;
        }
        else
        {
            if (!done.HasFlag(Fanfare.WaitsForKey) && Talk.IsEndWaiting())
            {
                Talk.AddListener(() => c.i[1] = 1);
                done |= Fanfare.WaitsForKey;
            }
            if (c.i[1] != 0)
                done |= Fanfare.IsRead;
            if (!done.HasFlag(Fanfare.IsOver) && (done.HasFlag(Fanfare.IsRead) || audio?.IsPlaying(BgmChannel.Secondary) != true))
            {
                audio?.Stop(BgmChannel.Secondary, fade);
                audio?.Resume(BgmChannel.Primary, fade);
                done |= Fanfare.IsOver;
            }
        }
        c.i[0] = (int)done;
        if (done != Fanfare.All)
            return Blank;
        Close();
        return Next;
    }

    static bool IsOver(Core c)
    {
        if (Talk.CurrentMessageId == "" || IsInterrupted(c))
            return true;
        bool isTimed = c.i[Timed] == 1,
            isLong = c.EntryTime - c.r[Since] >= c.r[PageTime],
            isFightOnAuto = !Integrator.Instance!.isFieldScript && BattleUIManager.IsAuto();
        if (!isTimed && isFightOnAuto)
            Talk.GoOnWhenRead(); // nobody may be at the keys
        if (Talk.IsEndWaiting())
        {
            if (!isTimed)
                return !Talk.IsPlaying();
            if (c.i[Phase] == 0)
                return isLong;
            (c.i[Phase], c.r[Since]) = (0, c.EntryTime);
        }
        else if (isTimed)
        {
            if (!Talk.IsNewPageInputWaiting())
                c.r[Since] = c.EntryTime;
            else if (isLong)
                Talk.ExecutionInputAction();
        }
        return false;
    }

    /// <summary>Another message follows in the same window.</summary>
    static Result End(Core c)
    {
        if (c.GetNextMnemonic() != "Msg" && !IsInterrupted(c))
            Close();
        return Next;
    }

    static Result WaitForKey(MainCore c)
    {
        if (c.IsFirstClock)
        {
            c.i[0] = 0;
            Talk.AddListener(() => c.i[0] = 1);
        }
        return c.i[0] == 0 ? Blank : Next;
    }

    /// <summary>Yes or no to the message on the screen; or up to six texts.</summary>
    static Result Ask(MainCore c)
    {
        if (!c.IsFirstClock)
            return MessageSelectClient.Instance.IsSelecting() ? Blank : End(c);
        LetRead();
        if (c.Text(0, "") == "")
        {
            MessageSelectClient.Instance.Play(c.Int(0, 0) is > 0 and < 5 and var place ? (Choice)place : Choice.UnderRight, c.Int(2, 0));
            return Blank;
        }
        string[] keys = c.Texts[..Math.Min(6, c.Texts.Length)].ToArray(),
            answers = Array.ConvertAll(keys, static key => MessageManager.Instance!.GetMessage(key));
        if (Array.TrueForAll(answers, static a => a == "")) // nobody could ever answer
        {
            Log.Error($"A scene asks, but its answers have no texts: {string.Join(' ', keys)}");
            DataStorage.Instance.SetMessageSelection(0);
            return End(c);
        }
        bool canGoBack = c.Int(1, 0) == 1;
        MessageSelectClient.Instance.Play(
            Choice.UnderCenter,
            answers,
            canGoBack ? Array.FindLastIndex(answers, static a => a != "") : -1,
            c.Int(2, 0)
        );
        return Blank;
    }

    /// <summary>A name, or a thing to be shown, for whoever has just spoken. A name that is learnt now is seen among the others first.</summary>
    static Result AskAboutWord(MainCore c)
    {
        var names = SecretWordUIClient.Instance;
        if (c.IsFirstClock)
        {
            LetRead();
            int learnt = c.Int(0, 0);
            if (learnt != 0)
                new UserDataClient().AddKeyWord(learnt);
            DataStorage.Instance.SetMessageSelection((int)WordCommand.Cancel); // also when nothing can be asked
            names.Open(learnt);
        }
        if (names is { IsSelected: false, IsOpen: true })
            return Blank;
        names.Close();
        return End(c);
    }
}
