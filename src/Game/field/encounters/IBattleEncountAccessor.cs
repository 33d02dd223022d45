using Engine;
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
    /// <summary>The enemies come in.</summary>
    void PlayEnemies();
}
