/*
 * Fills the party's rows on the points page and counts each member's gains down into what he needs
 * for the next level. The list hands every row its member's data, then drives the rows frame by
 * frame through UpdatePerformance, or ends the count at once through ForcedEndPerformance. A row
 * keeps its count in fields that SetData must fill first; Count moves points out of them and Show
 * redraws the row from them. A row that passes its next level goes on switching between the news
 * and the levels after the count has ended.
 */
using Engine;
using Vorn.Data;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>The party, whose gains are counted into what each still needs for the next level.</summary>
public sealed partial class ResultCharacterListController : Component
{
    readonly LiveList<ResultCharacterListContentController> contentList = new();

    partial Label expFixText { get; set; }
    partial Label nextFixText { get; set; }
    partial Label abpFixText { get; set; }

    /// <summary>
    /// A row without a member has zero gains, so it counts as finished and holds nobody up.
    /// </summary>
    public bool IsEndPerformance
    {
        get
        {
            foreach (var row in contentList)
                if (!row.IsEndPerformance)
                    return false;
            return true;
        }
    }

    public void SetData(BattleResultData data)
    {
        expFixText.Text = MenuText.Of("MENU_PARAMETER_EXP");
        nextFixText.Text = MenuText.Of("MENU_PARAMETER_NEXT");
        abpFixText.Text = data.ShowAbp ? MenuText.Of("MENU_PARAMETER_ABP") : "";
        // Rows beyond the party get null and hide themselves: with four rows and three members,
        // row 3 gets null.
        for (int i = 0; i < contentList.Count; i++)
            contentList[i]?.SetData(i < data.CharacterList.Count ? data.CharacterList[i] : null, data.ShowAbp);
    }

    public void UpdatePerformance()
    {
        foreach (var row in contentList)
            row.UpdatePerformance();
    }

    public void ForcedEndPerformance()
    {
        foreach (var row in contentList)
            row.ForcedEndPerformance();
    }
}

/// <summary>A member: what he has gained and what he still needs, or that he has reached a new level.</summary>
public sealed partial class ResultCharacterListContentController : Component
{
    const string Nothing = "-";
    const float Pause = .5f,
        FaceTime = 2;
    const int SuppinJobId = 1, // no trade: there is nothing to practise
        Slow = 5,
        Much = 900,
        Frames = 120; // a little is counted slowly, much within two seconds

    /// <summary>
    /// The get values are what is still to be counted, the next values what is still needed, and
    /// the level values the whole span behind a gauge. nextExp may fall below zero.
    /// </summary>
    int getExp,
        nextExp,
        levelExp,
        getAbp,
        nextAbp,
        levelAbp,
        skipValue;
    bool isLevelMax,
        isJobLevelMax;
    float waited,
        faceTime;

    partial MenuCharacterController figure { get; set; }
    partial CommonGauge expGauge { get; set; }
    partial CommonGauge abpGauge { get; set; }
    partial Label nameText { get; set; }
    partial Label levelText { get; set; }
    partial Label expValueText { get; set; }

    /// <summary>All that he got, once it is counted.</summary>
    partial Label gainText { get; set; }
    partial Label nextValueText { get; set; }
    partial Label abpValueText { get; set; }
    partial Label charaLevelUpText { get; set; }
    partial Label jobLevelUpText { get; set; }
    partial Node levelupBaseObject { get; set; }
    partial Label beforLevelText { get; set; }
    partial Label afterLevelText { get; set; }

    /// <summary>Nothing is left to be counted.</summary>
    public bool IsEndPerformance => getExp <= 0 && getAbp <= 0;

