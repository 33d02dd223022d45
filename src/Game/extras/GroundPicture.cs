using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A ground on which is fought, as a picture that stands still.</summary>
static class GroundPicture
{
    /// <param name="id">Of its row in the table of grounds.</param>
    public static void Show(Picture frame, int id, AssetSet files)
    {
        const string template = "BgTemplate";
        if (
            MasterManager.GetData<BattleBackgroundAsset>(id) is { } row
            && files.Request<Template>(row.AssetName, template)
            && AssetSet.Get<Template>(row.AssetName, template)?.Root.Below<SpriteView>(asleep: true) is { } ground
        )
            (frame.Sprite, frame.Color) = (ground.Sprite, ground.Color);
    }
}
