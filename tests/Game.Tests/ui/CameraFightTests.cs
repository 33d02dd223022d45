using System.Fade;
using System.Numerics;
using Engine;
using Game.Tests.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.InGame.Effects;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Vorn.Tests;

/// <summary>Monsters of the bestiary are fought over the picture of a camera, with the party that was saved last.</summary>
[Trait("Speed", "Slow")]
public sealed class CameraFightTests : IDisposable
{
    /// <summary>A camera that sees nothing but one colour, and another one in each frame.</summary>
    sealed class Film : CameraFeed
    {
        readonly byte[] pixels = new byte[64 * 36 * 4];

        public override void Update()
        {
            for (int i = 0; i < pixels.Length; i += 4)
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (250, 20, (byte)(pixels[i + 2] + 1), 255);
            Show(64, 36, pixels);
        }

        public override void Dispose()
        {
            base.Dispose();
            Filming = null;
        }
    }

    static Film? Filming;

    readonly string folder = Directory.CreateTempSubdirectory("camera").FullName;
    readonly Host host;

    public CameraFightTests()
    {
        var options = UnwrittenShore.Options with { Hidden = true, Size = (1280, 720), SaveFolder = folder };
        using (var before = new Host(options))
        {
            before.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
            DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 0, 0);
            PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear] = 3;
            PictureBookSaveManager.Instance.Save();
            var saving = SaveSlotManager.Instance.Save(1);
            before.Until(() => saving.IsCompleted, 10);
        }
        host = new(
            options with
            {
                Cameras = [new("film", false, static () => Filming = new()), new("other", true, static () => Filming = new())],
            }
        );
        host.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, true);
    }

    static bool IsClear => FadeManager.Instance!.IsFadeFinish();
    static TitleCommandId Chosen => Scenes.Any<Vorn.UI.Cursor>()?.Node.Above<TitleCommandContentView>()?.CommandId ?? TitleCommandId.Non;
    static BattleState Fight => PlayedBattle.Controller.State;

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            host.Tap(key);
            host.Step(2);
        }
    }

    void ChooseOnTitle(TitleCommandId command)
    {
        while (Chosen != command)
            Press(Key.DownArrow);
        Press(Key.Z);
    }

    static bool IsChoosing =>
        Scenes.Any<CameraScreen>() is { IsOpen: true } screen && screen.Node.Find("own")!.Active && Scenes.Any<Cover>() is null;

    /// <summary>How red the window is in its middle, where nobody stands.</summary>
    int Red()
    {
        var picture = Texture.FromPng("window", host.Snapshot())!.Read();
        return picture[(360 * 1280 + 640) * 4];
    }

    [Fact]
    public void A_saved_party_fights_over_the_cameras_picture()
    {
        Press(Key.Z);
        ChooseOnTitle(TitleCommandId.Extra);
        ChooseOnTitle(TitleCommandId.PictureBook);
        host.Until(() => Scenes.Any<GuideScreen>() is { IsOpen: true } && IsClear, 5);
        while (Scenes.Any<SightingScreen>() is null)
            Press(Key.DownArrow, Key.Z);
        Assert.Null(Filming);
        Press(Key.Return);
        host.Until(() => IsChoosing, 20);
        var first = Filming;
        Assert.NotNull(first);
        Press(Key.W); // the other camera
        Assert.NotNull(Filming);
        Assert.NotSame(first, Filming);

        Press(Key.Return);
        host.Until(() => Scenes.Any<BossAnimation>() is not null, 5); // what was seen gives way
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.Null(Scenes.Any<BossAnimation>());
        Assert.Equal(3, PlayedBattle.Players.Length);
        Assert.True(PlayedBattle.Parts.UseArBackGround());
        Assert.True(Red() > 200);
        var menus = BattleUIManager.MenuParent!.Get<Group>()!;
        var toggle = BattleUIManager.MenuParent!.Parent!.Find("hideMenuToggle")!;
        Press(Key.Return); // for a picture without menus
        Assert.Equal((0, false, false), (menus.Alpha, menus.TakesHits, toggle.Active));
        Press(Key.DownArrow);
        Assert.Equal((0, true), (menus.Alpha, toggle.Active));
        Press(Key.Return);
        Assert.Equal((1, true, true), (menus.Alpha, menus.TakesHits, toggle.Active));

        PlayedBattle.Fell(PlayedBattle.Enemies);
        while (!IsChoosing)
            Press(Key.Z);
        Assert.Equal(3, PictureBookSaveManager.Instance.MonsterDefeats[Rows.Monster.dog_ear]); // that was no real one

        Press(Key.Q); // without the camera there is the monsters' own ground
        Assert.Null(Filming);
        Press(Key.Return);
        host.Until(() => Fight == BattleState.Play, 10);
        Assert.True(Red() < 200);
        Press(Key.Space, Key.DownArrow, Key.DownArrow, Key.Z); // and one can leave
        host.Until(() => IsChoosing, 10);

        Press(Key.X);
        host.Until(() => Scenes.Any<SightingScreen>() is not null && Scenes.Any<Cover>() is null, 5);
        Press(Key.X, Key.X);
        host.Until(() => Scenes.Any<TitleWindowController>() != null && IsClear, 10);
        Assert.Null(Scenes.Any<ExtraArBattle>());
    }

    [Theory]
    [InlineData(1280, 720, 2400, 1080, 0, .1)]
    [InlineData(1920, 1080, 1600, 1200, .125, 0)]
    [InlineData(640, 360, 1280, 720, 0, 0)]
    public void The_picture_fills_the_window(int width, int height, int across, int down, float side, float edge)
    {
        var margin = CameraView.Margin(new(width, height), new(across, down));
        Assert.True(Vector2.Distance(new(side, edge), margin) < .001f, $"{margin}");
    }
}
