using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Tells what is to be known of the first target, one message after the other.</summary>
public sealed class ScanBattleFunction : BattleBasicFunction
{
    const float messageTime = 1;
    const int hpOnly = 1,
        withLevel = 3,
        resistsScans = 1,
        hidesHp = 14,
        jackanapesAttributeGroupId = 506;

    static readonly int[] weakPointTypes = [1, 401, 403];
    static readonly ConditionType[] told =
    [
        ConditionType.Frog,
        ConditionType.Child,
        ConditionType.Rivodido,
        ConditionType.Poison,
        ConditionType.Zombie,
        ConditionType.Aging,
        ConditionType.Sleep,
        ConditionType.Paralysis,
        ConditionType.Blind,
        ConditionType.Confusion,
        ConditionType.Bersak,
        ConditionType.Silence,
        ConditionType.Blink,
    ];

    List<string>? displayMesIdList;
    int messageDisplayCount;
    float progressTimer;
    bool isAllEnd;

    /// <summary>Monsters may keep something to themselves, unless the ability sees through everything.</summary>
    bool Keeps(int flag) =>
        Value1 == 0
        && FirstTarget is BattleEnemyData { MonsterMaster: { } monster }
        && MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, flag);

    static bool TellsEverything => BattleProviderManager.GetSerialBattleUtility().IsScanComplete;

    public override void HitCalc()
    {
        if (FirstTarget is { } target && Keeps(resistsScans))
            Fix(target, HitType.Miss);
        else
            base.HitCalc();
    }

    public override void UpdateParameter() { }

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery) { }

    public override bool IsFunctionEnd()
    {
        if (isAllEnd || IsInvalidBoss(FirstTarget))
            return true;
        progressTimer += Clock.Delta;
        displayMesIdList ??= AddDisplayMessages(FirstTarget!);
        BattleMessage.Show(displayMesIdList[messageDisplayCount], FirstTarget);
        if (progressTimer < messageTime)
            return false;
        progressTimer = 0;
        if (++messageDisplayCount < displayMesIdList.Count)
            return false;
        BattleMessage.Hide();
        return isAllEnd = true;
    }

    List<string> AddDisplayMessages(BattleUnitData target)
    {
        if (Keeps(resistsScans))
            return [BattleMessage.Of(TellsEverything ? "BATTLE_NO_SCAN" : "BATTLE_NO_EFFECT")];
        var unit = target.BattleUnitDataInfo.Parameter!;
        List<string> messages = [];
        if (Value2 == withLevel)
            AddLevel();
        if (Value2 == hpOnly)
        {
            AddHp();
            return messages;
        }
        if (TellsEverything)
            AddLevel();
        if (!Keeps(hidesHp))
            AddHp();
        if (TellsEverything)
            Add("BATTLE_MP_STATUS", ("MC_0", unit.CurrentMP), ("MC_9", unit.ConfirmedMaxMp()));
        var weak = GetWeakPoints(target);
        if (weak.Count > 0)
            messages.AddRange(weak);
        else
            Add("BATTLE_NO_WEAK_POINT");
        foreach (var type in told)
            if (
                BattleUtility.CheckHaveConditions(target, type)
                && BattleMessage.Of($"BATTLE_GRANT_CONDITION_TYPE_{(int)type}") is { Length: > 0 } id
            )
                messages.Add(id);
        return messages;

        void AddLevel() => Add("BATTLE_LV_STATUS", ("LV_V", unit.ConfirmedProgLevel()));
        void AddHp() => Add("BATTLE_HP_STATUS", ("FC_0", unit.CurrentHP), ("FC_9", unit.ConfirmedMaxHp()));
        void Add(string key, params ReadOnlySpan<(string Placeholder, int Value)> values)
        {
            foreach (var (placeholder, value) in values)
                BattleMessage.SetValue(placeholder, value.ToString());
            messages.Add(BattleMessage.Of(key));
        }
    }

    /// <summary>The elements that hurt it most; one monster tells how it takes every element.</summary>
    static List<string> GetWeakPoints(BattleUnitData target)
    {
        List<string> names = [];
        bool isAll = target.GetMonster()?.ResistanceAttribute == jackanapesAttributeGroupId;
        foreach (var (attribute, type) in target.BattleUnitDataInfo.Parameter!.ConfirmedResistanceAttributeList())
            if (isAll || weakPointTypes.Contains(type))
                foreach (var row in MasterManager.GetList<AttributeGroup>())
                    if (
                        row.AttributeId == attribute
                        && row.TypeId == type
                        && row.MesIdName != MasterManager.NoneData
                        && !names.Contains(row.MesIdName)
                    )
                        names.Add(row.MesIdName);
        return names;
    }
}
