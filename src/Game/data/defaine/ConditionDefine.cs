namespace Vorn.Defaine.Condition;

/// <summary>Conditions that change how a unit looks.</summary>
public static class ConditionDefine
{
    public static readonly IReadOnlyList<ConditionType> ImageChangeConditions =
    [
        ConditionType.Child,
        ConditionType.Frog,
        ConditionType.Pig,
        ConditionType.Kappa,
        ConditionType.Trance,
        ConditionType.Mysteregg,
        ConditionType.Zombie,
        ConditionType.Aging,
        ConditionType.DisguiseSoldier,
        ConditionType.DisguiseMerchant,
        ConditionType.Naked,
    ];

    /// <summary>The tuned number with the monster asset that stands for an enemy under the condition.</summary>
    public static readonly IReadOnlyDictionary<ConditionType, string> MonsterAssetKeyFromCondition = new Dictionary<ConditionType, string>
    {
        [ConditionType.Child] = "ENEMY_MINI_ASSET",
        [ConditionType.Frog] = "ENEMY_TOAD_ASSET",
        [ConditionType.Pig] = "ENEMY_PIG_ASSET",
        [ConditionType.Kappa] = "ENEMY_KAPPA_ASSET",
        [ConditionType.Mysteregg] = "ENEMY_EGG_ASSET",
        [ConditionType.Naked] = "ENEMY_NAKED_ASSET",
    };
}
