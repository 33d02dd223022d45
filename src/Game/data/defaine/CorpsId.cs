namespace Vorn.Defaine.User;

/// <summary>The rows of a party.</summary>
public enum CorpsId
{
    Front = 1,
    Back = 2,
}
