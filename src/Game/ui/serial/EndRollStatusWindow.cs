/*
 * Runs an animated panel about one party member. Initialized comes first, as it fills the fixed
 * labels and registers the states; SetData then fills in the member, Play starts the run, and
 * UpdateController has to be called each frame to move it on. The moving states share left, list
 * and count, and each of them ends when Move reports arrival. IsPlaying and IsEndWaiting tell the
 * caller how far the run is, while Finish and FoceEnd cut it short.
 */
using System.Globalization;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Serial.Qelt.UI;

/// <summary>Tells how far a member of the party has come, while the credits roll: who it is comes from above, what he has learned passes by, how much it is comes from below.</summary>
public sealed partial class EndRollStatusWindow : Component
{
    /// <summary>
    /// A run goes through LeftIn, RightListIn and RightCountIn, then straight to End, or first
    /// through SlideWait and SlideOut when Play was given isOut. End passes on to EndWait, which
    /// has no step of its own and waits for the caller.
    /// </summary>
    public enum State
    {
        None,
        LeftIn,
        RightListIn,
        RightCountIn,
        SlideWait,
        SlideOut,
        End,
        EndWait,
    }

    const float Speed = 480; // units a second
    const double Shown = 2;

    readonly SteppedMachine<State> stateMachine = new();
    bool isOut,
        isKnown;
    double since;
    float left,
        list,
        count; // how far each part has moved from where the template has it

    partial Group canvasGroup { get; set; }
    partial Box viewportRect { get; set; }
    partial Box leftContentRect { get; set; }
    partial Box rightListContentRect { get; set; }
    partial Box rightAbilityCountContentRect { get; set; }
    partial Node rightListContentRoot { get; set; }
    partial Node abilityTemplate { get; set; }

    partial Label nameText { get; set; }
    partial Label jobNameText { get; set; }
    partial Label levelFixText { get; set; }
    partial Label levelValueText { get; set; }
    partial Label hpFixText { get; set; }
    partial Label hpValueText { get; set; }
    partial Label mpFixText { get; set; }
    partial Label mpValueText { get; set; }
    partial Label expFixText { get; set; }
    partial Label expValueText { get; set; }
    partial Label abilityCountFixText { get; set; }
    partial Label abilityCountValueText { get; set; }

    float Height => viewportRect.Measured.Y;

    public void Initialized()
    {
        static string Text(string key) => MessageManager.Instance!.GetMessageByMessageConclusion(key);
        levelFixText.Text = Text(UiMessageConstants.MENU_PARAMETER_LV);
        hpFixText.Text = Text(UiMessageConstants.MENU_PARAMETER_HP);
        mpFixText.Text = Text(UiMessageConstants.MENU_PARAMETER_MP);
        expFixText.Text = Text(UiMessageConstants.MENU_PARAMETER_EXP);
        abilityCountFixText.Text = Text(UiMessageConstants.MENU_STATUS_EARN_ABILITY_NUMBER);

        stateMachine.Add(State.None, ResetScroll);
        stateMachine.Add(
            State.LeftIn,
            () =>
            {
                // ResetScroll makes the group transparent, so Alpha has to be set after it.
                ResetScroll();
                canvasGroup.Alpha = 1;
            },
            () =>
            {
                if (Move(leftContentRect, ref left, -Height))
                    stateMachine.Next = State.RightListIn;
            }
        );
        stateMachine.Add(State.RightListIn, update: () =>
        {
            // The way is the viewport plus the list's own height, so that a long list can pass
            // through whole: 600 and 900 units make 1500, a little over three seconds at this
            // speed.
            if (Move(rightListContentRect, ref list, Height + rightListContentRect.Measured.Y))
                stateMachine.Next = State.RightCountIn;
        });
        stateMachine.Add(State.RightCountIn, update: () =>
        {
            if (Move(rightAbilityCountContentRect, ref count, Height))
                stateMachine.Next = isOut ? State.SlideWait : State.End;
        });
        stateMachine.Add(
            State.SlideWait,
            () => since = Clock.Time,
            () =>
            {
                if (Clock.Time - since >= Shown)
                    stateMachine.Next = State.SlideOut;
            }
        );
        stateMachine.Add(State.SlideOut, update: () =>
        {
            // Both parts have one more Height to go at the same speed, so they arrive together and
            // only the left one is asked.
            Move(rightAbilityCountContentRect, ref count, Height * 2);
            if (Move(leftContentRect, ref left, -Height * 2))
                stateMachine.Next = State.End;
        });
        stateMachine.Add(State.End, () => stateMachine.Next = State.EndWait);
        stateMachine.Add(State.EndWait);
        stateMachine.Go(State.None);
    }

