namespace Vorn.Data.Master;

partial class Condition
{
    /// <summary>Whether a unit may carry it several times at once.</summary>
    public bool IsOverlaped() => OverlappedType == 1;
}
