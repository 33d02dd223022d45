using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Serial.Template.Management;

/// <summary>What can be done on the field, by place, story and abilities.</summary>
public partial class SpcialFlagData
{
    /// <summary>Whether metal weighs its wearers down here.</summary>
    public virtual bool IsExecutionMagneticForce() => false;

    public virtual bool IsMagneticForceAreaId() => false;

    public virtual bool IsUsableCommand(MenuCommandId id) => true;

    public virtual bool IsUsableMapCommand() => true;

    /// <summary>Contents that cannot be used on the map; null for no restriction.</summary>
    public virtual List<int>? CreateInvalidContentsIdList(int mapId) => null;

    public virtual bool CanOpenFieldMenu() => true;

    public virtual bool CanDash() => true;

    public virtual bool CanVisibleHiddenPassage() => false;

    public virtual bool CanVisiblePitfall() => false;

    /// <summary>The equipment keeps harm of the ground away.</summary>
    public virtual bool IsEquipmentDamageFloor() => false;

    public virtual bool IsEncount() => true;

    public virtual int GetEncountValue(int defaultValue) => defaultValue;

    /// <summary>Those who come in place of these monsters.</summary>
    public virtual MonsterParty? SpecialEncountExchangePartyId(MonsterParty? monsterParty) => monsterParty;

    public virtual void SetSpecialEncountFlag(int[]? monsterIdList) { }
}

/// <summary>Without rules of a title: one can ask about words as soon as one knows any.</summary>
sealed class KeyWordsAlone : SpcialFlagData
{
    public override bool IsUsableCommand(MenuCommandId id) =>
        id != MenuCommandId.Words || UserDataManager.Instance.OwnedKeyWaordList.Count > 0;
}
