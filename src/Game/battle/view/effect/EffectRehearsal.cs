using Engine;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle.Effect;

/// <summary>
/// While a fight opens all that it may show is made once, unseen, one thing in a frame: how numbers and figures can look, then each effect.
/// What is made for the first time takes longer than a frame of the fight has.
/// </summary>
static class EffectRehearsal
{
    const string unit = "Vorn/BattleUnitShader";
    static readonly Prop dissolves = "IS_DISSOVLE"; // as all figures do in the end

    /// <summary>What conditions and effects switch on besides.</summary>
    static readonly (string Shader, Prop[] Switches)[] looks =
    [
        ("Vorn/DamageNumberShader", []),
        (unit, []),
        (unit, [dissolves]),
        (unit, [dissolves, "ENABLE_OVERRIDE_SKIN_COLOR"]),
        (unit, [dissolves, "OVERRIDE_COLOR1"]),
        (unit, [dissolves, "HOLLOW_COLOR"]),
        (unit, [dissolves, "IS_REVERSE_Y"]),
        (unit, [dissolves, "MASK_TEXTURE"]),
    ];

    static readonly Kept<Progress> kept = new(static () => new());

    sealed class Progress
    {
        public bool HasReckoned,
            HasWon;
        public int Look,
            Next;
        public EffectAssetLoader? Loader;
    }

    public static void GoOn(Node stage)
    {
        var (progress, effects) = (kept.Value, MasterManager.GetList<BattleEffectAsset>());
        var fight = BattlePlugManager.Instance;
        if (!progress.HasReckoned && fight.GetPlayerUnits() is [var member, ..] && fight.GetEnemyUnits() is [var enemy, ..])
        {
            progress.HasReckoned = true;
            Reckon(member, enemy);
            return;
        }
        if (progress.HasReckoned && !progress.HasWon)
        {
            progress.HasWon = true;
            CountVictory(fight);
            return;
        }
        if (progress.Look < looks.Length)
        {
            if (progress.Look == 0)
                ConditionUtility.GetEraseCondition(0, 0); // sorts the whole table when it is asked first
            var (shader, switches) = looks[progress.Look++];
            Shader.Named(shader).Prepare(switches);
            return;
        }
        if (progress.Loader is null)
        {
            if (progress.Next == effects.Count)
                return;
            progress.Loader = new();
            progress.Loader.Load(effects[progress.Next++]?.Id ?? 0);
        }
        progress.Loader.UpdateLoad();
        if (!progress.Loader.IsCompleted())
            return;
        if (progress.Loader.GetEffect()?.Copy(stage) is { } copy)
        {
            copy.Active = false;
            copy.Destroy();
        }
        progress.Loader = null;
    }

    /// <summary>A blow that nobody feels, with dice of its own.</summary>
    static void Reckon(BattleUnitData user, BattleUnitData target)
    {
        var chance = Chance.Play;
        Chance.Play = new(0);
        new FunctionGroupInfo(BattleProvider.CreateFightActData(user, target, BattleActData.ActType.Normal)).HitCalc(
            isSkipParameterUpdate: true,
            isKeepTarget: true
        );
        Chance.Play = chance;
    }

    /// <summary>What a victory counts, for nobody.</summary>
    static void CountVictory(BattlePlugManager fight)
    {
        var fallen = fight.GetEnemyUnits().Select(e => (e.MonsterMaster!, e.BattleUnitDataInfo.Parameter)).ToList();
        PictureBookUtility.GetGroupCounts(PictureBookUtility.GetDefeatCounts(fallen, true));
        foreach (var player in fight.GetPlayerUnits())
            if (player.ownedCharacterData is { } member)
                _ = new BattleResultData.BattleResultCharacterData(member, member);
    }
}
