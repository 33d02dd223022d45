using Vorn.Data;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>How somebody does in the present battle.</summary>
public sealed partial class BattleUnitDataInfo
{
    public CharacterParameterBase? Parameter { get; set; }
    public partial BattleSpriteEntity? BattleSpriteEntity { get; set; }
    public ActSelectBaseController? ActSelectController { get; set; }
    public List<BattleConditionFunction> BattleConditionFunction { get; } = [];
    public BattleTempParameter BattleTempParameter { get; } = new();

    /// <summary>Whom its running act is meant for.</summary>
    public BattleUnitData[]? TargetedUnitDatas { get; set; }

    /// <summary>Who last meant it with an act, and with what.</summary>
    public BattleUnitData? LastTargetedUnitData { get; set; }
    public Ability? LastAbility { get; set; }

    /// <summary>What it did last.</summary>
    public Ability? LastUseAbility { get; set; }

    /// <summary>How many the act hit that others may now answer.</summary>
    public int LastTargetedSum { get; set; }
}
