/*
 * Builds an act from abilities, items, both or an earlier act, and lets later stages rewrite it on
 * its way. The constructors that take arguments fill the lists, settle target type and use type,
 * and end with FixFightActData, which may turn a fight into waiting. Ability and Item read the
 * first entry of their lists, so replacing a list changes what they return. SetChangeAbility and
 * RemoveAbility derive the target type again through GetTargetType, while the plain setters change
 * one value and leave it to the caller to keep the others in step.
 */
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>One act as it was decided: who does what to whom, and what later stages learn about it. Shared by reference; its target arrays are replaced, never edited.</summary>
public sealed partial class BattleActData : IAct
{
    /// <summary>Decides the queue that it enters.</summary>
    public enum ActType
    {
        Normal,
        Interrupt,
        OverWriting,
        Event,
        Escape,
        NotDelete,
        Final,
        Two,
        Loop,
        Quick,
        FastMagic,
    }

    /// <summary>
    /// Where it is derived from actual targets, a member is a BattlePlayerData and an enemy is any
    /// other unit, whichever side acts. A monster striking one player unit with a SingleEnemy range
    /// therefore gets SingleMember.
    /// </summary>
    public enum TargetType
    {
        Non,
        SingleMember,
        AllMember,
        SingleEnemy,
        AllEnemy,
        All,
        Self,
        RandomEnemy,
        Other,
    }

    public enum UseType
    {
        Non,
        Ability,
        Item,
    }

    public enum ArmType
    {
        Non,
        Right,
        Left,
    }

    public enum ActAbilityType
    {
        Non,
        RandamAttack,
        RandamAttackEnd,
        Sketch,
        Dance_Windrhapsody,
        Dance_Forestnocturne,
        Dance_Desertlullaby,
        Dance_Loveserenade,
        Dance_Earthblues,
        Dance_Waterharmony,
        Dance_Twilightrequiem,
        Dance_Snowmanrondo,
        DoubleAttackEnd,
    }

    /// <summary>
    /// JoinDualCast marks a pair of spells with First and Last. An act marked Last ends its owner's
    /// turn even if its type would otherwise leave the turn open.
    /// </summary>
    public enum ContinuousFightStatus
    {
        Non,
        First,
        OnTheWay,
        Last,
    }

    public BattleUnitData? AttackUnitData { get; set; }
    public BattleUnitData[] TargetUnitDatas { get; set; } = [];

    /// <summary>The targets before somebody turned the act elsewhere.</summary>
    public BattleUnitData[] BeforeTargetUnitDatas { get; set; } = [];
    /// <summary>
    /// Stays empty until SetFirstSelectedTargetUnitDatas is called or an act that has it is copied.
    /// </summary>
    public BattleUnitData[] FirstSelectedTargetUnitDatas { get; set; } = [];

    /// <summary>For whom another one steps in, and who else would have.</summary>
    public BattleUnitData? ProtectedTarget { get; set; }
    public BattleUnitData[]? ProtectUnitOthers { get; set; }

    /// <summary>Who threw the act back, and whom it hits now.</summary>
    public BattleUnitData[]? ReflectUnitDatas { get; set; } = [];
    public BattleUnitData[]? ReflectedTargetUnitDatas { get; set; }

    public Command? Command { get; private set; }

    /// <summary>The first one is the act's ability.</summary>
    public List<Ability> abilityList { get; set; } = [];
    public List<OwnedItemData> itemList { get; set; } = [];
    /// <summary>
    /// SetChangeAbility puts the replaced list itself here, not a copy of it.
    /// </summary>
    public List<Ability> changeBeforeAbilityList = [];

    /// <summary>On these the act's conditions are not laid.</summary>
    public List<CharacterParameterBase> skipAddConditionUnitData = [];

    public ActType CurrentActType { get; private set; }
    public TargetType CurrentTargetType { get; private set; }
    public UseType CurrentUseType { get; private set; }
    public ArmType UseArmType { get; set; }
    public ArmType AttackedArmType { get; private set; }
    public ActAbilityType UseActAbilityType { get; set; }
    public ContinuousFightStatus ContinuousFight { get; set; }
    public Weapon? AttackedWeapon { get; private set; }
    public Weapon[] AttackUnitEquipmentWepons { get; private set; } = [];

