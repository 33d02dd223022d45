/*
 * Keeps in the map's save data which member walks in front, and sets the screen effect of magnetic
 * areas. Action chooses a leader when a map changes and none is saved; InputDeviceListener moves
 * the choice on by key or touch, has the figure changed and then announces the new leader's name.
 */
using System.Input;
using System.Numerics;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;

namespace Serial.Qelt.Map;

/// <summary>Who walks in front is chosen once and stays; and the air trembles where metal is heavy.</summary>
public sealed class Action : Template.Map.Action, IQeltProvider
{
    public override void OnChangeMap()
    {
        var saved = SaveMapManager.Instance.SaveData;
        // -1 means that nobody is chosen. An empty party gives -1 again, so the next change of map
        // tries once more.
        if (saved.PlayableCharacterCorpsId == -1)
            saved.PlayableCharacterCorpsId = UserDataManager.Instance.GetMemberIndexList().FirstOrDefault(-1);
    }

    public override void OnMapSetUpFinished() => ShowMagneticForce();

    public override void OnReturnBattle() => ShowMagneticForce();

    public override void OnReturnMenu() => ShowMagneticForce();

    void ShowMagneticForce()
    {
        var rules = ProviderManager.Instance.SpcialFlagProvider;
        // Inside such an area the parameter is written even when the force does not act, so that
        // false turns the raster off; elsewhere it is left alone.
        if (rules.IsMagneticForceAreaId())
            mapHandle?.SetScreenEffectParameter("use_raster", rules.IsExecutionMagneticForce());
    }
}

/// <summary>Keys, or a finger on the player, let another member walk in front.</summary>
public sealed class InputDeviceListener : Template.Map.InputDeviceListener, IQeltProvider
{
    public override void OnKeyDown(FieldInputKey key)
    {
        if (mapHandle?.EqualViewType(ViewType.Bird) == true) // there the same keys steer
            return;
        if (key == FieldInputKey.ShiftDown)
            SaveMapManager.Instance.ShiftDownCharacterCorpId();
        else if (key == FieldInputKey.ShiftUp)
            SaveMapManager.Instance.ShiftUpCharacterCorpId();
        else
            return;
        mapHandle?.ChangeAssetPartyCharacter(true);
        // This reads the saved leader, so it has to come after the shift.
        Tell();
    }

    static void Tell()
    {
        var party = UserDataManager.Instance;
        int leader = party.GetLeaderIndex(SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        if (party.GetMemberIndexList().Count < 2 || party.GetMemberData(leader) is not { } member)
            return;
        MessageManager.Instance?.SetValue("LEADER", member.Name);
        MapUIManager.Instance.Hud?.Tell("FIELD_LEADER");
    }

    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        // A touch on the player goes through the key handler, so the bird view blocks it as well.
        if (mapHandle?.IsTouchPlayerEntity(screenPos) == true)
            OnKeyDown(FieldInputKey.ShiftUp);
    }
}
