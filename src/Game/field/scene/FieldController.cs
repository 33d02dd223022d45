namespace Vorn.Map;

/// <summary>Owns everything of the field: the drawn map, the player, the party's figures, those who stand on the map, and what watches their steps.</summary>
public sealed partial class FieldController
{
    /// <summary>Numbers of entities for those that belong to no map: people of the party, the player and the companion.</summary>
    public enum PuppetClones
    {
        kResidentPuppetClone1 = -1, kResidentPuppetClone2 = -2, kResidentPuppetClone3 = -3, kResidentPuppetClone4 = -4, kResidentPuppetClone5 = -5, kEndOfResidentPuppetClone = -1000,
        kPartyPuppetClone1 = -1001, kPartyPuppetClone2 = -1002, kPartyPuppetClone3 = -1003, kPartyPuppetClone4 = -1004, kPartyPuppetClone5 = -1005,
        kPlayerPuppetClone = -1010, kCompanionClonePuppet = -1020,
    }
    public const int kNotResidentPartyEntityId = -1;

    // What the field's scene does for it.
    /// <summary>Others are there than before: those whose turn it is have to be chosen anew.</summary>
    public Action? DelegateSwitchTargetUpdateEntity { get; set; }
    /// <summary>All that a step has set off is over; told whether the player was stopped by it. False when something else happens now.</summary>
    public Func<bool, bool>? delegateFootEventFinished { get; set; }
    public Action? ShowMenuAction { get; set; }
    public Action? ShowHelpAction { get; set; }
    /// <summary>Waits until the companion stands, then does what it is given.</summary>
    public Action<Action?>? StartWaitMoveCompanionAction { get; set; }
}
