using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A picture of the gallery. Nothing is told of one that the player has not come to in any of his games.</summary>
public sealed class GalleryPicture(GalleryList row) : IExhibit
{
    public int Number => row.Id;
    public string Group => row.AssetGroupName;
    public string Asset => row.AssetName;
    public bool IsKnown { get; } =
        PictureBookSaveManager.Instance.MonsterDefeats.ContainsKey(row.MonsterId)
        || row.Flag > 0 && PictureBookSaveManager.Instance.ScenarioFlags[row.Flag];
    public string Name => IsKnown ? MenuText.Named(row.MessageId) : ExhibitText.Riddle(row.MessageId);

    /// <summary>Shows it as large as there is room.</summary>
    public void Hang(Picture frame, Vector2 room)
    {
        frame.Sprite = IsKnown ? AssetSet.Get<Sprite>(Group, Asset) : null;
        if (frame.Sprite is not { } sprite)
            return;
        frame.PixelSize = Math.Min(room.X / sprite.Area.Width, room.Y / sprite.Area.Height);
        frame.TakeNativeSize();
    }
}
