using Vorn.Data.Master;

namespace Vorn.Battle.Function;

partial class FunctionProvider
{
    /// <summary>Makes of the act what it becomes in this moment, and whatever stages it.</summary>
    public ActFunctionBase CreateActFunction(BattleActData act) => new ActPreparation(act).Run();

    /// <summary>What was let go is remembered as the letting go.</summary>
    public void AfterActionFunction(BattleActData act)
    {
        if (act.isRelease && MasterManager.GetData<Ability>(Rows.Ability.let_out) is { } ability)
            act.SetChangeAbility(ability, false);
    }
}