    // What stages learn about it on the way.
    public bool isCopiedAct { get; set; }
    public bool isMagicSealSword,
        isCopiedBaseAct,
        isNotCopiedAct,
        isSleepMagicSword,
        isFormulation;
    public bool isChangeAbilityByWeapon,
        isAddAbilityByWeapon,
        isAddOrChangeAbilityEffectiveWeapon,
        isManipulateAttack;
    public bool isQuick,
        isCounter,
        isChainAct,
        isRelease,
        isCallSummon,
        isAuto,
        isRandomAct,
        isMagicAttack,
        isHitBlink,
        isDreaded, // of an element or a weapon that the target can't stand
        isGolemHit;
    /// <summary>
    /// Starts at 1 for a single act. Above 1, with more interrupts of the same unit waiting, the
    /// finishing stage updates conditions through ActEndTargetedUpdate.
    /// </summary>
    public int counterCount,
        continuousCount = 1;

    /// <summary>What it does to each target, whatever is reckoned; 0 leaves it to that.</summary>
    public int fixedDamage { get; init; }
    /// <summary>
    /// When false, UseMp takes nothing for the act.
    /// </summary>
    public bool IsExecuteMp { get; set; } = true;
    public bool IsUsedItem { get; set; }

    /// <summary>Automatic play decided it for this turn alone, and goes on with what was done before.</summary>
    public bool IsOnlyNow { get; set; }

    /// <summary>So many acts were over when it was decided.</summary>
    public int DecidedAfter { get; set; }

    /// <summary>The act that this one comes from.</summary>
    public BattleActData? baseActData;
    /// <summary>
    /// For a copied act that waits as an interrupt, the type of this act counts instead of its own.
    /// </summary>
    public BattleActData? ImpersonationBaseActData { get; private set; }

    /// <summary>The name of the thing that was used, to be told once.</summary>
    public string useItemMessageId = "";

    /// <summary>The figure of a monster that is let go.</summary>
    public partial BattleSpriteEntity? looseEntity { get; set; }

    public BattleActData() { }

    /// <summary>
    /// The lists are copied, so adding to one act leaves the other alone, while the target arrays
    /// are shared. Flags such as isCopiedAct, isRelease and isChainAct, as well as ContinuousFight
    /// and baseActData, keep their defaults, so a caller that needs them sets them afterwards, as
    /// JoinDualCast does.
    /// </summary>
    public BattleActData(BattleActData source)
    {
        AttackUnitData = source.AttackUnitData;
        TargetUnitDatas = source.TargetUnitDatas;
        FirstSelectedTargetUnitDatas = source.FirstSelectedTargetUnitDatas;
        Command = source.Command;
        CurrentActType = source.CurrentActType;
        CurrentTargetType = source.CurrentTargetType;
        UseArmType = source.UseArmType;
        (continuousCount, DecidedAfter) = (source.continuousCount, source.DecidedAfter);
        (isAddAbilityByWeapon, isChangeAbilityByWeapon) = (source.isAddAbilityByWeapon, source.isChangeAbilityByWeapon);
        abilityList = [.. source.abilityList];
        itemList = [.. source.itemList];
        skipAddConditionUnitData = [.. source.skipAddConditionUnitData];
        // Derived from the copied list instead of taken from the source: a source with an ability
        // and UseType.Item yields a copy with UseType.Ability.
        CurrentUseType = abilityList.Count > 0 ? UseType.Ability : UseType.Item;
        // Needs the command, list, act type, use type and both weapon flags in place, so it comes
        // last. As isCopiedAct is false here, the copy of a copied act can be turned into waiting
        // although its source was spared.
        FixFightActData();
    }

