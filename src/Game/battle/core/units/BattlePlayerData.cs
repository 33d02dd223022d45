using Vorn.Data.User;

namespace Vorn.Battle;

/// <summary>A member of the party in battle.</summary>
public sealed partial class BattlePlayerData : BattleUnitData
{
    /// <summary>The battle's own copy of the member; what came of it is written back at the end.</summary>
    public OwnedCharacterData? ownedCharacterData { get; set; }
    public int corpsIndex { get; set; } = -1;
    public Corps? corps { get; set; }

    public override OwnedCharacterData? GetOwnedCharacterData() => ownedCharacterData;
}
