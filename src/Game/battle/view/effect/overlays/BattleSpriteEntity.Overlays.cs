namespace Vorn.Battle;

// Signs of conditions lie over the figure.
partial class BattleSpriteEntity
{
    public ConditionEffectEntityController? ConditionEffectEntityController => Node.Get<ConditionEffectEntityController>();

    void InitSigns()
    {
        var effects = BattlePlugManager.Instance.EffectEntityController?.EffectController;
        int size = this is BattlePlayerEntity member ? BattleUtility.GetCharacterSize(member.characterStatusId, member.jobId) : 0;
        ConditionEffectEntityController?.Init(size, effects?.BattleBackgroundController, effects?.FxQuadController);
    }
}
