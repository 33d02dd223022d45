/*
 * Takes hit points from the party for a step on the map, once for the tile underfoot and once for
 * the conditions its members carry. Excute works out the loss, applies it and leaves in a field
 * what there is to show; ExcuteEffect reads that field, then sounds and flashes. So Excute has to
 * run first, and Clear drops what it left. DamageFloor also needs its gimmick areas set
 * beforehand, since they can switch a tile off.
 */
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>A step that hurts: it sounds, and the figure flashes.</summary>
public abstract class StepDamage(DamageType type, ShaderAnimation animationController) : IFootMonitor
{
    readonly CharaDamageAnimation damageAnimation = new(type);

    public abstract MonitorType GetMonitorType();
    /// <summary>
    /// True means that there is something to show. Both versions reset their field first, so an
    /// ExcuteEffect after a step without harm finds nothing old.
    /// </summary>
    public abstract bool Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY);
    public abstract bool ExcuteEffect(IFootMonitorFunction footAccessor, FieldEntity entity);

    public virtual void Clear() { }

    protected void Flash(IFootMonitorFunction footAccessor, FieldEntity entity, int sound)
    {
        if (sound > 0)
            footAccessor.PlayAudioSe(sound);
        // An entity of another kind hands over no materials, yet the animation is started all the
        // same.
        if (entity is FieldCharaEntity figure)
            animationController.SetMaterials(figure.GetVisualInstanceMaterials());
        animationController.StartAnimation(damageAnimation);
    }

    /// <summary>They themselves: copies of the whole party at every step would be a lot.</summary>
    protected static List<OwnedCharacterData> Members() =>
        UserDataManager.Instance.OwnedCharacterList.FindAll(static c =>
            c.IsEnableCorps && UserDataManager.Instance.IsExistCharacterInCorps(c.Id)
        );
}

