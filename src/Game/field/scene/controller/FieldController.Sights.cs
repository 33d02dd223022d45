using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// What is to be seen on some maps only at times, or only by some people.
partial class FieldController
{
    /// <summary>Figures that fly past the player now and then.</summary>
    void SetupCrossoverScreenAirshipEntityList(int currentMapId)
    {
        foreach (var row in MiscAssetDescAccessor.Desc?.crossover_screen_airship_list ?? [])
        {
            int id = MasterManager.GetData<ResidentMapobject>(row.resident_mapobject_id)?.EntityId ?? 0;
            if (residentMapobject.Find(e => e.Property?.EntityId == id) is not FieldNonPlayer { Property: PropertyNpc property } flyer)
                continue;
            if (row.map_id != currentMapId || !MapUtility.EnableRangeFlag(row.start_flag, row.end_flag))
            {
                nonPlayerControllerManager.RemoveController(flyer);
                flyer.Hide(0);
            }
            else if (!nonPlayerControllerManager.IsExistController(flyer))
            {
                property.MoveType = FieldEntityConstants.MoveType.CrossoverScreen;
                nonPlayerControllerManager.AddController(flyer, IsCanMoveToDestPosition);
            }
        }
    }

    /// <summary>Pits lie open for a party in which somebody sees them.</summary>
    public void UpdateAbilityVisiblePitfall()
    {
        if (Array.Find(MiscAssetDescAccessor.Desc?.pit_entity_list ?? [], r => r.map_id == Data.CurrentMapId) is not { } pits)
            return;
        float shown = Serial.ProviderManager.Instance.SpcialFlagProvider.CanVisiblePitfall() ? 1 : 0;
        foreach (int id in pits.tile_anim_region_entity_id_list)
            if (GetFieldEntity(id) is FieldTileAnimRegionEntity pit)
                pit.CueAnimation("", shown);
            else
                Log.Error($"not found entity id : {id}\nplease check define entity ids!");
        mainViewMapRenderer?.ReflectUvDatas();
    }
}
