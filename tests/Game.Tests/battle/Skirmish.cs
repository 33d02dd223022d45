/*
 * Sets up a small battle in the shared BattlePlugManager and runs single acts in it. The
 * constructor enters two owned characters and the monsters into the battle's lists; Do and Use
 * then wrap an ability or an item into an act and hand it to Run, which lets a FunctionGroupInfo
 * reckon it. Apply does the same with functions chosen by the caller. The Duel is created before
 * all this and disposed at the end, so a Skirmish must be disposed after use.
 */
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>Two members of the party against three monsters, with the game's own tables but without figures: whole acts run through their functions.</summary>
sealed class Skirmish : IDisposable
{
    readonly Duel duel = new();

    public BattlePlayerData Hero { get; }
    public BattlePlayerData Friend { get; }
    public BattleEnemyData[] Enemies { get; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    /// <param name="ids">Monsters; none: three that have 500 HP and neither evade nor ward off.</param>
    public Skirmish(params int[] ids)
    {
        // Given ids must exist in the master data. The made-up monsters take ids 9001 to 9003.
        Monster[] monsters =
            ids.Length > 0
                ? [.. ids.Select(id => MasterManager.GetData<Monster>(id)!)]
                :
                [
                    .. Enumerable
                        .Range(9001, 3)
                        .Select(id => new Monster
                        {
                            Id = id,
                            Lv = 16,
                            Hp = 500,
                            Mp = 100,
                            Strength = 32,
                            Magic = 32,
                            Attack = 20,
                            AttackCount = 1,
                            StealContentId1 = 1,
                        }),
                ];
        // Fills the party up to two; characters already owned are kept and used first.
        while (UserDataManager.Instance.OwnedCharacterList.Count < 2)
            new OwnedCharacterClient().AddFromMaster(MasterManager.GetData<CharacterStatus>(2), "");
        (Hero, Friend) = (Join(0), Join(1));
        // Places count from 1, so Enemies[0] has UniqueId 1.
        Enemies = [.. monsters.Select((m, i) => Add(m, i + 1))];
    }

    public void Dispose() => duel.Dispose();

    /// <summary>
    /// The unit shares the owned character's parameter object, so whatever the battle does to one
    /// shows in the other. Conditions and losses from before are wiped for that reason.
    /// </summary>
    static BattlePlayerData Join(int index)
    {
        var owner = UserDataManager.Instance.OwnedCharacterList[index];
        owner.Parameter.CurrentConditionList.Clear();
        (owner.Parameter.CurrentHP, owner.Parameter.CurrentMP) = (owner.Parameter.ConfirmedMaxHp(), owner.Parameter.ConfirmedMaxMp());
        var unit = new BattlePlayerData
        {
            ownedCharacterData = owner,
            corpsIndex = index,
            corps = new() { Id = Vorn.Defaine.User.CorpsId.Front, CharacterId = owner.Id },
        };
        unit.BattleUnitDataInfo.Parameter = owner.Parameter;
        Battle.BattleStatusControl.BattleStatusControlInfo.BattlePlayerDatasList.Add(unit);
        return unit;
    }

    static BattleEnemyData Add(Monster monster, int place)
    {
        var unit = new BattleEnemyData { MonsterMaster = monster, UniqueId = place };
        unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(monster);
        Battle.BattleStatusControl.BattleStatusControlInfo.BattleEnemyDatasList.Add(unit);
        return unit;
    }

    public static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    /// <summary>Carries an ability out, up to the point where it would be shown.</summary>
    public FunctionGroupInfo Do(BattleUnitData user, Ability ability, params BattleUnitData[] targets) =>
        Run(new(user, targets, null, [ability], BattleActData.ActType.Normal));

    public FunctionGroupInfo Use(BattleUnitData user, OwnedItemData item, params BattleUnitData[] targets) =>
        Run(new(user, targets, null, [item], BattleActData.ActType.Normal));

    /// <summary>Carries out these functions, whatever the ability has of its own.</summary>
    public FunctionGroupInfo Apply(
        BattleUnitData user,
        Ability? ability,
        BattleUnitData[] targets,
        params (FunctionType Type, int Value1, int Value2, int Value3)[] functions
    )
    {
        // Act data is built from abilities as well as from items, so the cast gives the empty list
        // its type.
        var act = new BattleActData(user, targets, null, (Ability[])[], BattleActData.ActType.Normal);
        var group = new FunctionGroupInfo(act)
        {
            baseFunctions = [.. functions.Select(f => ParameterActFunctionManagment.GetFunction(f.Type, f.Value1, f.Value2, f.Value3))],
        };
        // Added only after the group was built from an act without abilities and given its
        // functions, so the ability is known to the act while the caller's functions are the ones
        // that run.
        if (ability != null)
            act.abilityList.Add(ability);
        // Each function gets the same two maps, so their results gather in one place.
        Engine.OrderedMap<BattleUnitData, ICalcResult> results = [],
            own = [];
        foreach (var function in group.baseFunctions)
            function.Init(act, results, own);
        // The functions were initialised by hand above, and the second argument is true; Run,
        // which leaves them to the group, passes false.
        group.HitCalc(false, true);
        return group;
    }

    public FunctionGroupInfo Run(BattleActData act)
    {
        var group = new FunctionGroupInfo(act);
        group.HitCalc(false, false);
        return group;
    }
}
