using System.Numerics;

namespace Vorn.Map;

/// <summary>The words and numbers that maps, scripts and tables share.</summary>
public static partial class MapConstants
{
    /// <summary>The sides of things on a map, and where people look; up is up on the screen.</summary>
    public const int DirectionBitUp = 1,
        DirectionBitRight = 2,
        DirectionBitDown = 4,
        DirectionBitLeft = 8,
        AcceptActionAniwhare = 15;

    /// <summary>The ways out of a cell, in another order than the sides above. Two more lead a floor up and down.</summary>
    public const int CollisionBitUp = 1,
        CollisionBitLeft = 2,
        CollisionBitRight = 4,
        CollisionBitDown = 8,
        CollisionBitLeftUp = 16,
        CollisionBitRightUp = 32,
        CollisionBitLeftDown = 64,
        CollisionBitRightDown = 128,
        CollisionBitFloorUp = 256,
        CollisionBitFloorDown = 512;

    /// <summary>The open neighbours of a cell that is half a triangle.</summary>
    public const int DirectLeftToUpFilter = 11,
        DirectRightToUpFilter = 22,
        DirectLeftToDownFilter = 104,
        DirectRightToDownFilter = 208;

    /// <summary>Pixels, and units of the world, along the side of a cell.</summary>
    public const int DotPerCell = 16;
    public const int UnitVertexLength = 4;
    public const float AspectLimit = 64 / 27f,
        ScreenEffectFilterScale = 1.5f,
        ResearchCoolTimeRequiredSeconds = .1f;
    public const float BirdViewScale = 2,
        BirdViewFlightAltitude = 60,
        BirdViewCameraFromOrginCameraDistance = 5000;
    public static readonly Vector2 MinimapSize = new(544, 544);

    /// <summary>Depths; less is nearer. Who stands on a floor is a unit nearer than the floor.</summary>
    public const int ZOrderFarBgLayer = 460,
        ZOrderBottomLayer = 350,
        ZOrderOnBottomLayer = 349,
        ZOrderGroundLayer = 250,
        ZOrderOnGroundLayer = 249,
        ZOrderUpperLayer = 150,
        ZOrderOnUpperLayer = 149,
        ZOrderCeilLayer = 50,
        ZOrderOnCeilLayer = 49,
        ZOrderNearBgLayer = -10,
        ZOrderOverlap = -20;

    /// <summary>Messages of chests.</summary>
    public const string TreasureBoxEmptyMessage = "NO_TREASURE_BOX_CONTENT",
        TreasureBoxCountOverMessage = "MAX_POSSESSION_TREASURE_BOX_CONTENT";

    // How layers are named in the files of maps.
    public const string TileMapGroupLyaerName = "TileGroup",
        WaterGroupLayerName = "WaterGroup",
        AboveGroupLayerName = "AboveGroup",
        FarBgLayerName = "FarBGLayer",
        NearBgLayerName = "NearBGLayer";
    public const string BottomBgLayerName = "BottomLayer",
        GroundBgLayerName = "GroundLayer",
        UpperBgLayerName = "UpperLayer",
        CeilBgLayerName = "CeilLayer";
    public const string BottomWaterLayerName = "BottomWater",
        GroundWaterLayerName = "GroundWater",
        UpperWaterLayerName = "UpperWater",
        CeilWaterLayerName = "CeilWater";
    public const string BottomCollisionLayerName = "BottomCollision",
        GroundCollisionLayerName = "GroundCollision",
        UpperCollisionLayerName = "UpperCollision";

    /// <summary>The order in which layers are drawn.</summary>
    public static class RenderQueue
    {
        public const int Geometory = 2000,
            OpaqueTile = 2450,
            Pool = 2451,
            Shadow = 2452,
            BackColorFilter = 2453,
            ColorFilter = 2454,
            Body = 2455,
            TransparentTile = 2456,
            Head = 2457,
            FrontEffect = 2458,
            ScreenEffect = 2459,
            TransparentForegroundBg = 2460;
    }

    /// <summary>What can stand on a map.</summary>
    public enum ObjectType
    {
        PointIn,
        TileAnimation,
        Event,
        GotoMap,
        ToLayer,
        Entity,
        NPC,
        TreasureBox,
        OpenTrigger,
        SavePoint,
        AnimEntity,
        EffectEntity,
        ScreenEffect,
        MoveArea,
        Polyline,
        ChangeOffset,
        RelayInteraction,
        ShopNPC,
        MinimapIcon,
        CollisionEntity,
        TelepoPoint,
        TransportationEventAction,
        IgnoreRoute,
        NonEncountArea,
        TimeSwitchingGimmickArea,
        SlidingFloorGimmickArea,
        DamageFloorGimmickArea,
        MapRange,
        RandomEvent,
    }

    /// <summary>The shapes of walls.</summary>
    public enum CollisionId
    {
        None,
        NoEntry,
        HALF_TOP,
        HALF_RIGHT,
        HALF_BOTTOM,
        HALF_LEFT,
        THROUGH_HORIZONTAL,
        THROUGH_VIRTICAL,
        VERTEX_RIGHTBOTTOM_TRIANGLE,
        VERTEX_LEFTBOTTOM_TRIANGLE,
        VERTEX_LEFTTOP_TRIANGLE,
        VERTEX_RIGHTTOP_TRIANGLE,
        INCREASING,
        DECREASING,
    }

    public enum ChangeLayer
    {
        ToBottom,
        ToGround,
        ToUpper,
    }

    /// <summary>Scenery lies behind or before the floors that one walks on.</summary>
    public enum SceneryId
    {
        None,
        DistantView,
        InsideView,
        CloseView,
    }

    /// <summary>The sides at which a map goes on at its other end.</summary>
    public enum LoopType
    {
        None,
        Horizontal,
        Vertical,
        All,
    }

    public enum AreaType
    {
        None = -1,
        WorldMap,
        SubMap,
    }

    /// <summary>Ways to get about; walking is one of them.</summary>
    public enum TransportationType
    {
        None,
        Player,
        Ship,
        Plane,
        Symbol,
        Content,
        Submarine,
        LowFlying,
        SpecialPlane,
        YellowKelpar,
        BlackKelpar,
        PartnerKelpar,
        MagicalArmor,
    }

    /// <summary>Why an entity was hidden, so that each cause gives back what it took.</summary>
    public enum ActiveCacheIndex
    {
        Entity,
        Field,
        Event,
        Puppet,
        Transportation,
        Encount,
    }

    public enum MovingContentType
    {
        LastTelepo,
        OneTelepo,
    }

    /// <summary>Which means of travel work on a map.</summary>
    public enum InvalidContentMovingType
    {
        InvalidAll,
        EnableAll,
        InvalidTelepo,
    }

    public enum BlendType
    {
        Alpha,
        One,
        Multiply,
    }

    /// <summary>What is written on the screen when a map is entered.</summary>
    public enum MapTitleType
    {
        None,
        AreaAndMapName,
        AreaOnly,
        MapOnly,
        SilenceAreaAndMapName,
        SilenceAreaOnly,
        SilenceMapOnly,
    }
}
