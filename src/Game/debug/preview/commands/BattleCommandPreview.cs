using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Debugs;

namespace VornDebug.Battle;

/// <summary>Members are commanded by the plain menu, and what they do is seen as far as effects go.</summary>
public sealed partial class BattleCommandPreview : BattleStage
{
    PlayEffect? playing;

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
                    Least = 1,
                    Most = parties.Length,
                },
                new CommonButton("Everybody is ready", stage.Ask),
                new CommonText("Is asked", () => stage.commands.Member?.ownedCharacterData?.Name ?? "nobody"),
                new CommonText("Decided", () => stage.Said),
            ];
    }

    protected override void Begin()
    {
        commands.Init();
        base.Begin();
    }

    internal void Ask()
    {
        commands.ShowUnits(Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
        foreach (var member in Battle.GetPlayerUnits())
            commands.SetSelectingActPlayerEntity(member, () => Decide(member));
    }

    void Decide(BattlePlayerData member)
    {
        if (Array.Find(Battle.GetEnemyUnits(), e => e.UniqueId == commands.TargetId) is not { } target)
            return;
        Said = $"{member.ownedCharacterData!.Name}: {commands.ChosenName} > {RowNames.Monster(target.MonsterMaster!)}";
        int? effect = commands.IsItem
            ? MasterManager.GetData<Item>(MasterManager.GetData<Content>(commands.ChosenId)?.TypeValue ?? 0)?.BattleEffectAssetId
            : MasterManager.GetData<Ability>(commands.ChosenId)?.BattleEffectAssetId;
        playing = new();
        playing.Init(effect is > 0 ? effect.Value : Rows.BattleEffectAsset.hit, member, [target]);
    }

    protected override void UpdateStage() => playing?.Update();
}
