using Vorn.Data;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>What the rules of characters ask of a battle while one runs.</summary>
public interface IFight
{
    private static readonly Kept<IFight?> kept = new(static () => null, endsWithGame: true);

    /// <summary>The battle puts itself here.</summary>
    static IFight? Current
    {
        get => kept.Value;
        internal set => kept.Value = value;
    }

    IReadOnlyCollection<CharacterParameterBase> Players { get; }
    IReadOnlyCollection<CharacterParameterBase> Enemies { get; }
    bool IsMatchBattleFlagTypes(BattleFlagType type);
}
