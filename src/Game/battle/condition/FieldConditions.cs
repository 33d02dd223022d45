using Vorn.Data;

namespace Vorn.Battle;

/// <summary>A giant of stone that takes blows in the party's place until it breaks.</summary>
public sealed partial class GolemFieldConditionFunction : BattleFieldConditionFunction
{
    int golem_hp,
        damage;
    CharacterParameterBase? guarded;

    /// <summary>It has taken a blow in the present act.</summary>
    public bool isDamage => damage > 0;

    protected override void Start()
    {
        golem_hp = Data.DataA;
        SetGuards([Systems.GameConstantIntUtility.GetValue1ByKey("GUARD_GOLEM_EQUPMENT_ASSET_ID")]);
    }

    public override void Remove() => SetGuards([]);

    /// <summary>It comes between everybody and the blows.</summary>
    static void SetGuards(int[] equipmentAssetIds)
    {
        foreach (var unit in Battle.GetPlayerUnits())
            (unit.BattleUnitDataInfo.BattleSpriteEntity as BattlePlayerEntity)?.battleShield?.InitDefendChara(equipmentAssetIds);
    }

    /// <summary>It guards whom the act is meant for that calls it.</summary>
    public override void SetParameter(CharacterParameterBase user, CharacterParameterBase? target)
    {
        if (BattleUtility.GetUnitData(user) is { } caster && Battle.BattleActExection.GetActData(caster) is { } act)
            targets.AddRange(act.TargetUnitDatas.Select(t => t.BattleUnitDataInfo.Parameter!));
    }

    public override void CalcUpdate(int damage, CharacterParameterBase guarded)
    {
        (this.damage, this.guarded) = (damage, guarded);
        golem_hp = Math.Max(0, golem_hp - damage);
    }

    /// <summary>What it takes is shown over whom it guards.</summary>
    public override void CalcResult()
    {
        if (isDamage && BattleUtility.GetUnitData(guarded) is { } unit)
            BattleUtility.CreateDamageView(unit, damage, false, false);
        conditionEnd = golem_hp < 1;
    }

    public override bool IsOffEffect() => isDamage;

    public override void DataClear() => damage = 0;
}

/// <summary>Time stands still for everybody while one acts.</summary>
public sealed partial class QuickFieldConditionFunction : BattleFieldConditionFunction
{
    static BattleProgressATB? Progress => Battle.BattleProgress as BattleProgressATB;

    protected override void Start()
    {
        foreach (var unit in Battle.GetUnits())
            Progress?.SetNotUpdateATBGaugeUnit(unit);
    }

    public override void Remove()
    {
        foreach (var unit in Battle.GetUnits())
            Progress?.RemoveNotUpdateATBGaugeUnit(unit);
    }

    public override void SetParameter(CharacterParameterBase user, CharacterParameterBase? target) => User = user;
}
