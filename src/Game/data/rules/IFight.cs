using Vorn.Data;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>What the rules of characters ask of a battle while one runs.</summary>
public interface IFight
{
    /// <summary>The battle puts itself here.</summary>
    static IFight? Current { get; internal set; }

    IReadOnlyCollection<CharacterParameterBase> Players { get; }
    IReadOnlyCollection<CharacterParameterBase> Enemies { get; }
    bool IsMatchBattleFlagTypes(BattleFlagType type);
}
