/*
 * Passes each battle event on to the monster's current ActSelect and keeps what the event was: hit
 * type, ability, item, attacker and the attacker's weapons. A script then polls the ready flags
 * and the remembered details, and answers through one of the SetActAbility methods. These meet in
 * Decide, which hands the choice back to the same ActSelect. ResetReadyFlag ends a round of
 * events, since the hit and miss flags gather until then.
 */
using Misc;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Stands between the battle and a monster's script, and remembers what befell the monster.</summary>
public sealed partial class ActSelectEnemyController : ActSelectBaseController, IActSelectEnemy
{
    const int counterMaxCount = 2,
        sufferedWhenDown = 18;

    int actTurn,
        counterCount;
    HitType recevieHitType;
    IReadOnlyList<Weapon> recevieWeapons = [];
    Ability? recevieAbility;
    Item? recevieItem;
    BattleUnitData? recevieUsers;

    /// <summary>
    /// Null when the current choice doesn't offer IAIAccessor, which the striking ones don't
    /// declare. The questions below then answer false, and decisions or settings sent this way go
    /// nowhere.
    /// </summary>
    IAIAccessor? Mind => ActSelect as IAIAccessor;

    /// <summary>
    /// The first match in GetDefault wins, so the order ranks the states: a forced counter beats
    /// every condition, and a monster both furious and confused gets ActSelectBersak.
    /// </summary>
    public override void SetDafaultAct() => SetAct(GetDefault(), false);

    /// <summary>What else is the matter with it goes on, but lets it answer where nothing keeps it from that.</summary>
    ActSelect GetDefault() =>
        BattlePlugManager.Instance.EventCommand.prevEnemyNonAct ? new ActSelectNon()
        : MyUnit.IsForceCounter ? new ActSelectEnemy()
        : MyUnit.HasCondition(ConditionType.Zombie) ? new ActSelectZombie()
        : MyUnit.HasCondition(ConditionType.Bersak) ? new ActSelectBersak() // confused or not: rage only lets it strike
        : MyUnit.HasCondition(ConditionType.Confusion) ? new ActSelectEnemyConfusion()
        : new ActSelectEnemy();

    // ---- what the battle tells

    public override void ActSelectNormal() => ActSelect?.ActSelectNormal();

    /// <summary>
    /// The choice raises its ready flags first; Suffer then stores the details and may add the
    /// damaged flag on top.
    /// </summary>
    public override void ActSelectReceivedDamage(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    )
    {
        ActSelect?.ActSelectReceivedDamage(targets, users, ability, item);
        Suffer(users, hitType, ability, item);
    }

    public override void ActSelectFinalAttack(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    )
    {
        ActSelect?.ActSelectFinalAttack(targets, users, ability, item);
        Suffer(users, hitType, ability, item);
    }

    /// <summary>
    /// Attacker, weapons and counterCount stay as the last blow left them; only hit type, ability
    /// and item are replaced.
    /// </summary>
    public override void ActReceivedAbilityRecovery(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    )
    {
        Remember(hitType, ability, item);
        ActSelect?.ActReceivedAbilityRecovery(targets, users, ability, item);
    }

    /// <summary>
    /// Something received this way counts as harmless: it takes the damaged flag down again. The
    /// attacker isn't stored, so GetRecevieUser still names whoever struck last, while the weapons
    /// are already those of the new user.
    /// </summary>
    public override void ActReceivedAbility(BattleUnitData[] targets, BattleUnitData? users, HitType hitType, Ability? ability, Item? item)
    {
        Remember(hitType, ability, item);
        ActSelect?.ActReceivedAbility(targets, ability, item);
        ActSelect?.ActDamaged(false);
        SetWeapons(users);
    }

    /// <summary>
    /// Remember has to run before GetDamaged, which reads the hit flag, ability and item it stores.
    /// The count rises for misses too, and ActSelectEnemy copies it into the acts it creates.
    /// </summary>
    void Suffer(BattleUnitData? users, HitType hitType, Ability? ability, Item? item)
    {
        Remember(hitType, ability, item);
        recevieUsers = users;
        counterCount++;
        if (GetDamaged())
            ActSelect?.ActDamaged(true);
        SetWeapons(users);
    }

