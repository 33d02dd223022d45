/*
 * Builds the debug menu from which battle effects are played on a stage. The dropdowns and toggles
 * change what is kept here or, for the opponents, the stage itself, and the buttons for acts and
 * effects hand theirs to the stage given at construction. Effects and parties are read once, with
 * the controller, while the stage's acts are listed anew at each call of Parts.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Systems;

namespace Vorn.Battle.Effect.Editor;

/// <summary>What is played on the stage, and how.</summary>
sealed class EffectPreviewController(BattleEffectPreview stage) : BaseDebugController
{
    /// <summary>
    /// The dropdown passes row numbers, so a place in this array is a kind: row 2 is Miss.
    /// </summary>
    static readonly HitType[] kinds = [HitType.Hit, HitType.Critical, HitType.Miss, HitType.Zero];

    readonly BattleEffectAsset[] effects = [.. MasterManager.GetList<BattleEffectAsset>()];
    /// <summary>
    /// Sorted by the very name that the dropdown shows; its rows and the call of Meet both go by
    /// the index in this array.
    /// </summary>
    readonly MonsterParty[] parties = [.. MasterManager.GetList<MonsterParty>().OrderBy(Name, StringComparer.Ordinal)];

    public bool IsAllTarget { get; private set; }
    public bool IsRepeat { get; private set; }
    public bool IsMonsterActing { get; set; }
    public HitType Current { get; private set; }

    public override string GetViewName() => "エフェクト";

    public override string? Missing => null;

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            new CommonDropdown(
                "With",
                [.. parties.Select(Name)],
                () => Array.IndexOf(parties, stage.MonsterParty),
                v => stage.Meet(parties[v])
            ),
            new CommonDropdown("Acts", ["the party", "the monsters"], () => IsMonsterActing ? 1 : 0, v => IsMonsterActing = v == 1),
            new CommonToggle("On everybody", () => IsAllTarget, on => IsAllTarget = on),
            new CommonToggle("Again and again", () => IsRepeat, on => IsRepeat = on),
            new CommonDropdown("Number", [.. kinds.Select(k => $"{k}")], () => Array.IndexOf(kinds, Current), v => Current = kinds[v]),
            new CommonButton("Can all of them be made?", static () => EffectTest.Run().Forget()),
            .. stage.Acts.Select(a => new CommonButton($"Its {RowNames.Of<Ability>(a.Id)}", () => stage.PlayAct(a))),
            .. effects.Select(e => new CommonButton(RowNames.Of<BattleEffectAsset>(e.Id), () => stage.Play(e.Id))
            {
                Value = () => Sound(e),
            }),
        ];

    /// <summary>The first monster, and how many are with it.</summary>
    static string Name(MonsterParty party) =>
        new BattleEnemyInstanceData(party).GetMonsterDatum() is [var first, .. var others]
            ? RowNames.Monster(first.Monster) + (others.Length > 0 ? $" + {others.Length}" : "")
            : "";

    /// <summary>
    /// An id of 0 means that the effect has no sound, and nothing is looked up.
    /// </summary>
    static string Sound(BattleEffectAsset effect) => effect.SeAssetId == 0 ? "" : RowNames.Of<SeAsset>(effect.SeAssetId);
}
