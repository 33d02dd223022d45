using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>A monster in battle.</summary>
public sealed partial class BattleEnemyData : BattleUnitData
{
    public Monster? MonsterMaster { get; set; }

    /// <summary>By this number scripts know it, 1 to 9.</summary>
    public int UniqueId { get; set; }
    public bool IsPlayedAI { get; set; } = true;

    /// <summary>The text that came with its acts last.</summary>
    public string Told { get; set; } = "";

    /// <summary>The ability that was told of.</summary>
    public int ToldWith { get; set; }

    /// <summary>The party has been told that it can't stand what hit it.</summary>
    public bool IsWeaknessTold { get; set; }

    /// <summary>What it has taken from the party.</summary>
    public int stealGil { get; set; }

    /// <summary>What the party has taken from it already.</summary>
    public int lostGil { get; private set; }

    /// <summary>Whoever hides from blows, or thinks otherwise than before, may look otherwise, too.</summary>
    public void UpdateLook()
    {
        if (BattleUnitDataInfo is { BattleSpriteEntity: BattleEnemyEntity figure, Parameter: EnemyCharacterParameter mind })
            figure.Turn(BlinkCopiedCount > 0 || mind.CurrentMode > 0, mind.CurrentConditionList);
    }

    public override Monster? GetMonster() => MonsterMaster;

    public string? GetMesIdName() =>
        HasCondition(ConditionType.Mysteregg)
            ? MessageManager.Instance?.GetMessageConclusionIdByKey(UI.UiMessageConstants.CONDITION_MYSTEREGG)
            : MonsterMaster?.MesIdName;
}
