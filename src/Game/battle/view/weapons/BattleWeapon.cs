/*
 * Holds one weapon's row and pictures and shows them step by step in a single sprite view. Init
 * chooses the weapon and starts loading, UpdateEntity carries the loading on, and the motion
 * methods then set picture and placement. Until loading is complete GetSprite gives null, so a
 * motion shows no picture.
 */
using Engine;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>The weapon in one hand.</summary>
public sealed partial class BattleWeapon : Entity.Entities
{
    const int bareHand = 2;

    EquipmentPictures? loadWeaponAsset;
    int currentWeaponId;

    /// <summary>Shown in place of the posture's picture.</summary>
    string spriteName = "";

    public Weapon? Weapon { get; private set; }
    public partial SpriteView SpriteRenderer { get; set; }

    public void Init(int weaponId)
    {
        // Emptied even if the weapon stays the same; only the loading below is spared then.
        SpriteRenderer.Sprite = null;
        if (weaponId == currentWeaponId)
            return;
        currentWeaponId = weaponId;
        // An id without a row falls back to the first bare-hand weapon, and to null if there is
        // none.
        Weapon = MasterManager.GetData<Weapon>(weaponId) ?? MasterManager.GetList<Weapon>().FirstOrDefault(w => w.TypeId == bareHand);
        loadWeaponAsset = new();
        loadWeaponAsset.LoadAsset(Weapon?.BattleEquipmentAssetId ?? 0);
        spriteName = "";
    }

    protected override void OnUpdate() => UpdateEntity();

    public override void UpdateEntity()
    {
        if (loadWeaponAsset is { } pictures && !pictures.IsCompleted())
            pictures.UpdateLoad();
    }

    public void StartUseWeapon() => SpriteRenderer.Node.Active = true;

    public void EndUseWeapon() => SpriteRenderer.Node.Active = false;

    public void AttackMotion1() => AttackMotion(1);

    public void AttackMotion2() => AttackMotion(2);

    /// <summary>Shows a step of the swing.</summary>
    public void AttackMotion(int shakeTypeId)
    {
        // A set name replaces only the picture; the placement still follows the step. Step 1 takes
        // picture 0.
        SpriteRenderer.Sprite = spriteName != "" ? GetSprite(spriteName) : loadWeaponAsset?.GetSprite(shakeTypeId - 1);
        (loadWeaponAsset?.GetPositioningByType(shakeTypeId) ?? default).Apply(Node, SpriteRenderer.Node, 0);
    }

    /// <summary>
    /// Counts from 0, unlike the steps of AttackMotion, and leaves the placement as it was.
    /// </summary>
    public void ChangeWeaponSprite(int spriteNumber) => SpriteRenderer.Sprite = loadWeaponAsset?.GetSprite(spriteNumber);

    public void ChangeWeaponSprite(string spriteName) => SpriteRenderer.Sprite = GetSprite(spriteName);

    public void SetSpriteName(string name) => spriteName = name;

    public Sprite? GetSprite(string spriteName) => loadWeaponAsset?.GetSprite(spriteName);

    /// <summary>How it is swung.</summary>
    public int GetMotionType() => loadWeaponAsset?.BattleEquipmentAsset?.MotionType ?? 1;

    public int GetEquipmentAssetTypeId() => loadWeaponAsset?.BattleEquipmentAsset?.TypeId ?? 0;
}
