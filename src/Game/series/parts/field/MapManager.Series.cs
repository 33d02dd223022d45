using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapManager
{
    public FieldMapObjectDefault CreateGeneralDummyEntity() => New<FieldMapObjectDefault>("FieldMapObjectDefault");

    public FieldScreenEffectEntity CreateScreenEffect() => New<FieldScreenEffectEntity>("FieldScreenEffect");
}
