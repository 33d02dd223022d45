/*
 * Brings a monster into the battle in steps that build on each other. PrevCalc picks the monster
 * and its place and starts the loading, IsPrevEnd holds the act until the asset is there, and
 * IsPlayedEnd creates the unit and waits for its arrival. With a uniqueId of 0 these waits end at
 * once and ViewEntity shows a miss instead.
 */
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Calls another monster to the first free place, or to a certain one, whose holder leaves for it. It can have the health of who called.</summary>
public sealed partial class BattleFunction20Qelt : BattleBaseFunction, IViewEntityFunction, IPlayEffectFunction
{
    Monster? monster;
    BattleEnemyData? created;

    /// <summary>0 when all places are taken.</summary>
    int uniqueId;
    bool isCalled;

    partial ViewDamageEntity? viewDamageEntity { get; set; }

    static int FreePlace()
    {
        // Units that can't be targeted don't hold their place: with 1, 2 and 4 taken the result is
        // 3, with none free it is 0.
        var taken = Battle.GetEnemyUnits().Where(e => !BattleUtility.IsNotTargeting(e)).Select(e => e.UniqueId).ToHashSet();
        return Enumerable.Range(1, BattleConstants.MaxUniqueId).FirstOrDefault(id => !taken.Contains(id));
    }

    public override void PrevCalc()
    {
        monster = MasterManager.GetData<Monster>(Value1);
        // A place given by Value2 is used even if somebody holds it.
        uniqueId =
            monster is null ? 0
            : Value2 != 0 ? Value2
            : FreePlace();
        if (FirstTarget is { } first)
            Fix(first, uniqueId == 0 ? HitType.Miss : HitType.Hit);
        if (uniqueId == 0)
            return;
        Battle.InstantiateManager?.LoadEnemyAsset(monster!);
        Array.Find(Battle.GetEnemyUnits(), e => e.UniqueId == uniqueId)?.IsPlayedAI = false;
    }

    public override bool IsPrevEnd() => uniqueId == 0 || Battle.InstantiateManager?.UpdateLoad() != false;

    public override void HitCalc() { }

    public override void UpdateParameter() { }

    public bool IsPlayedEnd()
    {
        if (uniqueId == 0)
            return true;
        // Polled until it returns true, so isCalled keeps a later call from taking the place
        // again.
        if (!isCalled)
            created = EnemyArrivals.TakePlace(uniqueId, monster!, Value3 == 1 ? Actor?.BattleUnitDataInfo.Parameter?.CurrentHP : null);
        isCalled = true;
        return ActFunctionBase.HasArrived(created);
    }

    public void ViewEntity()
    {
        if (uniqueId == 0 && Actor is { } actor)
            viewDamageEntity = BattleUtility.CreateDamageView(actor, 0, false, true);
    }

    public bool IsFunctionEnd() => viewDamageEntity is null;
}
