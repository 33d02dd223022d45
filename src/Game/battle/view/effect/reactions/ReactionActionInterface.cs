namespace Vorn.Battle.Effect;

/// <summary>How effects reach into the battle.</summary>
public partial interface ReactionActionInterface
{
    /// <summary>The conditions of the figure show anew.</summary>
    void ConditionAction(EntityMeshRenderer entityMeshRenderer);

    /// <summary>Shows or hides signs of conditions, and stops what wears the unit down meanwhile.</summary>
    void SetConditionEffectView(EntityMeshRenderer entityMeshRenderer, bool isActive, bool isTimeStop);

    /// <summary>Who acts takes another pose.</summary>
    void ChangeAnimation(string spriteKey, bool isReverse, bool isUpdateSpriteImmidiately);
    void EnemyChangeSprite(bool toggle);
    void ChangeBackGround(BattleBackgroundController? battleBackgroundController, int bgId, int loadCategory);

    /// <summary>The act goes on against somebody who is already beaten.</summary>
    void ChangeTargetUnit();

    /// <summary>The party stands still.</summary>
    void SetIsStop(bool isStop);

    /// <summary>The damage of the act is reckoned and shown now.</summary>
    void ExecuteCalc();
    IReadOnlyList<int> GetDiceValue();
    void SwitchBackGroundSprite(BattleBackgroundController? battleBackgroundController, int spriteIndex);

    /// <summary>The member floats by himself.</summary>
    bool IsActiveMovePosition(EntityMeshRenderer entity);
    void SetIsStopMovePosition(EntityMeshRenderer entity, bool isStop);

    /// <summary>Images of the figure take over how it stands.</summary>
    void UpdateTransformBlinkEntity(EntityMeshRenderer entityMeshRenderer);
}
