/*
 * Tries out the battle command menu on the stage of BattleStage. Ask makes all members ready at
 * once, while WaitATB first lets a clock run in UpdateStage, which then calls Ask. When a command
 * is chosen, Decide notes it in Said and plays its effect on the target; no damage is reckoned
 * here.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Debugs;

namespace VornDebug.Battle;

/// <summary>Members are commanded by the plain menu, and what they do is seen as far as effects go.</summary>
public sealed partial class BattleCommandPreview : BattleStage
{
    PlayEffect? playing;
    int seconds = 3;
    float waited;
    bool isWaiting;

    partial BattleMenuWindowController commands { get; set; }

    protected override BaseDebugController Page => new Lines(this);

    /// <summary>What was decided last.</summary>
    internal string Said { get; private set; } = "";

    sealed class Lines(BattleCommandPreview stage) : BaseDebugController
    {
        readonly MonsterParty[] parties = [.. MasterManager.GetList<MonsterParty>()];

        public override string GetViewName() => "コマンド";

        public override string? Missing => null;

        public override IEnumerable<DebugPartsBase> Parts() =>
            [
                new CommonNumber("Monster party", () => Array.IndexOf(parties, stage.MonsterParty) + 1, v => stage.Meet(parties[v - 1]))
                {
                    // Parties are numbered from 1 for the reader: the third has index 2, and
                    // writing 3 reads parties[2].
                    Least = 1,
                    Most = parties.Length,
                },
                new CommonButton("Everybody is ready", stage.Ask),
                new CommonNumber("Seconds until they are ready", () => stage.seconds, v => stage.seconds = v) { Least = 1, Most = 60 },
                new CommonButton("Wait for it", stage.WaitATB),
                new CommonText("Is asked", () => stage.commands.Member?.ownedCharacterData?.Name ?? "nobody"),
                new CommonText("Decided", () => stage.Said),
            ];
    }

    protected override void Begin()
    {
        // The command window is made ready before the base class starts the stage, whose menu
        // later leads to Ask and WaitATB.
        commands.Init();
        base.Begin();
    }

    /// <summary>Their time runs first.</summary>
    internal void WaitATB()
    {
        (waited, isWaiting) = (0, true);
        commands.ShowUnits(Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
    }

    internal void Ask()
    {
        // Ends a wait that is still running, so UpdateStage does not ask a second time. The gauge
        // is shown full.
        isWaiting = false;
        commands.ShowWait(1);
        commands.ShowUnits(Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
        foreach (var member in Battle.GetPlayerUnits())
            commands.SetSelectingActPlayerEntity(member, () => Decide(member));
    }

    void Decide(BattlePlayerData member)
    {
        // If no enemy has the chosen target's id, nothing is noted or played.
        if (Array.Find(Battle.GetEnemyUnits(), e => e.UniqueId == commands.TargetId) is not { } target)
            return;
        Said = $"{member.ownedCharacterData!.Name}: {commands.ChosenName} > {RowNames.Monster(target.MonsterMaster!)}";
        // For an item the chosen id is that of a content row, whose TypeValue leads to the item;
        // for an ability it is the ability's own id. A missing row or an effect id of 0 ends in
        // the plain hit effect below.
        int? effect = commands.IsItem
            ? MasterManager.GetData<Item>(MasterManager.GetData<Content>(commands.ChosenId)?.TypeValue ?? 0)?.BattleEffectAssetId
            : MasterManager.GetData<Ability>(commands.ChosenId)?.BattleEffectAssetId;
        playing = new();
        playing.Init(effect is > 0 ? effect.Value : Rows.BattleEffectAsset.hit, member, [target]);
    }

    protected override void UpdateStage()
    {
        // Runs before the check for waiting, so an effect goes on whether or not the clock runs.
        playing?.Update();
        if (!isWaiting)
            return;
        waited += Clock.Delta;
        // A share from 0 upwards: 1.5 of 3 seconds gives 0.5. The menu line keeps seconds at 1 or
        // more, so the division holds.
        commands.ShowWait(waited / seconds);
        if (waited >= seconds)
            Ask();
    }
}