    void Remember(HitType hitType, Ability? ability, Item? item)
    {
        (recevieHitType, recevieAbility, recevieItem) = (hitType, ability, item);
        // Both flags only gather: a miss followed by a hit leaves IsMiss and IsPrevHit both true
        // until ResetReadyFlag.
        IsPrevHit |= recevieHitType is HitType.Hit or HitType.Critical;
        IsMiss |= recevieHitType == HitType.Miss;
    }

    /// <summary>
    /// Replaces the list each time. A user without owned character data leaves it empty, so no
    /// elements of an earlier attacker's weapons linger.
    /// </summary>
    void SetWeapons(BattleUnitData? user) =>
        recevieWeapons = user?.GetOwnedCharacterData() is { } owner
            ? [.. owner.EquipmentData.Values.Select(i => i?.Weapon).OfType<Weapon>()]
            : [];

    /// <summary>An attack that hurt; the fallen feel it only if they are of that kind.</summary>
    bool GetDamaged()
    {
        // At 0 HP the monster needs flag 18 in its flag group to go on; without a monster row,
        // group 0 is looked up.
        if (
            MyUnit.BattleUnitDataInfo.Parameter is { CurrentHP: < 1 }
            && !MonsterFlagGroupUtility.IsMatcthingFlag(MyUnit.GetMonster()?.MonsterFlagGroupId ?? 0, sufferedWhenDown)
        )
            return false;
        if (!IsPrevHit || IsPrevReverseDamageToRecovery())
            return false;
        // An ability decides alone, and the item is looked at only without one. Stealing and
        // shove_back don't count as hurting, even when their system is Attack.
        return recevieAbility is { } ability
            ? ability.SystemId == (int)AbilitySystemType.Attack
                && ability.TypeId != (int)AbilityType.Steal
                && ability.Id != Rows.Ability.shove_back
            : recevieItem?.SystemId == (int)AbilitySystemType.Attack;
    }

    /// <summary>The counter has been worked out.</summary>
    public override void ResetFlag() => (ActSelect as ActSelectEnemy)?.ResetFlag();

    /// <summary>
    /// ResetReadyFlag leaves this count alone, so it runs on across rounds until it is cleared
    /// here.
    /// </summary>
    public void ResetCounterCount() => counterCount = 0;

    public ConditionType[] GetNotCounterConditionTypes() => ActSelect?.GetNotCounterConditionTypes() ?? [];

    // ---- what the script asks

    public bool IsReadyActNormal => Mind?.IsReadyActNormal == true;
    public bool IsReadyActCounter => Mind?.IsReadyActCounter == true;
    public bool IsReadyActCounterRecovery => Mind?.IsReadyActCounterRecovery == true;
    public bool IsReadyActFinalAttack => Mind?.IsReadyFinalAttack == true;
    public bool IsReadyActFirstAttack => Mind?.IsReadyFirstAttack == true;
    public bool IsReadyReceiveAbility => Mind?.IsReadyReceiveAbility == true;
    public bool IsReadyAdvancedActCounter => Mind?.IsReadyAdvancedActCounter() == true;
    public bool IsDamaged => Mind?.IsDamaged == true;

    public void SetFirstAttackFlag(bool enabled) => Mind?.SetFirstAttackFlag(enabled);

    public void AddAdvancedActCounter(int count, BattleEnemyData? enemyData) => Mind?.AddAdvancedActCounter(count, enemyData);

    /// <summary>
    /// The item, attacker and weapons outlast this; the ability does not, so its id, system and
    /// type read 0 afterwards.
    /// </summary>
    public void ResetReadyFlag()
    {
        Mind?.ResetReadyFlag();
        recevieAbility = null;
        IsPrevHit = IsMiss = false;
    }

    public bool IsViewMes { get; private set; }
    public bool IsViewMesAfterEffect { get; private set; }

