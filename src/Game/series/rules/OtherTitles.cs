using Vorn.Data.User;

namespace Serial.Template.Management;

/// <summary>Spells that one learns from wearing something, and how fast.</summary>
public class EquipmentMagicData
{
    public virtual int GetAcquisitionMagnification(int id) => 0;

    public virtual int GetAbilityIdByEquipContentId(int id) => 0;
}

public class KillingSwordData
{
    public virtual bool IsValidKillingSword(int contentId) => false;
}

public class BlockMagicSwordData
{
    public virtual bool IsValidBlockMagicSword(int contentId) => false;
}

/// <summary>What can be changed from a member's status.</summary>
public class StatusDetailsData
{
    public virtual bool IsCommandChange(OwnedCharacterData characterData) => false;

    public virtual bool CanEquipMagicStone(OwnedCharacterData characterData) => true;
}
