namespace Vorn.Defaine;

/// <summary>How HP and MP grow with a level.</summary>
public enum GrowthCurveInsertType1
{
    Default = 1,
    RandomRange = 2,
    Calculation = 3,
}
