/*
 * Gathers the fixed figures, asset names, keys and lists that battle code reads, with no logic of
 * its own. Values the language allows as constants are const and are copied into the code that
 * uses them, so another assembly has to be rebuilt to see a change. Arrays, colours and vectors
 * are static readonly instead and are read at run time. In the list of condition priorities the
 * order matters, as the first match counts, while the swing thresholds rise from entry to entry.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Numbers and names that many parts of a battle share. Lengths are pixels of art, times seconds.</summary>
public static class BattleConstants
{
    // Who fights.
    public const int MaxUniqueId = 9,
        EscapeCommandId = 22,
        FunctionIdSkip = 18,
        MaxDropContent = 8,
        GilContentId = Rows.Content.marks,
        TargetNumSingle = 1,
        QuickSelectCount = 2;
    /// <summary>
    /// An array can't be const, and readonly protects only the reference: writing to an element
    /// would change it for the whole battle code, so treat these and the other arrays here as read
    /// only.
    /// </summary>
    public static readonly int[] DropContentWeight = [100],
        WeakPointTypeId = [1, 401, 403];

    /// <summary>Of several conditions that change a figure the first one counts.</summary>
    public static readonly ConditionType[] ChangableConditionPriority =
    [
        ConditionType.Zombie,
        ConditionType.Frog,
        ConditionType.Child,
        ConditionType.Pig,
        ConditionType.Aging,
    ];

    // Names of assets.
    public const string BackgroundResKey = "backGround",
        BackgroundTemplateName = "background",
        CharaGroupName = "chara_battle",
        NpcEntityName = "BattleNpc",
        DamageNumberPrefix = "Battle_Common_DamageNumber_",
        DamageGroupDamage = "view_damage",
        MissSpriteGroupName = "miss_sprite",
        HitSpriteGroupName = "hit_sprite",
        DamageFont1 = "Qelt_DamageFont",
        DamageFont2 = "Tiro_DamageFont",
        CommonBattleScriptGroupName = "common_battle_script",
        NoneBattleSctiptName = "sc_b_none",
        BattleAIGroupName = "monster_ai",
        MonsterAIPrefix = "sc_ai_",
        DoomCountAssetName = "DoomCount";
    /// <summary>
    /// Both take their value from Rows, whose entries must themselves be constants for this to
    /// compile. Renumbering a row there changes these along with it.
    /// </summary>
    public const int SelectStartSEAssetId = Rows.SeAsset.command,
        DefaultEffectAssetId = Rows.BattleEffectAsset.hit;

    // Keys of game constants.
    public const string SOUND_WHEN_DISAPPEAR_1 = "SOUND_WHEN_DISAPPEAR_1",
        SOUND_WHEN_DISAPPEAR_2 = "SOUND_WHEN_DISAPPEAR_2",
        LAST_BOSS_DOWN_EFFECT_ID = "LAST_BOSS_DOWN_EFFECT_ID",
        FIGHT_DEFAULT_EFFECT_ASSET = "FIGHT_DEFAULT_EFFECT_ASSET";

    // Where everybody stands.
    public const int CharaSpriteSizeWidth = 16,
        CorpsFrontPlayerPositionX = 92,
        CorpsBackPlayerPositionX = 108,
        CorpsConfusionPlayerPositionX = 76,
        EndAttackPointConfusion = 92,
        SpacePlayerPositionX = 0,
        BasePlayerPositionY = 35,
        SpacePlayerPositionY = 16,
        ProtectPlayerPositionX = 16,
        ProtectOtherPositionX = 8,
        ProtectOtherPositionY = 8;
    /// <summary>
    /// Speeds and times stand side by side here, so look at the name before changing one: a larger
    /// speed makes a move quicker, a larger time makes it longer. The wait and the move back come
    /// to 0.2 + 0.5 = 0.7 seconds when one follows the other.
    /// </summary>
    public const float InBattlePlayerSpeed = 0.8f,
        InBattleEnemySpeed = 1.3f,
        MoveDejongWaitTime = 2,
        MoveHanaikiWaitTime = 1,
        MoveBackWaitTime = 0.2f,
        MoveBackExecTime = 0.5f,
        MagicSealSwordMotionTime = 0.5f;

    // How blows and conditions look.
    public const int DamageSwingWidth = 2,
        CriticalShake = 200,
        EnemyFlashingMaxCount = 2,
        ParalysisWidth = 1,
        ParalysisCount = 2;
    /// <summary>
    /// Whole numbers convert to float by themselves, but a division needs care: 2 / 15f is about
    /// 0.133, whereas 2 / 15 would be divided as integers and give 0. A boss takes ten times as
    /// long to disappear as others, 10 seconds against 1. The weight and alpha entries are no times
    /// but the two ends of a range from 0 to 1.
    /// </summary>
    public const float DisappearanceTime = 1,
        BossDisappearanceTime = 10,
        EnemyFlashingTime = 0.2f,
        DefendTime = 0.5f,
        ParalysisCooltime = 1.5f,
        ParalysisTime = 0.1f,
        ChangeMonsterPartyMaxTime = 1,
        ChangeMonsterPartyFlashTime = 0.2f,
        MystereggCrackTime = 1,
        BaseHealCycleValue = 110,
        RegeneGenerateCycle = 2 / 15f,
        WaitContiniusAttackTime = 0.15f,
        WeightMin = 0,
        WeightMax = 1,
        DispAlpha = 1,
        HideAlpha = 0;
    /// <summary>
    /// Colours are structs made at run time, hence static readonly rather than const. RecoveryColor
    /// has no figures of its own: it takes TextColors.Green when this class is initialised, so a
    /// new green there reaches it too.
    /// </summary>
    public static readonly Color SummonBackGroundColor = new(0.5f, 0.5f, 0.5f, 1),
        DisappearanceColor = new(1, 0, 1, 1),
        RecoveryColor = TextColors.Green;
    /// <summary>
    /// Offsets in pixels of art, with Vector3 coming from System.Numerics. The two weapon positions
    /// mirror each other in x, 11 and -11, but not in height, 22 against 15. Only the punch has a
    /// depth other than 0.
    /// </summary>
    public static readonly Vector3 PunchAdjustedPosition = new(-6, 11, -10),
        WeaponAdjustedPosition1 = new(11, 22, 0),
        WeaponAdjustedPosition2 = new(-11, 15, 0);

    /// <summary>From so many hits on the arm swings once more.</summary>
    public static readonly int[] SwingThresholdValue = [1, 6, 11],
        SwingThresholdValueTwoSwords = [1, 12, 22];

    // How long things are told.
    public const float ResultWindowTimeMax = 3,
        PreeMptiveTimeMax = 2,
        NotEscapeWindowTime = 1.5f,
        WaitNothingActionTime = 1,
        DrawMessageTimeForAfterAction = 2,
        LibraryMessageVisibleTime = 1.5f,
        StealMessageVisibleTime = 1.5f,
        CommonMessageVisibleTime = 1.5f;
    /// <summary>
    /// Seconds again. Fading the music of a lost battle and the gap after it take 0.3 + 0.1 = 0.4,
    /// which fits inside the 1 second of LoseBattleEndFadeTime; keep that in mind when changing one
    /// of the three.
    /// </summary>
    public const float BattleEndCoolTime = 0.7f,
        BattleEndFadeTime = 0.5f,
        LoseBattleBGMFadeTime = 0.3f,
        LoseBattleBGMGAPTime = 0.1f,
        LoseBattleEndFadeTime = 1,
        StartAnimResumeWaitTime = 0.7f;

    /// <summary>Kinds of abilities whose name is told.</summary>
    public static readonly AbilityType[] ViewMesAbilityType =
    [
        AbilityType.White,
        AbilityType.Black,
        AbilityType.Ninjutsu,
        AbilityType.Enemy,
        AbilityType.EnemyMagic,
        AbilityType.Escape,
        AbilityType.Dark,
        AbilityType.Summon,
        AbilityType.Kick,
        AbilityType.Other,
        AbilityType.Prayer,
        AbilityType.Protect,
        AbilityType.Throwing,
        AbilityType.PairSkill,
        AbilityType.Drug,
        AbilityType.Patience,
        AbilityType.RecallFailure,
        AbilityType.Non,
        AbilityType.NotProtect,
        AbilityType.Steal,
        AbilityType.Scan,
        AbilityType.KnightDefend,
        AbilityType.KarateAccumulate,
        AbilityType.TimeMagic,
        AbilityType.MagicSword,
        AbilityType.Animal,
        AbilityType.BlueMagic,
        AbilityType.Mineuchi,
        AbilityType.Iainuki,
        AbilityType.Dance,
        AbilityType.Trance,
        AbilityType.Madou,
        AbilityType.TranceEnd,
        AbilityType.MagicSeal,
        AbilityType.Skech,
        AbilityType.Operate,
        AbilityType.Slot,
        AbilityType.GilThrow,
        AbilityType.Dive,
        AbilityType.Mimic,
        AbilityType.PrayerTiro,
        AbilityType.Shock,
        AbilityType.Ghost,
        AbilityType.Interceptor,
        AbilityType.Torvik,
        AbilityType.Machine,
        AbilityType.Rampage,
        AbilityType.Hissatsu,
        AbilityType.ContinuousMagic,
        AbilityType.WholeSlash,
        AbilityType.DisorderlyShoot,
        AbilityType.Attract,
        AbilityType.Formulation,
        AbilityType.DanceQelt,
    ];
}