    /// <summary>With abilities. A target type of Non means: as these targets and the first ability say.</summary>
    public BattleActData(
        BattleUnitData? attackUnitData,
        BattleUnitData[]? targetUnitDatas,
        Command? command,
        IEnumerable<Ability> abilities,
        ActType actType,
        TargetType targetType = TargetType.Non,
        ArmType armType = ArmType.Non,
        ActAbilityType actAbilityType = ActAbilityType.Non,
        bool isCopiedAct = false
    )
    {
        (AttackUnitData, Command, CurrentActType, CurrentUseType) = (attackUnitData, command, actType, UseType.Ability);
        // An empty array, or one of nulls alone, leaves the empty default. One real unit is enough
        // for the array to be taken whole, nulls included.
        if (targetUnitDatas is not null && Array.Exists(targetUnitDatas, t => t is not null))
            TargetUnitDatas = targetUnitDatas;
        abilityList.AddRange(abilities);
        // The list must be filled by now, because Ability reads its first entry to find the range.
        CurrentTargetType = targetType == TargetType.Non ? GetTargetType(targetUnitDatas, Ability) : targetType;
        (UseArmType, UseActAbilityType, this.isCopiedAct) = (armType, actAbilityType, isCopiedAct);
        FixFightActData();
    }

    /// <summary>With items.</summary>
    public BattleActData(
        BattleUnitData? attackUnitData,
        BattleUnitData[]? targetUnitDatas,
        Command? command,
        IEnumerable<OwnedItemData> items,
        ActType actType,
        TargetType targetType = TargetType.Non,
        ArmType armType = ArmType.Non,
        bool isCopiedAct = false
    )
    {
        (AttackUnitData, TargetUnitDatas, Command, CurrentActType) = (attackUnitData, targetUnitDatas ?? [], command, actType);
        itemList.AddRange(items);
        // Settled from the item's range before the command's ability is added, so that ability has
        // no say in the target type.
        CurrentTargetType = targetType == TargetType.Non ? GetTargetType(TargetUnitDatas, Item) : targetType;
        // An item used through a command with an ability of its own, such as throwing, carries
        // both. The act then counts as UseType.Ability, though its item list is filled.
        if (command is not null && MasterManager.GetData<Ability>(command.AbilityId) is { } ability)
            abilityList.Add(ability);
        CurrentUseType = abilityList.Count > 0 ? UseType.Ability : UseType.Item;
        (UseArmType, this.isCopiedAct) = (armType, isCopiedAct);
        FixFightActData();
    }

    /// <summary>With both, as mixtures and chains have them.</summary>
    public BattleActData(
        BattleUnitData? attackUnitData,
        BattleUnitData[]? targetUnitDatas,
        Command? command,
        IEnumerable<Ability>? abilities,
        IEnumerable<OwnedItemData>? items,
        ActType actType,
        TargetType targetType,
        UseType useType,
        ArmType armType = ArmType.Non,
        bool isFormulation = false,
        bool isChainAct = false
    )
    {
        AttackUnitData = attackUnitData;
        TargetUnitDatas = targetUnitDatas ?? [];
        Command = command;
        CurrentActType = actType;
        // Taken as given, because with both lists filled their content alone can't tell which one
        // leads.
        CurrentUseType = useType;
        if (abilities is not null)
            abilityList.AddRange(abilities);
        if (items is not null)
            itemList.AddRange(items);
        // An act with items alone and TargetType.Non has no ability to ask, so the item's own
        // range isn't consulted: the targets decide, or else range 0.
        CurrentTargetType = targetType == TargetType.Non ? GetTargetType(TargetUnitDatas, Ability) : targetType;
        (UseArmType, this.isFormulation, this.isChainAct) = (armType, isFormulation, isChainAct);
        FixFightActData();
    }

    public Ability? Ability => abilityList.Count > 0 ? abilityList[0] : null;
    public OwnedItemData? Item => itemList.Count > 0 ? itemList[0] : null;

    public BattleUnitData? GetAttackData() => AttackUnitData;

    public ActSelectBaseController? GetAttackActSelectController() => AttackUnitData?.BattleUnitDataInfo.ActSelectController;

    /// <summary>
    /// Moves on to the next source on null, not on 0, so an id of 0 from the unit is returned as it
    /// is.
    /// </summary>
    public int GetEffectId() => AttackUnitData?.GetEffectId() ?? Ability?.BattleEffectAssetId ?? 0;

