using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Management;
namespace Vorn.Battle;

// What is seen and told of a condition.
partial class BattleConditionFunction
{
    const float DescriptionVisibleLimitTime = 3;

    float descriptionVisibleTime;
    bool isVisibleDescription;

    /// <summary>What is laid over the bearer; -1 for what the row says.</summary>
    protected virtual int EffectId => -1;
    /// <summary>Monsters show what is the matter with them only where a condition says so.</summary>
    protected virtual void InitConditionEffect() { if (BattleUnitData is BattlePlayerData) LoadConditionEffect(); }
    /// <summary>The sign goes with the last condition of its kind, and from those who have fallen.</summary>
    protected void DestroyEffect() { if (!BattleUnitData.HasCondition(ConditionType) || IsDown) DestroyEffectPublishing(); }

    public void EntityUpdateBase()
    {
        ShowLoadedSign();
        EntityUpdate();
    }

    /// <summary>Tells once what the condition means, after the act that brought it.</summary>
    public void VisibleDescription()
    {
        isVisibleDescription = Condition.MesIdDescription is not ("" or MasterManager.NoneData) && descriptionVisibleTime < DescriptionVisibleLimitTime;
        if (isVisibleDescription) BattleMessage.Show(Condition.MesIdDescription);
    }
    /// <summary>What everybody brings into the battle needs no telling.</summary>
    public void SetEndVisibleDescription() => descriptionVisibleTime = DescriptionVisibleLimitTime;
    public bool IsEndDescriptionVisible()
    {
        if (!isVisibleDescription) return true;
        descriptionVisibleTime += Clock.Game.Delta;
        if (descriptionVisibleTime <= DescriptionVisibleLimitTime) return false;
        isVisibleDescription = false;
        BattleMessage.Hide();
        return true;
    }
}
