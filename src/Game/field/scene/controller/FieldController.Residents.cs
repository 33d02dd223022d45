/*
 * Builds what outlives a single map: the renderers, the player, a figure for each character, the
 * companion, the party's puppets and the resident objects. CreateObjectInstance fills the shared
 * fields and lists first, and dresses the figures and sets up the transportation last, because
 * those steps work on what was made before. It adds to lists without emptying them, so a second
 * call would double their entries.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Renderer;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What is the same on all maps: what draws them, the party, and whoever scenes bring along.
partial class FieldController
{
    /// <summary>Once, for all maps: what draws them, and who is on all of them.</summary>
    public void CreateObjectInstance(Node renderers)
    {
        var size = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField) is var field
            ? new Vector2(field.Y * Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit), field.Y)
            : default;
        mainViewMapRenderer = AddRenderer<MainViewMapRenderer>(renderers, size);
        waterViewMapRenderer = AddRenderer<WaterViewMapRenderer>(renderers, default);

        player = mapManager.CreateFieldPlayer();
        // A character can have several rows, one for each look, but needs only one figure; the
        // rows find it again by CharacterId.
        foreach (int id in MasterManager.GetList<FieldCharacterAsset>().Select(r => r.CharacterId).Distinct())
            residentCharaEntityList[id] = Figure("ResidentCharaEntity");
        companionEntity = mapManager.CreateCompanion();
        companionEntity.OnHitColliderCallback = OnCompanionHitCollider;
        companionPuppetEntity = Figure("ResidentCompanionEntity");
        companionPuppetEntity.Hide(0);
        for (int i = 0; i < SystemConfig.Instance.MemberMaxCount; i++)
            residentPartyEntityList.Add(Figure("ResidentPartyEntity"));
        scrollDummy = mapManager.CreateScrollDummtEntity();
        touchAssetHolder.CreateTapObjectInstance(mapManager.RootObject!);
        filterManager.CreateFilterEntity(mapManager.RootObject!);
        // The renderer is looked up when the colour changes, not now, so the listener follows
        // whichever one the field then holds.
        filterManager.SetOnChangeFilterColorListener(color => mainViewMapRenderer?.SetFilterColor(color));
        conditionAssetControl.SetConditionData(residentCharaEntityList);
        foreach (var thing in mapManager.CreateResidentEntity())
        {
            thing.Hide(0);
            residentMapobject.Add(thing);
        }
        // Comes after the loops above, since it puts sprites on the figures in
        // residentCharaEntityList and residentPartyEntityList.
        SetPartyCharacterAsset();
        SetupTransportation();

        FieldNonPlayer Figure(string name)
        {
            var figure = mapManager.CreateNonPlayer();
            figure.Node.Name = name;
            figure.SetResidentCharaZOffset();
            return figure;
        }
    }

    /// <summary>
    /// Each renderer gets a node of its own, named after its type, and its instance is created only
    /// once it hangs there.
    /// </summary>
    static T AddRenderer<T>(Node parent, Vector2 viewSize)
        where T : BaseMapRenderer, new()
    {
        var renderer = new Node(typeof(T).Name, parent).Add<T>();
        renderer.CreateInstance(viewSize);
        return renderer;
    }
}
