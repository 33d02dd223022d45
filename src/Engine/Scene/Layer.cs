namespace Engine;

/// <summary>Who draws, hits and meets a node; cameras and casts choose by a mask of them.</summary>
public enum Layer : byte
{
    Default = 0,
    TransParentFX = 1,
    IgnoreRaycast = 2,
    Water = 4,
    UI = 5,
    TileMap = 8,
    BottomLayer = 9,
    GroundLayer = 10,
    UpperLayer = 11,
    CeilLayer = 12,
    InteractiveIcon = 13,
    Effect = 14,
    MapWorldObject = 15,
    PostProcessing = 16,
    BackScreenEntity = 17,
    MinimapRender = 18,
    BackScreenMapWorldObject = 19,
    MiniGame = 20,
    SettingUp = 21,
    BirdMesh = 22,
    Filter = 23,
    UpperTransparent = 24,
    CeilTransparent = 25,
}
