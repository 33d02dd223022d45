namespace Vorn.Defaine;

/// <summary>The steps of a party set-up.</summary>
public enum CharacterSelectCommnadId
{
    Non,
    Job,
    CharaName,
    AllDecision,
}
