using Engine;

namespace Vorn.Battle;

/// <summary>People who stand by in a battle, since a scene asked for them.</summary>
public sealed partial class BattleNpcController
{
    readonly LiveMap<int, Node> npcEntityDic = new();
    partial Node? parent { get; set; }

    public BattleNpcController(Node? parentTransform) => parent = parentTransform;

    public void Clear()
    {
        foreach (var (_, node) in npcEntityDic)
            node.Destroy();
        npcEntityDic.Clear();
    }
}
