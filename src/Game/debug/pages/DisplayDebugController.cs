using Engine;
using Vorn.Entity.Field;
using Vorn.Map.Renderer;
using Vorn.Scene;
using static Vorn.Map.MapConstants;

namespace Vorn.Debugs;

/// <summary>What is drawn: the screens of each part of the main game, the layers of the map, and those who stand on it.</summary>
public sealed class DisplayDebugController : BaseDebugController
{
    /// <summary>In the order of their drawing; all but the outer ones have an opaque half and a transparent one.</summary>
    static readonly (string Name, int Layer, int Half, SceneryId Kind)[] layers =
    [
        ("FarBGLayer", -1, 0, SceneryId.DistantView),
        .. new[] { "BottomLayer", "GroundLayer", "UpperLayer", "CeilLayer" }.SelectMany(
            (name, i) => new[] { (name, i, 0, SceneryId.InsideView), ($"{name}, transparent", i, 1, SceneryId.InsideView) }
        ),
        ("NearBGLayer", 4, 0, SceneryId.CloseView),
        ("NearBGLayer, transparent", 4, 1, SceneryId.CloseView),
    ];

    readonly LiveList<Node> hidden = new();

    public override string GetViewName() => "表示切替";

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            .. layers.Select(Layer),
            new CommonToggle("The player", () => Player?.Node.Active == true, on => Player?.Node.Active = on),
            new CommonToggle("Everybody else", () => hidden.Count == 0, SetOthers),
            .. Scenes().Select(Screens),
        ];

    static MainViewMapRenderer? Renderer => Field?.View.Renderer;
    static FieldEntity? Player => Field?.Party.Player;

    static CommonToggle Layer((string Name, int Layer, int Half, SceneryId Kind) l) =>
        new(
            l.Name,
            () => Renderer?.GetLayerEnable(l.Layer, l.Half, l.Kind) == true,
            on => Renderer?.SetLayerEnable(l.Layer, on, l.Half, l.Kind)
        );

    /// <summary>Only those who were seen come back.</summary>
    void SetOthers(bool on)
    {
        if (!on)
            foreach (var other in Field!.Entities.All)
                if (other.Node.Active && other != Player)
                    hidden.Add(other.Node);
        foreach (var node in hidden)
            node.Active = on;
        if (on)
            hidden.Clear();
    }

    /// <summary>Switched off they are neither drawn nor hit; all else in them goes on.</summary>
    static CommonToggle Screens(SubSceneBase part)
    {
        var canvases = part.Node.Gather<Canvas>(asleep: true);
        return new(
            part.SceneName,
            () => canvases.Find(static c => c.Enabled) is not null,
            on =>
            {
                foreach (var canvas in canvases)
                    canvas.Enabled = on;
            }
        );
    }

    static IEnumerable<SubSceneBase> Scenes()
    {
        var all = new LiveList<SubSceneBase>();
        Engine.Scenes.Gather(all, asleep: true);
        return all.Living().Where(static s => s.SceneName != "");
    }
}