    public void UpdateController() => stateMachine.Step();

    /// <summary>Crafts that the party knows count for everybody: whoever wears the right coat can use them.</summary>
    public void SetData(int characterId)
    {
        var member = UserDataManager.Instance.GetOwnedCharactersClone(true).Find(c => c.Id == characterId);
        isKnown = member != null;
        // The labels keep their texts, but isKnown now stops Play from starting a run.
        if (member is null)
            return;
        var jobs = ProviderManager.Instance.JobInfomationProvider;
        nameText.Text = member.Name;
        jobNameText.Text = Message(MasterManager.GetData<Job>(member.JobId)?.MesIdName);
        levelValueText.Text = Number(member.Parameter.ConfirmedLevel());
        hpValueText.Text = Number(member.Parameter.ConfirmedMaxHp());
        mpValueText.Text = Number(member.Parameter.ConfirmedMaxMp());
        expValueText.Text = Number(member.CurrentExp);
        abilityCountValueText.Text = Number(jobs.GetLearnedAbilityCurrentCount(member) + UserDataManager.Instance.OwnedMagicList.Count);
        // Works on a copy of the child list because rows are removed on the way. abilityTemplate
        // has to stand outside this node, or it would be destroyed with them.
        foreach (var row in rightListContentRoot.Children.ToArray())
            row.DestroyNow();
        foreach (int content in jobs.GetLearnedJobAbilitys(member))
        {
            var row = abilityTemplate.Copy(rightListContentRoot);
            row.Active = true;
            row.Below<Label>()?.Text = IconTextUtility.GetRepraceIconText(Message(MasterManager.GetData<Content>(content)?.MesIdName));
        }
    }

    static string Message(string? key) => MessageManager.Instance!.GetMessage(key);

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Of who is not there nothing is told.</summary>
    /// <param name="isOut">It also leaves by itself.</param>
    public void Play(bool isOut)
    {
        // Stored even when no run starts. RightCountIn reads it only when it is done, so a call
        // during a run can still change how that run leaves.
        this.isOut = isOut;
        if (isKnown && !IsPlaying())
            stateMachine.Go(State.LeftIn);
    }

    public void Finish()
    {
        // The parts stay where they are and remain visible; FoceEnd puts them back and hides them
        // instead.
        if (stateMachine.Current is not (State.End or State.None))
            stateMachine.Next = State.End;
    }

    public void FoceEnd() => stateMachine.Go(State.None);

    /// <summary>
    /// Next is looked at too, so a run already counts when its first state is requested but not yet
    /// entered.
    /// </summary>
    public bool IsPlaying() => Moves(stateMachine.Current) || Moves(stateMachine.Next);

    static bool Moves(State state) => state is not (State.None or State.End or State.EndWait);

    public bool IsEndWaiting() => stateMachine.IsAt(State.EndWait);

    void ResetScroll()
    {
        canvasGroup.Alpha = 0;
        Put(leftContentRect, ref left, 0);
        Put(rightListContentRect, ref list, 0);
        Put(rightAbilityCountContentRect, ref count, 0);
    }

    /// <summary>One frame of the way; whether it has arrived.</summary>
    static bool Move(Box part, ref float moved, float to)
    {
        float way = to - moved,
            step = Speed * Clock.Delta;
        // With a frame of 1/60 second the step is 8 units. If only 5 are left, the part lands
        // exactly on the target, so it cannot overshoot and the comparison below can be exact.
        Put(part, ref moved, MathF.Abs(way) <= step ? to : moved + MathF.CopySign(step, way));
        return moved == to;
    }

    static void Put(Box part, ref float moved, float to)
    {
        // Adds only the difference, which keeps the place given by the template: at 100 with
        // nothing moved, going to -8 gives 92, and going back to 0 gives 100 again.
        part.Offset = part.Offset with { Y = part.Offset.Y + to - moved };
        moved = to;
    }
}
