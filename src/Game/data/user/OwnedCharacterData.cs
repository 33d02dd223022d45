using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Data.User;

/// <summary>
/// One playable character of a game in progress. It holds what the character is and has; <see cref="OwnedCharacterClient"/> changes it by the rules.
/// </summary>
public sealed partial class OwnedCharacterData
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public int JobId { get; set; }

    /// <summary>Whether the character can be placed in the party at present.</summary>
    public bool IsEnableCorps { get; set; }
    public int OwnedMonsterId { get; set; }

    /// <summary>The monster that the member controls in the present battle, and its place there; 0 for none.</summary>
    public int ManipulateMonsterId { get; set; }
    public int ManipulateMonsterPositionId { get; set; }
    public int MagicStoneId { get; set; }
    public int MagicLearningValue { get; set; }
    public int NumberOfButtles { get; set; }

    public CharacterStatus CharacterStatus { get; private set; }
    public int characterStatusId => CharacterStatus.Id;
    public PlayerCharacterParameter Parameter { get; private set; }

    /// <summary>In the order of the menus.</summary>
    public List<Command> CommandList { get; } = [];
    public List<OwnedAbility> OwnedAbilityList { get; set; } = [];

    /// <summary>A group of places for each level of spells.</summary>
    public List<OwnedAbilitySlotData> OwnedAbilitySlotDataList { get; set; } = [];
    public List<OwnedJobData> OwnedJobDataList { get; } = [];

    /// <summary>In the order in which the slots were first filled. An empty slot holds a remove entry.</summary>
    public OrderedMap<EquipSlotType, OwnedItemData> EquipmentData { get; } = [];

    /// <summary>Content ids in the order in which the abilities came.</summary>
    public List<int> AdditionOrderOwnedAbilityIds { get; } = [];

    /// <summary>Abilities that the player has put in order, learned or not: each kind in a row.</summary>
    public List<int> SortOrderOwnedAbilityIds { get; } = [];

    /// <summary>The abilities as the menu of each command lists them, gaps included.</summary>
    public OrderedMap<Command, List<OwnedAbility?>> AbilityDictionary { get; } = [];
    public OrderedMap<SkillLevelTarget, int> SkillLevelTargets { get; } =
        new(SystemConfig.Instance.GetSkillLevelTargetCategory().Select(t => KeyValuePair.Create(t, 0)));

    /// <summary>Contents learned through jobs.</summary>
    public List<int> LearningAbilitys { get; } = [];

    /// <summary>The contents in the job's free slots; 0 is an empty one.</summary>
    public List<int> EquipmentAbilitys { get; } = [];

    public CommandHistoryData CommandHistoryData { get; } = new();
    public BattleCommandHistory BattleCommandHistory { get; } = new();

    public OwnedCharacterData(CharacterStatus status)
    {
        foreach (var level in Enum.GetValues<AbilityLevelType>())
            OwnedAbilitySlotDataList.Add(new((int)level));
        SetCharacterStatus(status, true);
    }

    /// <summary>A copy that can be changed freely; only the memories of battle are shared.</summary>
    public OwnedCharacterData(OwnedCharacterData source)
    {
        Id = source.Id;
        Name = source.Name;
        JobId = source.JobId;
        IsEnableCorps = source.IsEnableCorps;
        CharacterStatus = source.CharacterStatus;
        AdditionalExp = source.AdditionalExp;
        OwnedMonsterId = source.OwnedMonsterId;
        MagicStoneId = source.MagicStoneId;
        MagicLearningValue = source.MagicLearningValue;
        NumberOfButtles = source.NumberOfButtles;
        CommandList = [.. source.CommandList];
        OwnedAbilityList = source.OwnedAbilityList.ConvertAll(a => new OwnedAbility(a));
        OwnedAbilitySlotDataList = source.OwnedAbilitySlotDataList.ConvertAll(s => new OwnedAbilitySlotData(s));
        OwnedJobDataList = source.OwnedJobDataList.ConvertAll(j => j.Clone());
        foreach (var (slot, item) in source.EquipmentData)
            EquipmentData[slot] = new(item);
        AdditionOrderOwnedAbilityIds = [.. source.AdditionOrderOwnedAbilityIds];
        SortOrderOwnedAbilityIds = [.. source.SortOrderOwnedAbilityIds];
        foreach (var (command, list) in source.AbilityDictionary)
            AbilityDictionary[command] = list.ConvertAll(a => a is null ? null : new OwnedAbility(a));
        SkillLevelTargets = new(source.SkillLevelTargets);
        LearningAbilitys = [.. source.LearningAbilitys];
        EquipmentAbilitys = [.. source.EquipmentAbilitys];
        CommandHistoryData = new()
        {
            ActDataList = source.CommandHistoryData.ActDataList,
            dualcastActDataList = source.CommandHistoryData.dualcastActDataList,
            formulationItemDataList = source.CommandHistoryData.formulationItemDataList,
        };
        BattleCommandHistory = source.BattleCommandHistory.Clone();
        SetParameter(source.Parameter);
    }

    /// <summary>Experience gained since the beginning.</summary>
    public int AdditionalExp
    {
        get;
        set => field = Math.Min(value, GameConstantIntUtility.GetValue1ByKey(GameConstants.MAX_EXP));
    }
    public int CurrentExp => Math.Min(CharacterStatus.Exp + AdditionalExp, GameConstantIntUtility.GetValue1ByKey(GameConstants.MAX_EXP));

    /// <summary>For sorting a kind of abilities; all the same while the player has not put them in order.</summary>
    public int PlaceOf(Ability ability) => SortOrderOwnedAbilityIds.IndexOf(ability.Id) is >= 0 and var place ? place : int.MaxValue;

    public OwnedJobData? OwnedJob => OwnedJobDataList.Find(j => j.Id == JobId);

    /// <summary>Whether the character may hold a weapon in each hand.</summary>
    public bool HasTwoSwordStyle => OwnedAbilityList.Exists(a => a.Ability.TypeId == (int)AbilityType.TwoSwordStyle);

    /// <summary>Whether the one weapon in the hands is held with both.</summary>
    public bool HasTwohand
    {
        get
        {
            var right = EquipmentData.GetValueOrDefault(EquipSlotType.Slot1);
            var left = EquipmentData.GetValueOrDefault(EquipSlotType.Slot2);
            if (right is null || left is null || right.IsRemoveItem == left.IsRemoveItem)
                return false;
            var held = right.IsRemoveItem ? left : right;
            var title = ProviderManager.Instance.EquipmentAbilityProvider;
            return held.Weapon is { } weapon && title.IsBothHandsWeaponByWeaponId(weapon.Id) && title.IsHaveBothHandsAbility(this);
        }
    }

    /// <summary>The slot of the hand that holds the weapon.</summary>
    public EquipSlotType GetDominantArm() => (EquipSlotType)CharacterStatus.DominantArm;

    public int GetDominantArmType() => CharacterStatus.DominantArm;

    public EquipDominantType GetEquipDominantArmType() => (EquipDominantType)CharacterStatus.DominantArm;

    static readonly MasterIndex<IntermediateGrowthCurve, (int, int)> growth = new(r => (r.CharacterId, r.JobId));

    public int GetGrowthCurveGroupId() => growth.First((characterStatusId, JobId))?.GrowthCurveGroupId ?? 0;

    public int GetExpTableGroupId() => growth.First((characterStatusId, JobId))?.ExpTableGroupId ?? 0;

    /// <summary>What is missing to the next level.</summary>
    public int GetNextExp() => ExpUtility.GetNextExp(GetExpTableGroupId(), CurrentExp, ExpTableType.LevelExp);

    /// <summary>Starts the parameters anew from this row. A new character gets full HP and MP.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(CharacterStatus), nameof(Parameter))]
    public void SetCharacterStatus(CharacterStatus master, bool isInit)
    {
        CharacterStatus = master;
        Parameter = new(this, master);
        if (!isInit)
            return;
        (Parameter.CurrentHP, Parameter.CurrentMP) = (Parameter.ConfirmedMaxHp(), Parameter.ConfirmedMaxMp());
        Parameter.CurrentMpCountList.Set(Parameter.BaseMaxMpCountList);
    }

    /// <summary>Takes over a copy of these parameters, as after a battle.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(Parameter))]
    public void SetParameter(PlayerCharacterParameter parameter)
    {
        Parameter = new(parameter, this);
        (Parameter.CurrentHP, Parameter.CurrentMP) = (parameter.CurrentHP, parameter.CurrentMP);
    }

    public void SetEquip(EquipSlotType slot, OwnedItemData item)
    {
        EquipmentData[slot] = item;
        UpdateParameter();
    }

    /// <summary>Adds up what the equipment gives.</summary>
    public void UpdateParameter()
    {
        var items = EquipmentData.Values;
        foreach (var kind in Enum.GetValues<ParameterType>())
            ParameterUtility.SetEquipValue(Parameter, kind, items.Sum(i => ParameterUtility.GetValue(i, kind)));
        Parameter.EquipConditionList = [.. items.SelectMany(i => GroupMasterUtility.GetConditionMasters(i.WearConditionGroupId))];
        Parameter.EquipResistanceAttributeList = Resistances(ResistanceUtility.ResistanceType.Attribute);
        Parameter.EquipResistanceCondtionList = Resistances(ResistanceUtility.ResistanceType.Condition);
        Parameter.EquipRaceList = [.. items.SelectMany(RaceUtility.GetRaceList)];
        Parameter.EquipActiveAttributeList =
        [
            .. items.SelectMany(i => ActiveAttributeUtility.GetActiveAttribute(i, ActiveAttributeUtility.ActiveType.Attribute)),
        ];
        Parameter.EquipActiveRaceList =
        [
            .. items.SelectMany(i => ActiveAttributeUtility.GetActiveAttribute(i, ActiveAttributeUtility.ActiveType.Race)),
        ];
    }

    OrderedMap<int, int> Resistances(ResistanceUtility.ResistanceType type)
    {
        var result = new OrderedMap<int, int>();
        foreach (var item in EquipmentData.Values)
            ResistanceUtility.InsertResistanceAttribute(result, ResistanceUtility.GetResistance(item, type));
        return result;
    }

    public OwnedCharacterSaveData ToSaveData() =>
        new()
        {
            Id = Id,
            CharacterStatusId = characterStatusId,
            IsEnableCorps = IsEnableCorps,
            JobId = JobId,
            Name = Name,
            AdditionalExp = AdditionalExp,
            Parameter = JsonText.Of(Parameter.ToSaveData()),
            CommandList = JsonText.List(CommandList.Select(c => c.Id)),
            AbilityList = JsonText.Texts(OwnedAbilityList.Select(a => a.ToSaveData())),
            AbilitySlotDataList = JsonText.Texts(OwnedAbilitySlotDataList.Select(s => s.ToSaveData())),
            JobList = JsonText.Texts(OwnedJobDataList),
            EquipmentList = JsonText.Map(EquipmentData.Select(e => KeyValuePair.Create((int)e.Key, JsonText.Of(e.Value.ToSaveData())))),
            AdditionOrderOwnedAbilityIds = JsonText.List(AdditionOrderOwnedAbilityIds),
            SortOrderOwnedAbilityIds = JsonText.List(SortOrderOwnedAbilityIds),
            AbilityDictionary = JsonText.Map(
                AbilityDictionary.Select(d => KeyValuePair.Create(d.Key.Id, JsonText.Texts(d.Value.Select(a => a?.ToSaveData()))))
            ),
            SkillLevelTargets = JsonText.Map(SkillLevelTargets),
            LearningAbilitys = JsonText.List(LearningAbilitys),
            EquipmentAbilitys = JsonText.List(EquipmentAbilitys),
            NumberOfButtles = NumberOfButtles,
            OwnedMonsterId = OwnedMonsterId,
            MagicStoneId = MagicStoneId,
            MagicLearningValue = MagicLearningValue,
        };
}
