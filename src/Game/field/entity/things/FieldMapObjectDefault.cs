using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>A still thing, or an unseen spot that can be looked at.</summary>
public partial class FieldMapObjectDefault : FieldMapObject
{
    /// <summary>Of something that has no picture of its own.</summary>
    public virtual void Init()
    {
        if (Property is not PropertyDefaultEntity { AssetId: >= 1 })
            SwitchShadow(new((int)FieldShadowEntity.ShadowType.None, "", null));
        InitProperty();
    }

    /// <summary>On the map of the world tall things are not drawn in rows.</summary>
    public void Init(FieldEntityAssetStructure? assetStructure, bool isBuilding)
    {
        AssetStructure = assetStructure;
        if (assetStructure?.ShadowInfo is { } shadow)
            SwitchShadow(shadow);
        if (Property is PropertyDefaultEntity property && assetStructure?.Sprite is { } picture && SpriteRenderer is { } view)
            Show(picture, view, property, isBuilding);
        var queue = Property switch
        {
            PropertyDefaultEntity { IsBackground: true } => MapConstants.RenderQueue.Pool,
            PropertyDefaultEntity { IsFront: true } => MapConstants.RenderQueue.Body,
            _ => MapConstants.RenderQueue.BackColorFilter,
        };
        InitPicture(queue, DepthOf(Property?.Size.Y ?? 0));
        Init();
    }

    /// <summary>Cuts a tall picture into rows of a cell, the upper ones deeper; a stretched one repeats its middle.</summary>
    void Show(Sprite picture, SpriteView view, PropertyDefaultEntity property, bool isBuilding)
    {
        const int row = MapConstants.DotPerCell;
        Vector2 size = new(picture.Area.Width, picture.Area.Height),
            stretched =
                new(
                    property.custom_width == 0 ? size.X : property.custom_width,
                    property.custom_height == 0 ? size.Y : property.custom_height
                );
        var border = new Edges(property.h_left_width, property.v_bottom_height, property.h_right_width, property.v_top_height);
        int rows = isBuilding || property.custom_height != 0 ? 1 : Math.Max(1, (int)size.Y / row);
        for (int i = 0; i < rows; i++)
        {
            float height = i == rows - 1 ? size.Y - i * row : row; // the last one has the rest
            if (i > 0)
            {
                view = view.Node.Copy(view.Node).Get<SpriteView>()!;
                view.Node.Place = new(0, row, 2);
                Visuals.Add(view);
            }
            view.Sprite = new(
                picture.Texture,
                picture.Area with
                {
                    Y = picture.Area.Y + i * row,
                    Height = height,
                },
                picture.Pivot with
                {
                    Y = picture.Pivot.Y * size.Y / height,
                },
                picture.Name
            )
            {
                Border = border,
            };
            (view.Size, view.Repeats) = stretched == size ? default : (rows == 1 ? stretched : new(stretched.X, height), true);
        }
    }
}
