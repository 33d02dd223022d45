/*
 * Sets up a hidden host with the master tables, the boot scene's cameras, a background and a
 * canvas. The constructor does all of it in a fixed order, after which Put places figures and Make
 * copies components from templates. Disposing of the stage disposes of the host.
 */
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data.Master;

namespace Game.Tests.Battle;

/// <summary>A painted ground under the game's own cameras, with the places of those who fight and the canvas of their numbers.</summary>
sealed partial class Stage : IDisposable
{
    public Host Host { get; }
    public partial Node Numbers { get; private set; }

    sealed partial class Figure : BattleSpriteEntity;

    public Stage((int, int)? size = null)
    {
        Host = new(
            new()
            {
                Hidden = true,
                Size = size ?? (1280, 720),
                Seed = 1,
            }
        );
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        // Only the cameras of the boot scene are turned on; its other roots are left as they are.
        foreach (var root in Assets.Get<Scene>("scenes/scene_boot/Boot.scene")!.Roots)
            if (root.Name == "camerasObject")
                root.Active = true;
        // This step comes before the cameras are asked for, since the instance is used right away
        // without a null check.
        Host.Step();
        var cameras = CommonCamera.Instance!;
        cameras.ShowOnly(CommonCamera.CameraType.Battle, CommonCamera.CameraType.UI);
        FrontRenderTarget.SetBattleTarget(true, false);
        cameras.CameraBattle.Mask = new LayerMask(1);
        Assets.Get<Template>(Assets.Table.Find("bg_meadow", "BgTemplate")!)!.Copy().Place = new(0, 0, 50);
        var canvas = new Node("canvas") { Layer = Layer.UI }.Add<Canvas>();
        canvas.Camera = cameras.CameraUI;
        Numbers = canvas.Node;
    }

    public void Dispose() => Host.Dispose();

    public BattleSpriteEntity Put(string picture, float x, float y)
    {
        // Depth follows height, so a figure at y 40 stands at depth 2, well before the ground at
        // 50.
        var figure = new Node("figure") { Place = new(x, y, y / 20) }.Add<Figure>();
        figure.Node.Add<SpriteView>().Sprite = Assets.Get<Sprite>(picture) ?? throw new FileNotFoundException(picture);
        return figure;
    }

    /// <summary>
    /// Without a parent the copy goes onto the canvas.
    /// </summary>
    public T Make<T>(string group, string name, Node? parent = null)
        where T : Component => Assets.Get<Template>(Assets.Table.Find(group, name)!)!.Copy(parent ?? Numbers).Get<T>()!;
}
