namespace Vorn.Management;

/// <summary>Whether time passes in battles, or everybody is commanded before anything happens.</summary>
public enum BattleType
{
    ATB,
    Command,
}

/// <summary>Whether time stands still while the player chooses.</summary>
public enum ATBBattleType
{
    Wait,
    Active,
}
