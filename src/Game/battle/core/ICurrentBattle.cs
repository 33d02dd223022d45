using Vorn.Data;
using Vorn.Defaine.Master;
namespace Vorn.Battle;

/// <summary>What the rules ask of a running battle.</summary>
public interface ICurrentBattle
{
    IReadOnlyCollection<CharacterParameterBase> Players { get; }
    IReadOnlyCollection<CharacterParameterBase> Enemies { get; }
    bool IsMatchBattleFlagTypes(BattleFlagType type);
}
