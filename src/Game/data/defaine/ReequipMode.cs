namespace Vorn.Defaine.User;

/// <summary>What a change of job does with the equipment.</summary>
public enum ReequipMode
{
    UnsetGross,
    MostPowerful,
}
