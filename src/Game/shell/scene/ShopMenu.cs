using Engine;
using Vorn.Management;
using Vorn.UI;
using static Vorn.UI.UIResourceLoader;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>What lies over the field in a shop. It is made before the game begins, so that no shopkeeper makes the player wait.</summary>
public sealed partial class ShopMenu : MainGamePart
{
    protected override IEnumerator<Tick>? SetUp()
    {
        (string Group, string Name) counter = (GroupName.Shop, "shop_base"),
            equipment = (GroupName.Menu, "equipment_info");
        Request<Template>(counter.Group, counter.Name);
        Request<Template>(equipment.Group, equipment.Name);
        while (!IsReady(counter.Group, counter.Name) || !IsReady(equipment.Group, equipment.Name))
            yield return Tick.Next;
        if (Create<ShopScreen>(counter.Group, counter.Name, uiCanvas!.Node) is not { } shop)
            yield break;
        ShopUIManager.Instance.Screen = shop;
        shop.Equipment = Create<EquipmentScreen>(equipment.Group, equipment.Name, uiCanvas!.Node);
    }

    public override void StateUpdate(State state) => ShopUIManager.Instance.UpdateController();
}
