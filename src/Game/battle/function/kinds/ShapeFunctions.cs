using System.Numerics;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Monsters take another shape once an effect has passed over them.</summary>
public abstract class ShapeFunction : BattleBaseFunction, IViewEntityFunction
{
    EffectAssetLoader? effectAssetLoader;
    bool isPrepared;

    protected abstract int EffectId { get; }
    protected abstract void LoadPicture();

    /// <summary>The picture that it takes; null for one that keeps its own.</summary>
    protected abstract MonsterAsset? PictureOf(BattleUnitData unit);

    /// <summary>Its new picture is seen.</summary>
    protected virtual void LocalUpdate() { }

    static BattleEnemyAnimatorBase? Animator(BattleUnitData unit) =>
        unit.GetAnimStateController()?.GetAnimator() as BattleEnemyAnimatorBase;

    public override bool IsPrevEnd()
    {
        if (effectAssetLoader is null)
        {
            (effectAssetLoader = new()).Load(EffectId);
            LoadPicture();
        }
        effectAssetLoader.UpdateLoad();
        if (Battle.InstantiateManager?.UpdateLoad() == false || !effectAssetLoader.IsCompleted())
            return false;
        if (!isPrepared)
            foreach (var target in Targets)
                if (PictureOf(target) is { } picture)
                    Prepare(target, picture);
        return isPrepared = true;
    }

    static void Prepare(BattleUnitData unit, MonsterAsset picture)
    {
        if (Battle.InstantiateManager is { } pictures)
            Animator(unit)
                ?.ChangeSprite(
                    pictures.GetEnemySprite(picture),
                    pictures.GetShadowSprite(picture),
                    new Vector2(picture.FaceXPosition, picture.FaceYPosition),
                    new Vector2(picture.MouthXPosition, picture.MouthYPosition)
                );
    }

    public void ViewEntity()
    {
        Battle.EffectEntityController.Init(battleActData, effectAssetLoader!);
        Battle.EffectEntityController.PlayMagic();
    }

    public bool IsFunctionEnd()
    {
        if (!Battle.EffectEntityController.CheckEmptyEffectParent())
            return false;
        foreach (var target in Targets)
            if (PictureOf(target) != null)
                Animator(target)?.ExecuteChangeSprite();
        LocalUpdate();
        return true;
    }
}

/// <summary>Another look and another mood, nothing else. Whoever was turned into something stays that.</summary>
public sealed class BattleFunction24 : ShapeFunction
{
    static readonly ConditionType[] changeSpriteCondition = [ConditionType.Frog, ConditionType.Child, ConditionType.Pig];

    protected override int EffectId => Value3;

    protected override void LoadPicture() => Battle.InstantiateManager?.LoadMonsterSprite(Value2);

    protected override MonsterAsset? PictureOf(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.BattleConditionFunction.Exists(c => changeSpriteCondition.Contains(c.ConditionType))
            ? null
            : MasterManager.GetData<MonsterAsset>(Value2);

    public override void HitCalc() { }

    public override void UpdateParameter()
    {
        foreach (var target in Targets)
            if (target.BattleUnitDataInfo.Parameter is EnemyCharacterParameter enemy)
                enemy.CurrentMode = Value1;
    }
}

/// <summary>The monster becomes another one. Only its wounds and conditions stay.</summary>
public class DeformationEnemyFunction : ShapeFunction
{
    Monster? monster;
    int tempHp;

    protected override int EffectId => Value2;

    protected override void LoadPicture()
    {
        if (monster != null)
            Battle.InstantiateManager?.LoadEnemyAsset(monster);
    }

    /// <summary>Some conditions have a picture of their own.</summary>
    protected override MonsterAsset? PictureOf(BattleUnitData unit)
    {
        var changed = BattleUtility.ReselectChangableCondition(
            unit.BattleUnitDataInfo.Parameter!.ConfirmedConditionList(),
            ConditionType.Non
        );
        return MasterManager.GetData<MonsterAsset>(
            changed != ConditionType.Non && ConditionUtility.GetMonsterAssetIdFromCondition(changed) is not 0 and var own
                ? own
                : monster?.MonsterAssetId ?? 0
        );
    }

    public override void PrevCalc() =>
        (monster, tempHp) = (MasterManager.GetData<Monster>(Value1), FirstTarget?.BattleUnitDataInfo.Parameter?.CurrentHP ?? 0);

    public override void HitCalc()
    {
        if (FirstTarget is { } first)
            Fix(first, HitType.Hit);
    }

    public override void UpdateParameter()
    {
        if (monster is null)
            return;
        foreach (var target in Targets)
        {
            if (target is not BattleEnemyData enemy)
                continue;
            var conditions = enemy.BattleUnitDataInfo.Parameter!.CurrentConditionList;
            var parameter = new EnemyCharacterParameter(monster) { CurrentHP = tempHp };
            parameter.CurrentConditionList.AddRange(conditions);
            (enemy.BattleUnitDataInfo.Parameter, enemy.MonsterMaster) = (parameter, monster);
            if (enemy.BattleUnitDataInfo.BattleSpriteEntity is BattleEnemyEntity figure)
                figure.monsterAssetId = monster.MonsterAssetId;
        }
    }

    protected override void LocalUpdate() => EnemyArrivals.Think(isAnew: true);
}

/// <summary>The same, but it goes on thinking as before, in another mood.</summary>
public sealed class DeformationEnemyModeFunction : DeformationEnemyFunction
{
    protected override void LocalUpdate()
    {
        foreach (var target in Targets)
            if (target.BattleUnitDataInfo.Parameter is EnemyCharacterParameter enemy)
                enemy.CurrentMode = Value3;
    }
}

/// <summary>Eggs crack, and out comes what they hid.</summary>
public sealed class BattleFunction40 : BattleBaseFunction, IViewEntityFunction
{
    EffectAssetLoader? effectAssetLoader;
    readonly List<MystereggConditionFunction> eggs = [];
    bool isPlayedEffect;

    public override bool IsPrevEnd()
    {
        if (effectAssetLoader is null)
            (effectAssetLoader = new()).Load(GameConstantIntUtility.GetValue1ByKey("ENEMY_EGG_HATCH_EFFECT_ASSET"));
        effectAssetLoader.UpdateLoad();
        return effectAssetLoader.IsCompleted();
    }

    public override void HitCalc() { }

    public override void UpdateParameter() { }

    public void ViewEntity()
    {
        BattleMessage.Show(ContentUtitlity.GetMesIdAbilityName(battleActData.Ability));
        foreach (var target in Targets)
            if (
                target.HasCondition(ConditionType.Mysteregg)
                && target.BattleUnitDataInfo.BattleConditionFunction.OfType<MystereggConditionFunction>().FirstOrDefault() is { } egg
            )
                eggs.Add(egg);
        foreach (var egg in eggs)
            egg.ExeCrack();
    }

    public bool IsFunctionEnd()
    {
        if (!isPlayedEffect)
        {
            if (!eggs.TrueForAll(e => e.IsHatching()))
                return false;
            isPlayedEffect = true;
            Battle.EffectEntityController.Init(battleActData, effectAssetLoader!);
            Battle.EffectEntityController.PlayMagic();
        }
        if (!Battle.EffectEntityController.CheckEmptyEffectParent())
            return false;
        foreach (var egg in eggs)
        {
            egg.ExeHatched();
            egg.BattleUnitData.BattleUnitDataInfo.Parameter!.CurrentConditionList.Remove(egg.Condition);
        }
        eggs.Clear();
        BattleMessage.Hide();
        return true;
    }
}
