using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field
{
    /// <summary>Something that stands upright like a house when the world is seen from above, and fades into the mist far away.</summary>
    public interface IBuildingEntity : IBirdViewPuppetScaler
    {
        FieldEntity FieldEntity => (FieldEntity)this;
        void SetupBuilding(Texture? texture, Texture? secondary);
        void ResetBuilding();
        Vector3 GetShadowLocalPosition();
        void SetShadowLocalPosition(Vector3 localPos);
        void SetVisualLocalRotation(Quaternion quaternion);
        void SetScreenRatio(float horizontalSpriteRatio, float horizontalPosRatio, float verticalSpriteRatio, float verticalPosRatio);
        void SetFogRatio(float fogRatio);
        float GetDefaultScale();
        float GetPivotDifference();
        void SetShaderParam(Prop name, float value);
    }
}

namespace Vorn.Map
{
    /// <summary>Something that changes its size with the view from above.</summary>
    public interface IBirdViewPuppetScaler
    {
        void SetVisualLocalScale(Vector3 localScale);
    }
}
