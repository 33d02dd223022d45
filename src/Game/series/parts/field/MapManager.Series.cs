/*
 * Creates two kinds of field object through New, each from its type and a fixed name.
 */
using Vorn.Entity.Field;

namespace Vorn.Map;

partial class MapManager
{
    public FieldMapObjectDefault CreateGeneralDummyEntity() => New<FieldMapObjectDefault>("FieldMapObjectDefault");

    public FieldScreenEffectEntity CreateScreenEffect() => New<FieldScreenEffectEntity>("FieldScreenEffect");
}
