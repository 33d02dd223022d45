/*
 * Gathers what a calculation needs to know about user, target, weapons and skills, and hands it to
 * the current provider. The overloads for an act, an ability and an item all end in the one that
 * takes a CalcInfo, which adds the common values to a copy, looks up the weapons, and passes the
 * record to BattleControllerManagement.currentProvider before returning it. Calculations that read
 * the provider's data therefore need one of these calls first.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Systems
{
    partial record CalcInfo
    {
        public Command? command { get; init; }
        public int rank { get; init; }
        /// <summary>
        /// Taken from Slot1 directly, whereas the right and left weapons below are looked up by
        /// weapon id.
        /// </summary>
        public Weapon? userWeapon { get; init; }
        /// <summary>
        /// This and the left weapon have a plain setter because SetCalcInfo fills them in after the
        /// record has been created.
        /// </summary>
        public Weapon? userRightWeapon { get; set; }
        public Weapon? userLeftWeapon { get; set; }
        /// <summary>
        /// Comes from the ability or the item; an act with neither gets 0.
        /// </summary>
        public int rangeId { get; init; }
        public int userJobLevel { get; init; }
        public int targetJobLevel { get; init; }
        public int userRightArmSkillLevel { get; init; }
        public int userLeftArmSkillLevel { get; init; }
        /// <summary>
        /// The three data values come from the ability; for an item they stay 0.
        /// </summary>
        public int dataA { get; init; }
        public int dataB { get; init; }
        public int dataC { get; init; }
        public int baseHitRate { get; init; }
        public bool isTargetMP { get; init; }
        public OwnedCharacterData? userCharaData { get; init; }
        public OwnedCharacterData? targetCharaData { get; init; }
        public Monster? targetMonster { get; init; }

        /// <summary>Somebody in the middle is struck from behind.</summary>
        public bool isSideAttack { get; init; }
    }
}

namespace Vorn.Battle
{
    partial class BattleUtility
    {
        /// <summary>For an act as it stands, with its first target.</summary>
        public static void SetCalcInfo(BattleActData act)
        {
            // Just the first target is looked at. A missing attacker or target leaves its
            // character null, which the later steps accept.
            OwnedCharacterData? user = act.AttackUnitData?.GetOwnedCharacterData(),
                target = act.TargetUnitDatas.FirstOrDefault()?.GetOwnedCharacterData();
            // An ability takes precedence over an item. Either way the act is reckoned with one
            // target, both sides in Front and no monster, whatever the formation is.
            if (act.Ability is { } ability)
                SetCalcInfo(user, target, 1, ability, act.Command, CorpsId.Front, CorpsId.Front, null);
            else
                SetCalcInfo(user, target, 1, act.Item, act.Command, CorpsId.Front, CorpsId.Front, null);
        }

        /// <summary>
        /// The ability gives its three data values and its range; the rest is left to the common
        /// overload.
        /// </summary>
        public static CalcInfo SetCalcInfo(
            OwnedCharacterData? user,
            OwnedCharacterData? target,
            int targetSum,
            Ability ability,
            Command? command,
            CorpsId userCorpsId,
            CorpsId targetCorpsId,
            Monster? targetMonster
        ) =>
            SetCalcInfo(
                new()
                {
                    dataA = ability.DataA,
                    dataB = ability.DataB,
                    dataC = ability.DataC,
                },
                user,
                target,
                targetSum,
                ability.RengeId,
                command,
                userCorpsId,
                targetCorpsId,
                targetMonster
            );

        /// <summary>
        /// An item adds nothing but its range, which is 0 when there is no item or it has no Item
        /// row.
        /// </summary>
        public static CalcInfo SetCalcInfo(
            OwnedCharacterData? user,
            OwnedCharacterData? target,
            int targetSum,
            OwnedItemData? item,
            Command? command,
            CorpsId userCorpsId,
            CorpsId targetCorpsId,
            Monster? targetMonster
        ) => SetCalcInfo(new(), user, target, targetSum, item?.Item?.RengeId ?? 0, command, userCorpsId, targetCorpsId, null);

        /// <summary>The controller reckons with it from now on.</summary>
        public static CalcInfo SetCalcInfo(
            CalcInfo info,
            OwnedCharacterData? user,
            OwnedCharacterData? target,
            int targetSum,
            int rangeId,
            Command? command,
            CorpsId userCorpsId,
            CorpsId targetCorpsId,
            Monster? targetMonster
        )
        {
            // The with expression works on a copy, so the caller's record keeps its values. What
            // is not named here, such as rank, baseHitRate, isTargetMP and isSideAttack, carries
            // over from that record.
            info = info with
            {
                command = command,
                userCorpsId = userCorpsId,
                targetCorpsId = targetCorpsId,
                rangeId = rangeId,
                targetSum = targetSum,
                userJobLevel = GetJobLevel(user),
                targetJobLevel = GetJobLevel(target),
                userRightArmSkillLevel = GetSkillLevel(user, SkillLevelTarget.RightArm),
                userLeftArmSkillLevel = GetSkillLevel(user, SkillLevelTarget.LeftArm),
                userWeapon = user is null ? null : InHand(user, EquipSlotType.Slot1),
                targetMonster = targetMonster,
                userCharaData = user,
                targetCharaData = target,
            };
            // Without a user, both hands keep what the incoming record had, which is null for a
            // new one.
            if (user != null)
            {
                var rules = BattleProviderManager.GetSerialBattleUtility();
                // An id of 0 means no weapon in this hand, so nothing is looked up and the
                // property stays as it was.
                if (rules.GetWeaponId(user, true) is not 0 and var right)
                    info.userRightWeapon = MasterManager.GetData<Weapon>(right);
                if (rules.GetWeaponId(user, false) is not 0 and var left)
                    info.userLeftWeapon = MasterManager.GetData<Weapon>(left);
            }
            // Comes last so that the provider receives the record with its weapons already filled
            // in.
            BattleControllerManagement.currentProvider.SetCalcInfo(info);
            return info;
        }

        /// <summary>How well a member handles a kind of weapon, or evades.</summary>
        public static int GetSkillLevel(OwnedCharacterData? owner, SkillLevelTarget target)
        {
            // Nobody has level 0, which covers a null user or target.
            if (owner is null)
                return 0;
            // When the skill is missing, value is 0; the arms still go through GetExpLevel with
            // it, while the other kinds give 0.
            bool isKnown = owner.SkillLevelTargets.TryGetValue(target, out int value);
            // Avoidance gains a level per 100 points, starting at 1: a known 0 gives 1, 99 gives 1
            // and 250 gives 3, whereas an unknown one gives 0. The other kinds read their level
            // from an experience table.
            return target switch
            {
                SkillLevelTarget.PhysicalAvoidance or SkillLevelTarget.AbilityAvoidance => isKnown ? value / 100 + 1 : 0,
                SkillLevelTarget.RightArm or SkillLevelTarget.LeftArm => ExpUtility.GetExpLevel(1, value, ExpTableType.SkillExp),
                _ => isKnown ? ExpUtility.GetExpLevel(1, value, ExpTableType.LevelExp) : 0,
            };
        }
    }
}
