using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>Marks on the bestiary's map who lives at a place, or a way in.</summary>
public sealed partial class FieldLibraryObject : FieldMapObjectDefault
{
    float scale = 1;

    public override float GetDefaultScale() => scale;

    public void Show(Sprite? picture, float scale)
    {
        this.scale = scale;
        SetSprite(picture);
        SpriteRenderer?.Material.Queue = MapConstants.RenderQueue.Body;
    }
}