    public void SetIsViewMes(bool value) => IsViewMes = value;

    public void SetIsViewMesAfterEffect(bool value) => IsViewMesAfterEffect = value;

    public bool IsPrevHit { get; private set; }
    public bool IsMiss { get; private set; }

    public int GetCounterCount() => counterCount;

    public int GetActTurn() => actTurn;

    public void SetActTurn(int value) => actTurn = value;

    public int GetRecevieAbilityId() => recevieAbility?.Id ?? 0;

    public int GetRecevieAbilitySystemId() => recevieAbility?.SystemId ?? 0;

    public int GetReceiveAbilityTypeId() => recevieAbility?.TypeId ?? 0;

    public int GetRecevieItemId() => recevieItem?.Id ?? 0;

    public BattleUnitData? GetRecevieUser() => recevieUsers;

    /// <summary>A blow or a spell; 0 for neither.</summary>
    public int GetRecevieForAiTypeId()
    {
        // Items listed in magic_items are magic whatever ability came with them, so this test goes
        // first.
        if (
            ContentUtitlity.GetContentByItem(recevieItem) is { } content
            && MiscAssetDescAccessor.Desc?.magic_items is { } magic
            && Array.Exists(magic, m => m.content_id == content.Id)
        )
            return (int)ForAiType.Magic;
        // A negative answer from GetForAiType becomes 0, the same as no ability or one of type 0.
        return recevieAbility is { TypeId: not 0 } ? Math.Max(0, AbilityUtility.GetForAiType(recevieAbility)) : 0;
    }

    /// <summary>The elements of what hit it: those of the weapons first.</summary>
    public List<int> GetReceiveAttributeIds()
    {
        List<int> ids = [];
        // Weapon elements matter only for a physical blow; a spell cast by an armed attacker
        // doesn't take on those of the weapon.
        if (GetRecevieForAiTypeId() == (int)ForAiType.Physical)
            foreach (var weapon in recevieWeapons)
                ids.AddRange(GroupMasterUtility.GetActiveAttributeList(weapon.AttributeGroupId));
        if (recevieItem != null)
            ids.Add(recevieItem.AttributeId);
        // Adds 0 when no ability is remembered, so the list is never empty. An item of attribute 3
        // alone gives 3, then 0, then whatever group 0 yields. Duplicates stay in.
        ids.Add(recevieAbility?.AttributeId ?? 0);
        ids.AddRange(GroupMasterUtility.GetActiveAttributeList(recevieAbility?.AttributeGroupId ?? 0));
        return ids;
    }

    public void SetActAbilityNormal(int abilityId, BattleUnitData[]? targets) => Decide(abilityId, targets, ActType.Normal);

    /// <summary>
    /// Shares the Interrupt type with the first attack; isCounter is what tells the two apart.
    /// </summary>
    public void SetActAbilityCounter(int abilityId, BattleUnitData[]? targets) =>
        Decide(abilityId, targets, ActType.Interrupt, isCounter: true);

    public void SetActAbilityFinalAttack(int abilityId, BattleUnitData[]? targets) => Decide(abilityId, targets, ActType.Final);

    public void SetActAbilityFirstAttack(int abilityId, BattleUnitData[]? targets) => Decide(abilityId, targets, ActType.Interrupt);

    public void SetActAbilityLoopAttack(int abilityId, BattleUnitData[]? targets) => Decide(abilityId, targets, ActType.Loop);

    public void SetActAbilityTimerAttack(int abilityId, BattleUnitData[]? targets) => Decide(abilityId, targets, ActType.Normal);

    void Decide(int abilityId, BattleUnitData[]? targets, ActType actType, bool isCounter = false)
    {
        // Ids start at 1 here: 0 or less means that the script has chosen nothing, and the monster
        // stays undecided.
        if (abilityId < 1)
            return;
        BattlePlugManager.Instance.Log($"{MyUnit.GetMonster()?.MesIdName} decides to do {abilityId}");
        Mind?.SetActData(abilityId, targets, actType, isCounter);
    }
}
