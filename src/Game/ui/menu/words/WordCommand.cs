namespace Vorn.UI;

/// <summary>What the player can do with a name in a conversation.</summary>
public enum WordCommand
{
    Ask,
    Remember,
    Important,
    Cancel,
    None,
}
