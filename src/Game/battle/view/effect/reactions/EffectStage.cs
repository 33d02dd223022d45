using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Whom one copy of an effect is about.</summary>
public sealed partial class EffectStage
{
    public partial EntityMeshRenderer? attack { get; set; }
    public LiveList<EntityMeshRenderer> targets { get; init; } = new();

    /// <summary>The whole party, for those effects that move it.</summary>
    public LiveList<EntityMeshRenderer> players { get; init; } = new();
    public partial BattleBackgroundController? battleBackgroundController { get; set; }
    public ReactionActionInterface? reactionActionInterface { get; init; }

    /// <summary>Of several copies, one for each target.</summary>
    public bool isFirst { get; init; } = true;
    public bool isLastAttack { get; init; }
}
