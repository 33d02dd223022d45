/*
 * Swaps a monster's sprite in the middle of a battle, step by step, and gives a wall's shadow the
 * look of its body. For the swap a state machine, advanced by EntityUpdate, rests in None until
 * ExeCrack is called. The crack then runs by the clock and leads to Hatching, which waits for
 * ExeHatched to show the new sprite. IsHatching and IsEnd let a caller see how far it has come.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Something that hatches in the middle of a battle.</summary>
public sealed partial class MystereggConditionFunction : PostureConditionFunction
{
    enum EffectState
    {
        /// <summary>
        /// Rest before the crack as well as after the hatching, so IsEnd is also true while nothing
        /// has begun.
        /// </summary>
        None,
        Crack,
        Hatching,
        Hatched,
    }

    readonly StateMachine<EffectState> stateMachine = new();
    float changeSpriteTime;

    BattleEnemyAnimatorBase? Animator => Animation?.GetAnimator() as BattleEnemyAnimatorBase;

    protected override void Start()
    {
        base.Start();
        int crackAssetId = GameConstantIntUtility.GetValue2ByKey("ENEMY_EGG_ASSET");
        // Asked for already here, as StartCrack later dresses the figure with the same asset.
        Battle.InstantiateManager?.LoadMonsterSprite(crackAssetId);
        stateMachine.Add(EffectState.None);
        stateMachine.Add(EffectState.Crack, () => StartCrack(crackAssetId), UpdateCrack);
        stateMachine.Add(EffectState.Hatching, StartHatching);
        stateMachine.Add(EffectState.Hatched, StartHatched);
        stateMachine.Change(EffectState.None);
    }

    void StartCrack(int crackAssetId)
    {
        // Starts from zero, so that a repeated crack lasts its full time, too.
        changeSpriteTime = 0;
        if (Figure is BattleEnemyEntity egg)
            Battle.InstantiateManager?.InitEnemyEntity(egg, crackAssetId);
    }

    void UpdateCrack()
    {
        if ((changeSpriteTime += Clock.Delta) >= BattleConstants.MystereggCrackTime)
            stateMachine.Change(EffectState.Hatching);
    }

    /// <summary>
    /// Hands over the new sprites while the state stays Hatching. Without pictures or asset it
    /// hands over nothing, but ExeHatched can still end the state.
    /// </summary>
    void StartHatching()
    {
        if (
            Battle.InstantiateManager is not { } pictures
            || MasterManager.GetData<MonsterAsset>(BattleUnitData.GetMonster()?.MonsterAssetId ?? 0) is not { } asset
        )
            return;
        Animator?.ChangeSprite(
            pictures.GetEnemySprite(asset),
            pictures.GetShadowSprite(asset),
            new Vector2(asset.FaceXPosition, asset.FaceYPosition),
            new Vector2(asset.MouthXPosition, asset.MouthYPosition)
        );
    }

    void StartHatched()
    {
        Animator?.ExecuteChangeSprite();
        stateMachine.Change(EffectState.None);
    }

    protected override void EntityUpdate() => stateMachine.Update();

    public void ExeCrack() => stateMachine.Change(EffectState.Crack);

    public void ExeHatched() => stateMachine.Change(EffectState.Hatched);

    public bool IsHatching() => stateMachine.Current == EffectState.Hatching;

    public override bool IsEnd() => stateMachine.Current == EffectState.None;
}

/// <summary>The body that a wall shows, with its shadow.</summary>
public sealed partial class WallBodyConditionFunction : SignConditionFunction
{
    static readonly Prop alpha = "_WallAlpha",
        mask = "_WallDissovleTex",
        color = "_WallDissovleColor";
    bool isFirstEntityUpdate = true;

    protected override void InitConditionEffect() => LoadConditionEffect();

    protected override void EntityUpdate()
    {
        // Tried again at each update until the body's alpha differs from the shadow's; then the
        // values are copied once.
        if (
            isFirstEntityUpdate
            && Figure is { characterSR.material: { } body, shadow.material: { } shadow }
            && shadow[alpha] != body[alpha]
        )
        {
            isFirstEntityUpdate = false;
            shadow.Set(mask, body.Texture(mask));
            shadow.SetPart(mask, body.Part(mask));
            shadow.Set(color, body.Color(color));
            shadow[alpha] = body[alpha];
        }
        base.EntityUpdate();
    }

    /// <summary>
    /// Empty on purpose of the override: the base would destroy the effect, here it outlasts the
    /// condition.
    /// </summary>
    public override void Remove() { }
}
