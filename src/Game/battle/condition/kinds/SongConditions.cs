/*
 * Joins a singer to the listeners whose parameters his song raises. The singer takes targets and
 * condition id from the staged act, and at each verse calls UpdateValue on the matching condition
 * of each target. The listener's condition adds its step there and keeps the sum.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Sings, and does nothing else. Each verse strengthens those who listen.</summary>
public sealed partial class SongConditionFunction : HoldingConditionFunction
{
    /// <summary>
    /// Counted in time scaled by ATBSpeed: at a speed of 2 a verse takes 0.75 seconds.
    /// </summary>
    const float verse = 1.5f;
    BattleUnitData[] targetUnits = [];
    int annexedCondition;
    float currentTime;

    protected override void Start()
    {
        BattleProgressATB?.SetNotUpdateATBGaugeUnit(BattleUnitData);
        Pose(SpriteEntityState.Skill);
        Hold();
        // Without a staged ability he still holds his pose, but the verses reach nobody.
        if (StagedAct is not { Ability: { } song } act)
            return;
        targetUnits = act.TargetUnitDatas;
        annexedCondition = MasterManager.GetData<FunctionGroup>(song.BattleFunctionGroupId)?.Function3Value1 ?? 0;
    }

    protected override void Update()
    {
        if ((currentTime += Clock.Delta * Battle.ATBSpeed) < verse)
            return;
        currentTime = 0;
        // A target that has lost the condition meanwhile is passed over.
        foreach (var unit in targetUnits)
            unit.BattleUnitDataInfo.BattleConditionFunction.Find(f => f.Condition.Id == annexedCondition)?.UpdateValue();
    }

    public override void Remove()
    {
        BattleProgressATB?.RemoveNotUpdateATBGaugeUnit(BattleUnitData);
        Release();
        StandIdle();
        BattleUnitData.SetHadTakenSongCondition(true);
    }
}

/// <summary>Listens to a song and grows with it.</summary>
public sealed partial class TakenSongConditionFunction : BattleConditionFunction
{
    static readonly ParameterType[] growing = [ParameterType.Agility, ParameterType.Power, ParameterType.Magic, ParameterType.Level];
    readonly Dictionary<int, int> grown = [];
    int upValue;

    /// <summary>So far the song has done nothing.</summary>
    protected override void Start()
    {
        // One step for all types, from the first row of the group; 0 if there is none.
        upValue = MasterManager.GetList<ParameterGroup>().FirstOrDefault(g => g.GroupId == Condition.ParameterGroupId)?.Value ?? 0;
        foreach (int type in parameterGroupDic.Keys)
            grown[type] = 0;
        // The same dictionary, not a copy, so what UpdateValue adds to grown is seen through
        // parameterGroupDic, too.
        parameterGroupDic = grown;
    }

    public override void UpdateValue()
    {
        foreach (var type in growing)
        {
            // Only types that the condition's own group names can grow.
            if (!grown.ContainsKey((int)type))
                continue;
            // The sum and the parameter rise together: with a step of 2, three verses make 6 in
            // both.
            grown[(int)type] += upValue;
            BattleUtility.ChangeTemporaryParameter(Parameter, type, upValue);
        }
    }

    public override void Remove() => BattleUnitData.SetHadTakenSongCondition(true);
}
