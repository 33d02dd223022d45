namespace Vorn.Map;

partial class BirdViewController
{
    /// <summary>How high a row of the picture lies, from 0 below to 1 at its upper edge.</summary>
    public float CalcBuildingHeight(float ratio) => new BentGround(MeshHeight, birdView?.BirdViewMeshCmp?.Bend ?? 0).At(ratio).Y;

    public void ChangeFov(float fov)
    {
        if (fov is <= 0 or >= 180)
            return;
        Eye.FieldOfView = fov;
        CalcDistanceFromToMap();
    }
}
