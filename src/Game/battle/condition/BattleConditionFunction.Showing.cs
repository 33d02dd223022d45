using Engine;
using Vorn.Battle.Effect;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

// What is seen and told of a condition.
partial class BattleConditionFunction
{
    const float DescriptionVisibleLimitTime = 3;

    float descriptionVisibleTime;
    bool isVisibleDescription;

    /// <summary>What is laid over the bearer.</summary>
    protected virtual int EffectId => ConditionEffectAssetLoader.OwnEffect;

    /// <summary>Monsters show what is the matter with them only where a condition says so.</summary>
    protected virtual void InitConditionEffect()
    {
        if (BattleUnitData is BattlePlayerData)
            LoadConditionEffect();
    }

    /// <summary>The sign goes with the last condition of its kind, and from those who have fallen.</summary>
    protected void DestroyEffect()
    {
        if (!BattleUnitData.HasCondition(ConditionType) || IsDown)
            DestroyEffectPublishing();
    }

    public void EntityUpdateBase()
    {
        ShowLoadedSign();
        EntityUpdate();
    }

    /// <summary>The colours of one blessing or curse went with it; those of the others come back.</summary>
    public void CheckStartOverrideColorShader()
    {
        if (
            IsBlessing(Condition)
            && Parameter.CurrentConditionList.Exists(IsBlessing)
            && Figure?.characterSR.material is { } material
            && ReactionProvider.IsStopOverrideShader(material)
        )
            ReactionProvider.StartOverrideColorShader(material);
    }

    static bool IsBlessing(Condition condition) =>
        (ConditionSystemType)condition.SystemType is ConditionSystemType.Buff or ConditionSystemType.Debuff;

    /// <summary>Tells once what the condition means, after the act that brought it.</summary>
    public void VisibleDescription()
    {
        isVisibleDescription =
            Condition.MesIdDescription is not ("" or MasterManager.NoneData) && descriptionVisibleTime < DescriptionVisibleLimitTime;
        if (isVisibleDescription)
            BattleMessage.Show(Condition.MesIdDescription);
    }

    /// <summary>What everybody brings into the battle needs no telling.</summary>
    public void SetEndVisibleDescription() => descriptionVisibleTime = DescriptionVisibleLimitTime;

    public bool IsEndDescriptionVisible()
    {
        if (!isVisibleDescription)
            return true;
        descriptionVisibleTime += Clock.Game.Delta;
        if (descriptionVisibleTime <= DescriptionVisibleLimitTime)
            return false;
        isVisibleDescription = false;
        BattleMessage.Hide();
        return true;
    }
}
