using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>All effects of one act: loaded when it begins, and played one after the other as its staging wants it.</summary>
public sealed partial class ActEffectData
{
    static readonly MasterIndex<Chanting, int> chants = new(c => c.AbilityTypeId);
    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static EffectEntityController Player => Battle.EffectEntityController;

    int attackEffectAssetId,
        leftAttackEffectAssetId;

    public BattleActData? BattleActData { get; private set; }
    public EffectAssetLoader? ChantingBeforeEffectAsset { get; private set; }
    public EffectAssetLoader? ChantingEffectAsset { get; private set; }

    /// <summary>Of the right arm, or of the whole act.</summary>
    public EffectAssetLoader? AttackEffectAsset { get; private set; }
    public EffectAssetLoader? LeftAttackEffectAsset { get; private set; }

    /// <summary>Of who throws the act back.</summary>
    public EffectAssetLoader? ReflectEffectAsset { get; private set; }

    /// <summary>A single one on a unit, without an act.</summary>
    public EffectAssetLoader? BattleEffectAsset { get; private set; }
    public partial BattleSpriteEntity? BattleSpriteEntity { get; private set; }

    static EffectAssetLoader SetupEffectAssetLoader(int effectId)
    {
        var loader = new EffectAssetLoader();
        loader.Load(effectId);
        return loader;
    }

    static EffectAssetLoader? LoaderOf(int effectId) => effectId == 0 ? null : SetupEffectAssetLoader(effectId);

    /// <summary>Those of an act as the tables have them.</summary>
    public void Load(BattleActData battleActData, FunctionGroupInfo? functionGroup)
    {
        Begin(battleActData, canChant: true, isSilent: battleActData.isRelease);
        AttackEffectAsset = LoaderOf(ActFunctionProvider.GetAssetId(battleActData, functionGroup, out attackEffectAssetId, true));
        LeftAttackEffectAsset = LoaderOf(ActFunctionProvider.GetAssetId(battleActData, functionGroup, out leftAttackEffectAssetId, false));
    }

    /// <summary>What is thrown brings its own.</summary>
    public void Load(BattleActData battleActData, int id)
    {
        Begin(battleActData, canChant: true, isSilent: false);
        (AttackEffectAsset, LeftAttackEffectAsset) = (LoaderOf(id), LoaderOf(id));
    }

    /// <summary>Those of the weapons alone.</summary>
    public void LoadWeaponAsset(BattleActData battleActData, FunctionGroupInfo? functionGroup)
    {
        Begin(battleActData, canChant: false, isSilent: false);
        AttackEffectAsset = LoaderOf(ActFunctionProvider.GetWeaponAssetId(battleActData, functionGroup, out attackEffectAssetId, true));
        LeftAttackEffectAsset = LoaderOf(
            ActFunctionProvider.GetWeaponAssetId(battleActData, functionGroup, out leftAttackEffectAssetId, false)
        );
    }

    void Begin(BattleActData act, bool canChant, bool isSilent)
    {
        (BattleActData, ChantingBeforeEffectAsset) = (act, null);
        if (canChant && act is { AttackUnitData: BattlePlayerData, Ability.TypeId: not 0 and var type } && chants.First(type) is { } chant)
            ChantingEffectAsset = SetupEffectAssetLoader(isSilent ? 0 : chant.BattleEffectAssetId);
        ReflectEffectAsset = SetupEffectAssetLoader(ConditionUtility.First(ConditionType.Reflex)?.BattleEffectAssetId ?? 0);
    }

    public void OverrideBattleActData(BattleActData actData) => BattleActData = actData;

    /// <summary>Asked every frame until all are there.</summary>
    public bool IsCompleted()
    {
        bool isDone = true;
        foreach (
            var loader in (ReadOnlySpan<EffectAssetLoader?>)
                [
                    ChantingBeforeEffectAsset,
                    ChantingEffectAsset,
                    AttackEffectAsset,
                    LeftAttackEffectAsset,
                    ReflectEffectAsset,
                    BattleEffectAsset,
                ]
        )
        {
            loader?.UpdateLoad();
            isDone &= loader?.IsCompleted() != false;
        }
        return isDone;
    }

    /// <summary>Whatever was played is over; also when there was nothing to play.</summary>
    public bool CheckEmptyEffectParent() => Player.CheckEmptyEffectParent();

    /// <summary>Tells the player of effects whom the next one is about; null when there is nothing to play.</summary>
    EffectEntityController? Ready(EffectAssetLoader? loader)
    {
        if (loader is null || BattleActData is not { } act)
            return null;
        Player.Init(act, loader);
        return Player;
    }

    EffectEntityController? ReadyToChant(EffectAssetLoader? loader) =>
        BattleActData?.AttackUnitData is BattlePlayerData ? Ready(loader) : null;

    static bool IsOff => Battle.BattleFieldConditionController.IsOffEffect();

    public void PlayChanting() => ReadyToChant(ChantingEffectAsset)?.PlayMagic();

    public void PlayAttack()
    {
        if (IsOff || Ready(AttackEffectAsset) is not { } player)
            return;
        player.CheckSpecialProduction(BattleActData!);
        player.Play();
    }

    public void PlayLeftAttack()
    {
        if (!IsOff)
            Ready(LeftAttackEffectAsset)?.Play();
    }

    /// <summary>On all targets, whether they were hit or not.</summary>
    public void PlayFixedAttack() => Ready(AttackEffectAsset)?.FixPlay();

    public void PlayReflectTarget() => Ready(AttackEffectAsset)?.PlayReflectTarget();

    public void PlayReflect()
    {
        if (BattleActData?.ReflectUnitDatas is { Length: > 0 })
            Ready(ReflectEffectAsset)?.PlayReflect();
    }

    public void PlayBattleEffect(bool isEneySideAttack)
    {
        if (BattleEffectAsset is not { } loader || BattleSpriteEntity is not { } figure)
            return;
        Player.Init(figure, loader);
        Player.PlayBattleEffect(isEneySideAttack);
    }
}