/// <summary>Floors that hurt those who walk on them.</summary>
public sealed class DamageFloor(MapAssetData map, Misc.FloorDamageInfo? info, ShaderAnimation animationController)
    : StepDamage(info is null ? DamageType.Tile : (DamageType)info.effect_type, animationController)
{
    const int kFloors = 4;

    /// <summary>
    /// Slot f holds the first collision layer whose name stands for BottomLayer + f, or null where
    /// the map has none; TileAt relies on this order.
    /// </summary>
    readonly TileMapLayerData?[] floors =
    [
        .. Enumerable
            .Range(0, kFloors)
            .Select(f =>
                map.DamageFloorInfo?.CollisionMap.layers.FirstOrDefault(l =>
                    MapUtility.GetLayerByLayerName(l.name) == (Layer)((int)Layer.BottomLayer + f)
                )
            ),
    ];
    readonly LiveList<FieldDamageFloorGimmickAreaEntity> damageFloorAreaEntityList = new();
    TileDamage? currentDamageInfo;

    /// <summary>A floor below one of these hurts only while it is on.</summary>
    public void SetDamageFloorAreaEntityList(IEnumerable<FieldDamageFloorGimmickAreaEntity> areas)
    {
        damageFloorAreaEntityList.Clear();
        foreach (var area in areas)
            damageFloorAreaEntityList.Add(area);
    }

    public override MonitorType GetMonitorType() => MonitorType.Floor;

    /// <summary>
    /// The areas go too, so they must be set again afterwards: with an empty list no tile is
    /// switched off.
    /// </summary>
    public override void Clear()
    {
        currentDamageInfo = null;
        damageFloorAreaEntityList.Clear();
    }

    /// <summary>First all are hurt, then all fall ill.</summary>
    public override bool Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY)
    {
        currentDamageInfo = null;
        if (TileAt(entity, mapX, mapY) is not { } tile || ProviderManager.Instance.SpcialFlagProvider.IsEquipmentDamageFloor())
            return false;
        var condition = MasterManager.GetData<Condition>(tile.ConditionId);
        // Who is hurt is settled before the first loss. The members are the live ones, so testing
        // again between the two loops could give a different answer.
        var hurt = Members().FindAll(m => !IsImmune(m, condition?.ConditionType == (int)ConditionType.Poison));
        if (hurt.Count == 0)
            return false;
        foreach (var member in hurt)
            footAccessor.SubtractionHpToPartyCharacter(
                member.Id,
                ProviderManager.Instance.FootDamageEffect.GetTileDamageValue(member, tile.DamageValue, info)
            );
        if (condition != null)
            foreach (var member in hurt)
                footAccessor.AddConditionToPartyCharacter(member.Id, condition.Id);
        currentDamageInfo = tile;
        return true;
    }

    TileDamage? TileAt(FieldEntity entity, int mapX, int mapY)
    {
        int floor = MapUtility.GetLayerByZOrder((int)entity.Node.WorldPlace.Z) - Layer.BottomLayer;
        if (floor is < 0 or >= kFloors || floors[floor] is not { } layer)
            return null;
        // Map cells are shifted into the layer's own grid and flattened row by row. With MapRange
        // (10, 20), a width of 50 and cell (3, 2), x is 13, y is 22 and the index is 13 + 22 * 50
        // = 1113.
        int x = mapX + map.MapRange.x,
            y = mapY + map.MapRange.y,
            at = x + y * layer.width;
        // Too large an x must be caught by itself, or it would slip into the next row: at width
        // 50, x = 50 in row 0 gives index 50, the first cell of row 1. Too large a y shows in the
        // index.
        if (x < 0 || y < 0 || x >= layer.width || at >= layer.data.Length)
            return null;
        // One area that is off is enough to spare the cell, even if another that is on covers it
        // too. The areas take the unshifted cell.
        foreach (var area in damageFloorAreaEntityList)
            if (!area.Enable && area.IsTargetCell(mapX, mapY))
                return null;
        return MasterManager.GetData<TileDamage>(layer.data[at]);
    }

    /// <summary>
    /// The first two conditions protect from every damaging tile, the other two just from one that
    /// poisons, as &amp;&amp; binds closer than ||. One match in the list is enough.
    /// </summary>
    static bool IsImmune(OwnedCharacterData member, bool isPoison) =>
        member.Parameter.CurrentConditionList.Exists(c =>
            (ConditionType)c.ConditionType is ConditionType.Rivodido or ConditionType.Mineralization
            || isPoison && (ConditionType)c.ConditionType is ConditionType.UnableFight or ConditionType.Zombie
        );

    public override bool ExcuteEffect(IFootMonitorFunction footAccessor, FieldEntity entity)
    {
        if (currentDamageInfo is not { } tile)
            return true;
        Flash(footAccessor, entity, tile.FieldSeAssetId);
        return ProviderManager.Instance.FootDamageEffect.CheckCoexistenceOfTileDamage();
    }
}

/// <summary>Poison and the like hurt with every step.</summary>
public sealed class ConditionDamage(ShaderAnimation animationController) : StepDamage(DamageType.Poison, animationController)
{
    int currentSound;

    public override MonitorType GetMonitorType() => MonitorType.Condition;

    public override void Clear() => currentSound = 0;

    /// <summary>A condition without a sound hurts all the same, unseen.</summary>
    public override bool Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY)
    {
        currentSound = 0;
        foreach (var member in Members())
        {
            // Summed over all conditions, so that a member loses hit points in one go.
            int damage = 0;
            foreach (var condition in member.Parameter.CurrentConditionList)
            {
                damage += ProviderManager.Instance.FootDamageEffect.GetCoditionDamageValue(
                    member,
                    condition.ConditionType,
                    condition.DamageNumber
                );
                // The last sound found wins, across all members: 11, 0, 12 leaves 12. It counts
                // even where the damage comes to 0.
                if (condition.FieldSeAssetId > 0)
                    currentSound = condition.FieldSeAssetId;
            }
            if (damage > 0)
                footAccessor.SubtractionHpToPartyCharacter(member.Id, damage);
        }
        return currentSound > 0;
    }

    public override bool ExcuteEffect(IFootMonitorFunction footAccessor, FieldEntity entity)
    {
        if (currentSound == 0)
            return true;
        Flash(footAccessor, entity, currentSound);
        return ProviderManager.Instance.FootDamageEffect.CheckCoexistenceOfConditionDamage();
    }
}
