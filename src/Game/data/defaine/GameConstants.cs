/*
 * Holds the keys of rows, not their values: MAX_GIL is the text "MAX_GIL", and the number has to
 * be looked up with it. Most keys are complete. The last group holds beginnings that already end
 * in an underscore, so a number is simply appended: INIT_PARTY and 1 give "INIT_PARTY_1".
 */
namespace Vorn.Defaine;

/// <summary>Names of rows that code reads: the tuned numbers, and below them the settings of a new game.</summary>
public static class GameConstants
{
    /// <summary>
    /// With nameof the identifier itself is the key, and its spelling counts letter for letter:
    /// MAX_STRNGTH looks for "MAX_STRNGTH". Renaming a constant therefore changes which row is
    /// read, though everything still compiles. The drop rates are eight complete keys and need no
    /// number appended.
    /// </summary>
    public const string MAX_STEPS = nameof(MAX_STEPS),
        MAX_GIL = nameof(MAX_GIL),
        MAX_ITEM = nameof(MAX_ITEM),
        MAX_LV = nameof(MAX_LV),
        MAX_EXP = nameof(MAX_EXP),
        MAX_HP = nameof(MAX_HP),
        MAX_MP = nameof(MAX_MP),
        MAX_STRNGTH = nameof(MAX_STRNGTH),
        MAX_VITALITY = nameof(MAX_VITALITY),
        MAX_AGILITY = nameof(MAX_AGILITY),
        MAX_INTELIGENCE = nameof(MAX_INTELIGENCE),
        MAX_SPRIT = nameof(MAX_SPRIT),
        MAX_MAGIC = nameof(MAX_MAGIC),
        MAX_LUCK = nameof(MAX_LUCK),
        MAX_ATTACK = nameof(MAX_ATTACK),
        MAX_ABILITY_ATTACK = nameof(MAX_ABILITY_ATTACK),
        MAX_DEFENSE = nameof(MAX_DEFENSE),
        MAX_ABILITY_DEFENSE = nameof(MAX_ABILITY_DEFENSE),
        MAX_ACCURACY_RATE = nameof(MAX_ACCURACY_RATE),
        MAX_EVASION_RATE = nameof(MAX_EVASION_RATE),
        MAX_ABILITY_EVASION_RATE = nameof(MAX_ABILITY_EVASION_RATE),
        MAX_ABILITY_DISTURBED_RATE = nameof(MAX_ABILITY_DISTURBED_RATE),
        MAX_CRITICAL_RATE = nameof(MAX_CRITICAL_RATE),
        MAX_MAGICAL_LEVEL = nameof(MAX_MAGICAL_LEVEL),
        MAX_WEAPON_LEVEL = nameof(MAX_WEAPON_LEVEL),
        MONSTER_DROP_RATE_1 = nameof(MONSTER_DROP_RATE_1),
        MONSTER_DROP_RATE_2 = nameof(MONSTER_DROP_RATE_2),
        MONSTER_DROP_RATE_3 = nameof(MONSTER_DROP_RATE_3),
        MONSTER_DROP_RATE_4 = nameof(MONSTER_DROP_RATE_4),
        MONSTER_DROP_RATE_5 = nameof(MONSTER_DROP_RATE_5),
        MONSTER_DROP_RATE_6 = nameof(MONSTER_DROP_RATE_6),
        MONSTER_DROP_RATE_7 = nameof(MONSTER_DROP_RATE_7),
        MONSTER_DROP_RATE_8 = nameof(MONSTER_DROP_RATE_8),
        MONOSHIRI_BATTLE_COUNT = nameof(MONOSHIRI_BATTLE_COUNT),
        MONOSHIRI_DEFEATED_ENEMY = nameof(MONOSHIRI_DEFEATED_ENEMY),
        MONOSHIRI_SAVE_COUNT = nameof(MONOSHIRI_SAVE_COUNT),
        MONOSHIRI_AVERAGE_EXP = nameof(MONOSHIRI_AVERAGE_EXP),
        HIGH_GETAWAY_PROBABILISTIC = nameof(HIGH_GETAWAY_PROBABILISTIC),
        GETAWAY_PROBABILITY_IS_LOW = nameof(GETAWAY_PROBABILITY_IS_LOW),
        SE_LEARNING_MAGIC = nameof(SE_LEARNING_MAGIC),
        BATTLE_DIA_ATTRIBUTE_ID = nameof(BATTLE_DIA_ATTRIBUTE_ID),
        WORD_LEARN_MEMORY = nameof(WORD_LEARN_MEMORY),
        CHARACTER_PIG_ASSET_POSTURE = nameof(CHARACTER_PIG_ASSET_POSTURE),
        CHARACTER_MINI_ASSET_POSTURE = nameof(CHARACTER_MINI_ASSET_POSTURE),
        CHARACTER_TOAD_ASSET_POSTURE = nameof(CHARACTER_TOAD_ASSET_POSTURE);

    /// <summary>
    /// Complete keys as well, in which both INIT_ and INT_ occur; the beginning has to be copied
    /// from the constant and not guessed from its neighbours.
    /// </summary>
    public const string INIT_GIL = nameof(INIT_GIL),
        INT_START_MAP_ID = nameof(INT_START_MAP_ID),
        INT_MAP_POINTIN = nameof(INT_MAP_POINTIN),
        INIT_BATTLE_SPEED = nameof(INIT_BATTLE_SPEED);

    /// <summary>Followed by a number from 1.</summary>
    public const string INIT_PARTY = "INIT_PARTY_",
        INIT_CORPS = "INIT_CORPS_",
        INIT_ITEM = "INIT_ITEM_",
        INT_JOB = "INT_JOB_",
        INT_ABILITY_ = "INT_ABILITY_";
}
