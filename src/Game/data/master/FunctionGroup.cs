namespace Vorn.Data.Master;

/// <summary>One effect of a group, with what it needs to know.</summary>
public readonly record struct FunctionUse(int FunctionId, int Value1, int Value2, int Value3)
{
    /// <summary>Null for an empty slot.</summary>
    public Function? Function => MasterManager.GetData<Function>(FunctionId);
}

partial class FunctionGroup
{
    public FunctionUse First => new(Function1Id, Function1Value1, Function1Value2, Function1Value3);
    public FunctionUse Second => new(Function2Id, Function2Value1, Function2Value2, Function2Value3);
    public FunctionUse Third => new(Function3Id, Function3Value1, Function3Value2, Function3Value3);
}
