namespace Vorn.Battle.Function;

partial class FunctionGroupInfo
{
    // This title has changed all values before anything is shown.
    public void StartFunction() { }

    public void UpdateParameter() { }
}
