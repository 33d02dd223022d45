using Vorn.Data.User;
using Vorn.Defaine;

namespace Serial.Template.Management;

/// <summary>How menus show members of the party.</summary>
public partial class CharacterInfomationData
{
    public virtual bool CanOpenRestrictionMenuWindow(MenuCommandId commandId, int charaStatusId) => true;

    /// <summary>Among those who can wear a thing.</summary>
    public virtual bool IsDisplayJobInEquipableWindow(int jobId) => true;

    public virtual bool IsDisplayMp(OwnedCharacterData ownedCharacter) => true;

    public virtual bool IsChangeEquipmentOnlyAccessory(int characterStatusId) => false;
}

/// <summary>Names of members in messages.</summary>
public class NameReplaceData
{
    public virtual void UpdateAllMemberNameTag() { }

    public virtual void UpdateMemberNameTag(int characterId) { }
}

/// <summary>Shows each member while the credits roll.</summary>
public abstract partial class EndRollStatusData
{
    public abstract void Initialize(Engine.Node defaultParent);
    public abstract void UpdateController();

    /// <param name="isOut">It also leaves by itself.</param>
    public abstract void Play(int characterId, bool isOut);
    public abstract void Finish();
    public abstract void FoceEnd();
    public abstract bool IsPlaying();
    public abstract bool IsEndWaiting();
}
