namespace Vorn.Battle;

// Signs of conditions lie over the figure.
partial class BattleSpriteEntity
{
    public ConditionEffectEntityController? ConditionEffectEntityController => Node.Get<ConditionEffectEntityController>();

    /// <summary>Some acts need a clear view of those whom they hit.</summary>
    public void ShowConditionEffect(bool isShown)
    {
        if (ConditionEffectEntityController is { } signs)
            foreach (var sign in signs.ConditionEffectList)
                sign.Node.Active = isShown;
    }

    void InitSigns()
    {
        var effects = BattlePlugManager.Instance.EffectEntityController.EffectController;
        int size = this is BattlePlayerEntity member ? BattleUtility.GetCharacterSize(member.characterStatusId, member.jobId) : 0;
        ConditionEffectEntityController?.Init(size, effects?.BattleBackgroundController, effects?.FxQuadController);
    }
}