    /// <summary>Whose strength counts; a monster that is let go strikes with its own.</summary>
    public CharacterParameterBase? GetAttackParameter()
    {
        if (
            isRelease
            && !Ability.Traits.CountsLostHp
            && MasterManager.GetData<Monster>(AttackUnitData?.GetOwnedCharacterData()?.OwnedMonsterId ?? 0) is { } monster
        )
            return new EnemyCharacterParameter(monster);
        // Without an actor, or with one that has no parameter yet, the default one stands in.
        return AttackUnitData?.BattleUnitDataInfo.Parameter ?? BattlePlugManager.Instance.defaultParameter;
    }

    public void ChangeActType(ActType type) => CurrentActType = type;

    public void ChangeUseType(UseType type) => CurrentUseType = type;

    public void SetTargetType(TargetType type) => CurrentTargetType = type;

    public void ClearCommand() => Command = null;

    public void SetAttackedArmType(ArmType type) => AttackedArmType = type;

    public void SetAttackedWeapon(Weapon? weapon) => AttackedWeapon = weapon;

    public void SetAttackUnitEquipmentWepons(Weapon[] weapons) => AttackUnitEquipmentWepons = weapons;

    public void SetImpersonationBaseActData(BattleActData? act) => ImpersonationBaseActData = act;

    /// <summary>
    /// Keeps one step of history: changing A to B and then to C leaves B, not A, in
    /// changeBeforeAbilityList. The item list and CurrentUseType are not touched.
    /// </summary>
    public void SetChangeAbility(Ability ability, bool isChangeAnimReady)
    {
        (changeBeforeAbilityList, abilityList) = (abilityList, [ability]);
        if (isChangeAnimReady)
            AttackUnitData?.SetAttackAnimByType((AbilityType)ability.TypeId);
        // The new ability may have another range, so the old target type can't be kept; the
        // targets themselves stay.
        CurrentTargetType = GetTargetType(TargetUnitDatas, ability);
    }

    /// <summary>
    /// A new list is assigned instead of clearing the old one, since that one may also be held as
    /// changeBeforeAbilityList elsewhere. An act without an item keeps its use type and target type
    /// although no ability is left.
    /// </summary>
    public void RemoveAbility()
    {
        abilityList = [];
        if (Item is null)
            return;
        CurrentTargetType = GetTargetType(TargetUnitDatas, Item);
        CurrentUseType = UseType.Item;
    }

    /// <summary>Members who have no command to strike with stand and wait instead.</summary>
    void FixFightActData()
    {
        // Acts of monsters, interrupts and other special types, and pure item acts pass unchanged.
        if (AttackUnitData is not BattlePlayerData player || CurrentActType != ActType.Normal || CurrentUseType != UseType.Ability)
            return;
        // The fight command counts unless a weapon changed or added the ability. Failing that, an
        // act still counts as a fight if its one and only ability is the plain fight.
        bool isFight = Command?.Id == Rows.Command.fight && !isChangeAbilityByWeapon && !isAddAbilityByWeapon;
        if (!isFight && abilityList is not [{ Id: Rows.Ability.fight }])
            return;
        // MagicFight is looked up as the plain fight, since that is the ability sought in the
        // member's command list. Without an ability the id is 0.
        int ability = Ability?.TypeId == (int)AbilityType.MagicFight ? Rows.Ability.fight : Ability?.Id ?? 0;
        bool has = player.ownedCharacterData?.CommandList.Exists(c => c.AbilityId == ability) == true;
        // Two cases lead to waiting: the member has the command but is under Madou, or lacks it
        // and isn't under Confusion. So a member with the command and no Madou fights on, and a
        // confused one without the command does too. Copied acts are left alone.
        if (isCopiedAct || !(has ? player.HasCondition(ConditionType.Madou) : !player.HasCondition(ConditionType.Confusion)))
            return;
        // Without master data for waiting the act stays a fight. Otherwise command, ability,
        // target type and targets change together, and the member becomes its own target.
        if (
            MasterManager.GetData<Command>(Rows.Command.dither) is not { } wait
            || MasterManager.GetData<Ability>(wait.AbilityId) is not { } waiting
        )
            return;
        (Command, abilityList, CurrentTargetType, TargetUnitDatas) = (wait, [waiting], TargetType.SingleMember, [player]);
    }
}
