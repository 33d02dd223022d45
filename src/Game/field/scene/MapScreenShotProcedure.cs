namespace Vorn.Map;

/// <summary>May give a picture of the map another size, in units, before it is taken.</summary>
public delegate void ScreenShotOverrideChangeSize(float cameraHeight, float aspect, ref float width, ref float height, ref float orthographicSize);