    /// <param name="hasTrades">Practice counts for somebody.</param>
    public void SetData(BattleResultData.BattleResultCharacterData? targetData, bool hasTrades)
    {
        Node.Active = targetData is not null;
        (getExp, getAbp, waited, faceTime) = (0, 0, 0, 0);
        if (targetData is not { BeforData: var before, AfterData: var after })
            return;
        (getExp, nextExp) = (targetData.GetExp, before.GetNextExp());
        nextAbp = before.OwnedJob is { } job ? ExpUtility.GetNextExp(job.Id, job.CurrentProficiency, ExpTableType.JobExp) : 0;
        // Practice is capped at what the next job level needs: 8 gained with 5 missing counts only
        // 5. Where nextAbp is 0, as it is without a job, nothing is counted and the row shows a
        // dash and a full gauge.
        getAbp = Math.Min(targetData.GetABP, nextAbp);
        (isLevelMax, isJobLevelMax) = (before.Parameter.ConfirmedLevel() >= GameConstantIntUtility.GetValue1ByKey("MAX_LV"), nextAbp == 0);
        int level = before.Parameter.ConfirmedLevel();
        levelExp = ExpUtility.GetLevelExp(level + 1, ExpTableType.LevelExp) - ExpUtility.GetLevelExp(level, ExpTableType.LevelExp);
        levelAbp = JobProgress.Of(before, before.JobId).Needed;
        // Below 900 each frame moves 5, so 899 takes 180 frames. From there on it is a 120th,
        // rounded down: 900 moves 7 a frame and takes 129 frames, 12000 moves 100 and takes 120.
        skipValue = getExp < Much ? Slow : getExp / Frames;
        figure.SetData(after, isFace: false);
        nameText.Text = after.Name;
        abpGauge.Node.Active = before.JobId != SuppinJobId;
        abpValueText.Node.Parent!.Active = hasTrades;
        gainText.Text = getExp > 0 ? $"+{getExp}" : Nothing;
        (beforLevelText.Text, afterLevelText.Text) = ($"{before.Parameter.ConfirmedLevel()}", $"{after.Parameter.ConfirmedLevel()}");
        charaLevelUpText.Text = jobLevelUpText.Text = MenuText.Of("MENU_BATTLE_LEVEL_UP");
        // Show reads the flags and the two level texts set above, so it has to come last.
        Show();
    }

    /// <summary>One frame of counting, after a moment in which the gains can be read.</summary>
    public void UpdatePerformance()
    {
        if (waited < Pause)
        {
            waited += Clock.Delta;
            return;
        }
        if (!IsEndPerformance)
        {
            // Taking the smaller value keeps the last step from moving more than is left, so the
            // gains end at exactly zero.
            Count(Math.Min(getExp, skipValue), Math.Min(getAbp, 1));
            Show();
        }
        // faceTime grows only while IsLevelUp holds, since the right side is not evaluated
        // otherwise. The turns may begin while points are still being counted.
        if (!IsLevelUp || (faceTime += Clock.Delta) < FaceTime)
            return;
        faceTime = 0;
        ShowLevels(!levelupBaseObject.Active);
    }

    /// <summary>
    /// Moves all that is left in one step and marks the pause as over, so the next
    /// UpdatePerformance goes straight to the turns of a new level.
    /// </summary>
    public void ForcedEndPerformance()
    {
        waited = Pause;
        Count(getExp, getAbp);
        Show();
    }

    void Count(int exp, int abp) => (getExp, nextExp, getAbp, nextAbp) = (getExp - exp, nextExp - exp, getAbp - abp, nextAbp - abp);

    /// <summary>
    /// Turns true in the midst of the count: with 30 missing and 100 gained it holds once 30 are
    /// moved, and nextExp ends at -70. It stays false for a member who was at the highest level
    /// before.
    /// </summary>
    bool IsLevelUp => !isLevelMax && nextExp <= 0;

    void Show()
    {
        expValueText.Text = $"{getExp}";
        (expValueText.Node.Active, gainText.Node.Active) = (getExp > 0, getExp <= 0);
        nextValueText.Text = isLevelMax ? Nothing : $"{nextExp}";
        nextValueText.Node.Active = !IsLevelUp;
        levelText.Text = $"{MenuText.Of("MENU_PARAMETER_LV")} {(IsLevelUp ? afterLevelText : beforLevelText).Text}";
        levelText.Color = IsLevelUp ? afterLevelText.Color : TextColors.Gray;
        // Show runs on every counted frame, so it brings up the news only when neither of the two
        // is visible yet; otherwise each step would break off the turn of the levels. Without a
        // new level the call hides both.
        if (!IsLevelUp || !charaLevelUpText.Node.Active && !levelupBaseObject.Active)
            ShowLevels(false);
        bool isJobLevelUp = !isJobLevelMax && nextAbp <= 0;
        abpValueText.Text = isJobLevelMax ? Nothing : $"{nextAbp}";
        expGauge.SetValue(isLevelMax ? 1 : Part(nextExp, levelExp));
        abpGauge.SetValue(isJobLevelMax ? 1 : Part(nextAbp, levelAbp));
        (abpValueText.Node.Active, jobLevelUpText.Node.Active) = (!isJobLevelUp, isJobLevelUp);
    }

    /// <summary>
    /// The filled part of a gauge: 25 left of 100 gives 0.75, and anything below zero left gives 1.
    /// A span of zero is taken as 1, so nothing is divided by zero.
    /// </summary>
    static float Part(int left, int whole) => 1 - (float)Math.Max(0, left) / Math.Max(1, whole);

    /// <summary>The news of a new level and the two levels take turns.</summary>
    void ShowLevels(bool isLevels) =>
        (charaLevelUpText.Node.Active, levelupBaseObject.Active) = (IsLevelUp && !isLevels, IsLevelUp && isLevels);
}
