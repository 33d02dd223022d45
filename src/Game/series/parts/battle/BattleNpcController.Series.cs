/*
 * Stands map objects in the battle as nodes under parent, keyed by id in npcEntityDic. A node is
 * copied from the template, or built bare when the template is missing, and then gets the map
 * object's picture.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Battle;

partial class BattleNpcController
{
    const string group = "chara_battle",
        template = "BattleNpc",
        picture = "Default_00";

    /// <summary>Whom the field shows as this map object.</summary>
    public void LoadNpcEntity(int id)
    {
        // Both the row and its picture are needed; if one is missing, the method stops before it
        // touches the node already held for this id.
        if (MasterManager.GetData<Mapobject>(id) is not { } row || AssetSet.Get<Sprite>(row.AssetName, picture) is not { } sprite)
        {
            Log.Error($"Nobody can stand by as map object {id}");
            return;
        }
        var node = AssetSet.Get<Template>(group, template)?.Copy(parent) ?? new Node(template, parent);
        (node.Below<SpriteView>(asleep: true) ?? node.Add<SpriteView>()).Sprite = sprite;
        npcEntityDic[id]?.Destroy();
        npcEntityDic[id] = node;
    }
}
