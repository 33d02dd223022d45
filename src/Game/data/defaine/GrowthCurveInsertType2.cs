namespace Vorn.Defaine;

/// <summary>How the attributes grow with a level.</summary>
public enum GrowthCurveInsertType2
{
    Default = 1,
    OtherTables = 2,
    Calculation = 3,
}
