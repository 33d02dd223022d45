/*
 * Declares hooks through which a unique key can take part in a battle calculation, and a provider
 * whose versions change nothing: they are empty, or return null or false.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

partial interface IUniqueUpdateParameterProvider
{
    void SetAbility(Ability? ability);

    /// <summary>Takes the place of what the calculation says.</summary>
    ICalcResult? GetCalcResult();
    void UpdateParameter(
        CharacterParameterBase attack,
        CharacterParameterBase target,
        string uniqueKey,
        BattleActData.TargetType targetType
    );
    bool IsRecoveryConditionFunction(string? uniqueKey);
}

partial class UniqueUpdateParameterProvider
{
    public void SetAbility(Ability? ability) { }

    /// <summary>
    /// This provider never offers a result of its own, whatever ability was set before.
    /// </summary>
    public ICalcResult? GetCalcResult() => null;

    public void UpdateParameter(
        CharacterParameterBase attack,
        CharacterParameterBase target,
        string uniqueKey,
        BattleActData.TargetType targetType
    ) { }

    /// <summary>
    /// No key counts as a recovery condition here, null included.
    /// </summary>
    public bool IsRecoveryConditionFunction(string? uniqueKey) => false;
}
