/*
 * Checks the things and people that stand on a field map: chests, tall objects, smoke, fades,
 * riding and whether somebody can be spoken to. Tests make an entity on the shared ground, give it
 * a property that is mostly built from Described, initialise it where it needs that, and step
 * frames before they look at icons, sprites or materials. Story flags live in the global
 * DataStorage and not in the ground, so the constructor resets them before each case. Where a time
 * in seconds meets a number of frames, 60 frames make a second.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;
using IconType = Vorn.Entity.Field.FieldInteractiveIcon.InteractiveIconType;

namespace Vorn.Tests;

/// <summary>What stands on maps, and what can be done with it.</summary>
[Trait("Speed", "Slow")]
public sealed class ThingTests : IDisposable
{
    readonly Ground ground = new();

    public ThingTests() => DataStorage.Instance.Initialize(); // other tests open chests, too

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// Returns a new object with each call, so a test may change its sizes without touching another
    /// test.
    /// </summary>
    static MapObjectProperty Described(int action = 6) =>
        new(1)
        {
            action_id = action,
            interactive_icon_type = (int)IconType.TreasureBox,
            collision = true,
            origin_width = 16,
            origin_height = 16,
        };

    [Fact]
    public void A_chest_is_opened()
    {
        // The flag says whether the chest is empty, so it is cleared before the chest is made with
        // the same number.
        StoryFlag.Set(300, false, DataStorage.Category.kTreasureFlag1);
        var chest = ground.Make<FieldTresureBox>("FieldTresureBox", 1);
        chest.SetProperty(new PropertyTresureBox(Described()) { FlagId = 300 });
        chest.Init();
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        player.MoveTo(Ground.At(1, 0));
        ground.Rest();
        // The description asks for collision, so the chest keeps the player out of its cell.
        Assert.Equal(0, player.Node.Place.X);

        IInteractiveEntity target = chest;
        target.NearTarget(default);
        target.InteractiveIcon!.PlayFront();
        ground.Step(2);
        Assert.Equal("treasure", target.InteractiveIcon.SpriteRenderer!.Sprite?.Name);
        // Opening alone leaves the icon as it is. The chest follows the flag, and so the icon
        // changes in the frame after the flag is set.
        chest.Open();
        ground.Step();
        Assert.Equal(IconType.TreasureBox, target.InteractiveIcon.IconType); // nothing was taken out yet
        StoryFlag.Set(300, true, DataStorage.Category.kTreasureFlag1);
        ground.Step();
        target.InteractiveIcon.PlayNear();
        ground.Step();
        Assert.Equal((IconType.TreasureBoxOff, null), (target.InteractiveIcon.IconType, target.InteractiveIcon.SpriteRenderer.Sprite));
        // An empty chest can still be acted on; it merely has no sprite left to show.
        Assert.True(target.CanAction);
    }

    [Fact]
    public void What_lies_on_the_floor_is_picked_up()
    {
        var coin = ground.Make<FieldTresureBox>("FieldTresureBox", 1);
        // Without collision and with PickUp set, no icon shows when somebody comes near, though
        // the thing can be taken. Open then removes it at once, with no frame in between, whereas
        // a chest stays.
        coin.SetProperty(new PropertyTresureBox(Described()) { Collision = false, PickUp = true });
        coin.Init();
        IInteractiveEntity target = coin;
        target.NearTarget(default);
        Assert.False(target.InteractiveIcon!.IsActive);
        Assert.True(target.CanAction);
        coin.Open();
        Assert.False(target.CanAction);
        Assert.False(coin.Node.Active);
    }

    /// <summary>
    /// A side counts by its direction: with the bit for down, (0, -1) passes and (0, 1) does not.
    /// The zero vector has no direction and passes, while a diagonal away from the accepted side
    /// fails.
    /// </summary>
    [Theory]
    [InlineData(MapConstants.AcceptActionAniwhare, 0, 1, true)]
    [InlineData(MapConstants.DirectionBitDown, 0, -1, true)]
    [InlineData(MapConstants.DirectionBitDown, 0, 1, false)]
    [InlineData(MapConstants.DirectionBitDown, 0, 0, true)]
    [InlineData(MapConstants.DirectionBitDown, .7f, .7f, false)]
    public void Sides(int accepted, float x, float y, bool isGood)
    {
        IInteractiveEntity somebody = ground.Make<FieldNonPlayer>("FieldNpc");
        somebody.AcceptActionDirection = accepted;
        Assert.Equal(isGood, somebody.IsAcceptActionDirection(new(x, y)));
    }

    /// <summary>
    /// Rows are 16 high, and a remainder makes no row of its own: 40 gives two rows that still add
    /// up to 40. A building stays in one piece whatever its height, and a custom width replaces the
    /// 16 of the description.
    /// </summary>
    [Theory]
    [InlineData(48, 0, false, 3)]
    [InlineData(48, 0, true, 1)]
    [InlineData(16, 40, false, 1)]
    [InlineData(40, 0, false, 2)]
    public void Tall_things_stand_in_rows(int height, int customWidth, bool isBuilding, int rows)
    {
        var thing = ground.Make<FieldMapObjectDefault>("FieldMapObjectDefault");
        var described = Described();
        (described.origin_height, described.width) = (height, customWidth);
        thing.SetProperty(new PropertyDefaultEntity(described));
        thing.Init(new(1, null, new Sprite(Texture.White, new(0, 0, 16, height), new(.5f, 0))), isBuilding);
        Assert.Equal(rows, thing.Visuals.Count);
        float top = 0;
        for (int i = 0; i < rows; i++)
        {
            var view = (SpriteView)thing.Visuals[i]!;
            var (place, area) = (view.Node.WorldPlace, view.Area);
            Assert.Equal(customWidth == 0 ? 16 : customWidth, area.Width);
            // The lower edge of each row is the upper edge of the one below, starting half the
            // height under the entity. Gaps and overlaps would both fail here.
            Assert.Equal(-height / 2f + top, place.Y + area.Y);
            // Each row lies 2 deeper than the one beneath it, which lets somebody be drawn between
            // the rows.
            Assert.Equal(thing.Visuals[0]!.Node.WorldPlace.Z + 2 * i, place.Z);
            top += area.Height;
        }
        Assert.Equal(height, top);
    }

    [Fact]
    public void Who_is_busy_cannot_be_spoken_to()
    {
        var somebody = ground.Make<FieldNonPlayer>("FieldNpc");
        // The action id alone decides here: the one for encounters rules out talking, an ordinary
        // one allows it.
        somebody.SetProperty(new PropertyTalk(Described(EventActionDefine.EncountActionId)));
        Assert.False(somebody.CanAction);
        somebody.SetProperty(new PropertyTalk(Described()));
        Assert.True(somebody.CanAction);
        somebody.DisableCanAction();
        Assert.False(somebody.CanAction);
        // Icon type 0 does not undo DisableCanAction, but a type other than 0 does.
        somebody.ChangeIconType(0);
        Assert.False(somebody.CanAction);
        somebody.ChangeIconType(1);
        Assert.True(somebody.CanAction);
    }

    [Fact]
    public void Fades()
    {
        var somebody = ground.Make<FieldNonPlayer>("FieldNpc");
        int ended = 0;
        // Half a second is 30 frames, so 15 frames leave half of the alpha. The colour fade takes
        // 6 frames and is complete by then, which shows that neither fade holds up the other.
        somebody.Hide(.5f);
        somebody.FadeOutFinishedCallback = () => ended++;
        somebody.SetColorFade(true, .1f); // at the same time
        ground.Step(15);
        Assert.Equal(.5f, somebody.Visuals[0]!.Material.Color("_Color").A, .02f);
        Assert.Equal(1, somebody.Visuals[1]!.Material.Color("_Filter").A);
        // Depth writing is off while he is half transparent, and Show has to turn it on again.
        Assert.Equal(0, somebody.Visuals[0]!.Material["_ZWrite"]);
        ground.Step(20);
        // After 35 frames the fade is over; its callback came once and the node was switched off.
        Assert.Equal((1, false), (ended, somebody.Node.Active));
        somebody.Show(0);
        Assert.Equal(1, somebody.Visuals[0]!.Material["_ZWrite"]);
    }

    /// Depth and lower edge of each strip, from the top.
    [Theory]
    [InlineData(64, 0, "16:4 0:2 -16:0 -32:-2")]
    [InlineData(48, 0, "16:4 0:2 -16:0 -24:-2")]
    [InlineData(64, 8, "8:2 -8:0 -24:-2 -32:-4 -32:-6")]
    public void Smoke_is_cut_into_strips(int height, int tileY, string expected)
    {
        Game.Tests.Data.Tables.Fill<Data.Master.Mapobject>("id=1 asset_name=smoke");
        var property = new PropertyEffectEntity(
            new(1)
            {
                asset_id = 1,
                TilePos = new(0, tileY),
                zoffset = 0,
                front = false,
            }
        )
        {
            ZOffset = -1,
        };
        var mesh = FieldEffectBoardEntity.Cut(height, height, property);
        // A strip has four points in a row; the third gives its lower edge, the first its depth.
        var strips = Enumerable.Range(0, mesh.Count / 4).Select(i => $"{mesh.Points[i * 4 + 2].Y}:{mesh.Points[i * 4].Z}");
        Assert.Equal(expected, string.Join(' ', strips));
    }

    [Fact]
    public void Smoke_rises()
    {
        Game.Tests.Data.Tables.Fill<Data.Master.Mapobject>("id=1 asset_name=smoke");
        var effect = ground.Make<FieldEffectParticleEntity>("FieldEffectParticleEntity");
        effect.Init(Assets.Get<Template>(Assets.Table.Find("smoke", "Prefabs/EffectPrefab")!)!, "smoke", 1, true, Wrap.Clamp);
        int users = 0;
        (effect.OnReferenced, effect.OnReleased) = (() => users++, () => users--);
        var board = ground.Make<FieldEffectBoardEntity>("FieldEffectBoardEntity");
        board.SetProperty(
            new PropertyEffectEntity(
                new(1)
                {
                    asset_id = 1,
                    origin_width = 16,
                    origin_height = 16,
                }
            )
        );
        board.Init(effect, effect.EffectMaterial!);
        effect.Show();
        ground.Step(60);
        ground.Snapshot();
        // One byte above zero is enough: something was drawn into the texture that the board
        // shows.
        Assert.Contains(board.MeshRenderer!.Material.Texture("_MainTex")!.Read(), b => b > 0);
        Assert.Equal((1, true), (users, board.IsPlayingAnim));
        board.Node.DestroyNow();
        Assert.Equal(0, users);
    }

    [Fact]
    public void Darkness_comes_and_goes()
    {
        var dark = ground.Make<FieldScreenEffectEntity>("FieldScreenEffect");
        dark.SpriteRenderer!.Color = Color.Clear;
        // The time scale stretches the animation: with 2 it needs two seconds, so one second
        // reaches half.
        dark.PlayAnimation("FadeOut", timeScale: 2);
        ground.Step(60);
        Assert.Equal(.5f, dark.SpriteRenderer.Color.A, .01f);
        // Starting FadeIn first carries FadeOut to its end, alpha 1. From there half a second
        // leads to .5; from the .5 of before it would lead to .25.
        dark.PlayAnimation("FadeIn", timeScale: 1); // the other one ends first
        ground.Step(30);
        Assert.Equal(.5f, dark.SpriteRenderer.Color.A, .01f);
        ground.Step(31);
        Assert.Equal((0f, false), (dark.SpriteRenderer.Color.A, dark.IsPlayingAnim));
    }

    [Fact]
    public void Somebody_rides()
    {
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        // The keys are the player's own animations. The flag says whether the rider's body shows
        // in that pose, so it is hidden at rest and appears with WalkR.
        Dictionary<string, FieldRideOnEntity.RideOnEntityAnimationKeyInfo> seat = new()
        {
            ["Default"] = new("Default", false),
            ["WalkR"] = new("RideR", true),
        };
        player.RideOn(new(seat, 8, 4), null);
        var rider = player.RideOnEntity!.RideOnCharaHeadSpriteRenderer!;
        Assert.Equal((.25f, 4f), (rider.Material["_AlphaThreshold"], rider.Node.Parent!.Place.Y));
        Assert.False(player.RideOnEntity.RideOnCharaBodySpriteRenderer!.Node.Active);
        // The walk animation begins inside MoveTo, so the body shows before a frame has passed.
        player.MoveTo(Ground.At(1, 0));
        Assert.True(player.RideOnEntity.RideOnCharaBodySpriteRenderer.Node.Active);
        player.RideOut();
        Assert.False(player.IsRiging);
    }
}
