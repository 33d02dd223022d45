using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI.Gps;

namespace Vorn.UI;

/// <summary>The round map in the corner: the place through which one walks, or the land around the party.</summary>
public sealed partial class FieldDial : Component
{
    /// <summary>How much of the land is seen, one after the other.</summary>
    static readonly float[] SizeTable = [.25f, .5f, 1];
    static readonly Prop picture = "_MainTex";

    int switchSizeIndex;
    (int Gps, bool IsWorld)? shown;

    partial Picture map { get; set; }
    partial Node here { get; set; }
    partial Button dialButton { get; set; }

    /// <summary>The player may put it away in towns.</summary>
    public bool IsWanted { get; private set; } = true;

    protected override void OnWake() =>
        dialButton.Clicked = static () => System.Input.InputListener.Instance?.Press(System.Input.Key.Shortcut);

    public void SwitchActiveMiniMapImage() => IsWanted = !IsWanted;

    public void SwitchWorldGpsSize() => switchSizeIndex = (switchSizeIndex + 1) % SizeTable.Length;

    /// <summary>Once a frame while it is seen.</summary>
    public void Show(bool isWorld)
    {
        Node.Active = isWorld || IsWanted;
        var camera = CommonCamera.Instance!.CameraFieldMinimapRT;
        camera.Node.Active = Node.Active && !isWorld;
        if (!Node.Active)
            return;
        var gps = SaveMapManager.Instance.GpsData;
        if (shown != (gps.GpsId, isWorld))
        {
            shown = (gps.GpsId, isWorld);
            map.Texture =
                isWorld && MasterManager.GetData<Data.Master.Gps>(gps.GpsId) is { } row
                    ? AssetSet.Get<Sprite>(row.AssetName, row.GpsOverlay)?.Texture
                    : camera.Target;
            map.Material?.SetPart(picture, new(0, 0, 1, 1));
        }
        here.Turn = new(0, 0, MapUIManager.Instance.PlayerTurn);
        if (isWorld)
            LookAt(MapUIManager.Instance.PlayerPoint / GpsData.GpsUiSize);
    }

    /// <summary>The land stays still where it ends; the mark goes on to its edge.</summary>
    void LookAt(Vector2 party)
    {
        float size = SizeTable[switchSizeIndex];
        var corner = Vector2.Clamp(new Vector2(party.X, 1 - party.Y) - new Vector2(size / 2), default, new(1 - size));
        map.Material?.SetPart(picture, new(corner.X, corner.Y, size, size));
        var at = (new Vector2(party.X, 1 - party.Y) - corner) / size - new Vector2(.5f);
        Box.Of(here).Offset = at * map.Box.Measured;
    }

    protected override void OnHidden() => CommonCamera.Instance?.CameraFieldMinimapRT.Node.Active = false;
}
