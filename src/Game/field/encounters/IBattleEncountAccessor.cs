using Engine;
using Vorn.Battle;

namespace Vorn.InGame.Effects;

/// <summary>A battle as the way into it sees it.</summary>
public interface IBattleEncountAccessor
{
    /// <summary>Null until the ground is there.</summary>
    Node? GetBackGroundObject();

    /// <summary>Everybody takes his place.</summary>
    void StartInBattleAnim();
    bool IsEndInBattle();
    void StartBattle();

    /// <summary>The enemies, or the party, move.</summary>
    void PlayEntity(UnitType unitType, bool isPlay);
}
