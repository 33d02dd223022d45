/*
 * Shows what the map, battle and field shaders draw, each test as one sheet compared with a stored
 * picture. A Studio gives every Show the next field of a grid, and a callback sets the material
 * before anything is drawn. WaterOf and CellsOf derive the inputs of the water shader from the
 * shore picture, and Common finds a colour that surely occurs in the monster. The order of the
 * Show calls decides the place on the sheet, so a new one in the middle moves those after it.
 */
using Engine;

namespace Game.Tests;

/// What the shaders make of a piece of shore, a figure and a monster.
[Trait("Speed", "Slow")]
public sealed class LookTests
{
    /// The water of the shore, as its layer's picture.
    static Texture WaterOf(Texture shore)
    {
        var pixels = shore.Read();
        // Four bytes make a pixel, alpha last. Water is what is clearly more blue than red: red 60
        // and blue 110 pass, since 110 is above 96, but red 80 and blue 110 don't, since 128 is
        // needed.
        for (int i = 0; i < pixels.Length; i += 4)
            pixels[i + 3] = (byte)(pixels[i + 2] > pixels[i] * 1.6 && pixels[i + 2] > 100 ? 255 : 0);
        return new("water", shore.Width, shore.Height, pixels);
    }

    /// Its tiles lie as they do on the picture.
    static Texture CellsOf(Texture shore)
    {
        // One texel per tile of 16 pixels, with the tile's corner in red and green: column 3 of
        // row 2 becomes 48, 32, 0, 0. A corner has to fit into a byte, so the picture may be at
        // most 256 pixels wide and high.
        const int cell = 16;
        var (width, height) = (shore.Width / cell, shore.Height / cell);
        return new(
            "cells",
            width,
            height,
            [
                .. from y in Enumerable.Range(0, height)
                from x in Enumerable.Range(0, width)
                from place in (int[])[x * cell, y * cell, 0, 0]
                select (byte)place,
            ]
        );
    }

    static Texture Water(string name) => Assets.Get<Texture>($"pictures/map_common/water_{name}.png")!;

    [Fact]
    public void Tiles_and_water()
    {
        // Six fields for the six calls of Show below.
        using var studio = new Studio(2, 3, 164, 100);
        var shore = Studio.Art("shore");
        // All that the water shader needs beside its main texture, shared by the two fields that
        // differ in one switch. The world's size is that of the shore in pixels.
        void Flood(Material m)
        {
            m["_WorldW"] = 160;
            m["_WorldH"] = 96;
            m.Set("_WaterTex", WaterOf(shore));
            m.Set("_WaterCells", CellsOf(shore));
            m.Set("_NoiseTex", Water("fluctuation_noise"));
            m.Set("_NormalSmallTex", Water("normal_small"));
            m.Set("_NormalLargeTex", Water("normal_large"));
            m.Set("_CondensingPatternTex", Water("condensing_pattern"));
        }
        studio.Show("MapOpaqueTileShader", shore);
        studio.Show("MapOceanOpaqueTileShader", shore);
        studio.Show("MapWaterOpaqueTileShader", shore, Flood);
        studio.Show("MapWaterOpaqueTileShader", shore, m =>
        {
            Flood(m);
            m["_SHOW_WATER_TEX_ON"] = 1;
        });
        studio.Show("WorldmapFarBgWarterSurfaceShader", shore, m =>
        {
            m["_Width"] = 640;
            m["_Height"] = 480;
            m.Set("_NoiseTex", Water("fluctuation_noise"));
            m["_SubSolarRadius"] = .5f;
        });
        studio.Show("WorldmapFarBgWarterSurfaceShader", shore, m =>
        {
            m["_Width"] = 640;
            m["_Height"] = 480;
            m.Set("_NoiseTex", Water("fluctuation_noise"));
            (m["_Effect2X"], m["_Effect2Y"], m["_Effect2R"], m["_Effect2T"], m["_Effect2I"], m["_Effect2A"]) = (.5f, .5f, .12f, 2, 1, 1);
        });
        studio.Check("tiles");
    }

    [Fact]
    public void Units_of_battles()
    {
        // Eight columns and three rows hold exactly the 24 calls below; one more needs another
        // row.
        using var studio = new Studio(8, 3, 70, 70);
        var monster = Studio.Art("monster");
        // Sets numbers after the material is returned. That is early enough, because nothing is
        // drawn before Check.
        void Show(params ReadOnlySpan<(string Name, float Value)> values)
        {
            var material = studio.Show("BattleUnitShader", monster);
            foreach (var (name, value) in values)
                material[name] = value;
        }
        // For settings that need colours or textures, which the list of numbers in Show can't
        // carry.
        void Paint(Action<Material> change) => studio.Show("BattleUnitShader", monster, change);
        var noise = Water("condensing_pattern");

        // The monster without any setting, to compare the others with.
        Show();
        Paint(m =>
        {
            m.Set("_TintColor", new Color(.5f, .7f, 1, .6f));
            m["_TintColorWeight"] = 1;
        });
        // Same weight as the tint before, but with the switch for adding.
        Paint(m =>
        {
            m.Set("_TintColor", new Color(.4f, .2f, 0));
            m["_TintColorWeight"] = 1;
            m["IS_ADDITION"] = 1;
        });
        Paint(m =>
        {
            m["IS_DISSOVLE"] = 1;
            m.Set("_DissovleTex", noise);
            m["_Alpha"] = .4f;
        });
        Paint(m =>
        {
            m["IS_DISSOVLE"] = 1;
            m.Set("_WallDissovleTex", noise);
            m["_WallAlpha"] = .5f;
            m.Set("_WallDissovleColor", new Color(1, .9f, .5f));
        });
        Paint(m =>
        {
            m.Set("_Color1", new Color(.16f, .16f, .8f));
            m["_ColorWeight"] = 1;
        });
        // Like the field before but for the colour and the vertical step.
        Paint(m =>
        {
            m.Set("_Color1", new Color(.8f, .1f, .1f));
            m["_ColorWeight"] = 1;
            m["_ColorStepVertical"] = .5f;
        });
        Paint(m =>
        {
            m.Set("_FadeColor1", new Color(.1f, .1f, .3f));
            m.Set("_FadeColor2", new Color(.5f, .5f, .9f));
            m["_FadeColorWeight"] = .8f;
        });

        Paint(m =>
        {
            m["OVERRIDE_COLOR1"] = 1;
            m["_OverrideWeight1"] = 1;
            // The colour to replace is taken from the picture itself. One that the monster lacks
            // would change nothing, and the field would prove nothing.
            m.Set("_TargetColor1", Common(monster));
            m.Set("_OverrideColor1", new Color(0, 1, 0));
        });
        Paint(m =>
        {
            // The switch, the flag and the weight are all set to 1 together.
            m["ENABLE_OVERRIDE_SKIN_COLOR"] = m["_EnableOverrideSkin"] = m["_OverrideSkinWeight2"] = 1;
            m.Set("_TargetSkinColor2", Common(monster));
            m.Set("_OverrideSkinColor2", new Color(1, 0, 1));
        });
        Paint(m =>
        {
            m["HOLLOW_COLOR"] = 1;
            m.Set("_TargetHollowColor", Common(monster));
        });
        Show(("_HollowOut", 1));
        Show(("_MosaicWidth", 64), ("_MosaicHeight", 64), ("_MosaicBlock", 16));
        Show(("_NegaposiWeight", 1));
        Show(("_DstBlend", 1));
        Show(("_FlipX", 1));

        Show(("IS_REVERSE_Y", 1), ("_UseReverseY", 1));
        Show(("MASK_TEXTURE", 1), ("_MaskRight", .7f), ("_MaskDown", .3f));
        Paint(m =>
        {
            m["IS_MULTI_TEXTURE"] = m["IS_ADDITION_MULTI"] = 1;
            m.Set("_SubTex", noise);
            m.Set("_MultiTintColor", new Color(.4f, .8f, 1));
            m["_ScrollY"] = .3f;
        });
        // The second texture again, now without the switch for adding and with a wave in place of
        // the scrolling.
        Paint(m =>
        {
            m["IS_MULTI_TEXTURE"] = 1;
            m.Set("_SubTex", noise);
            m.Set("_MultiTintColor", new Color(1, .6f, .2f, .8f));
            m["_Frequency"] = 2;
            m["_AmplitudeX"] = .1f;
        });
        // Narrows the main texture to a part, which works because Studio.Show sets that texture
        // before it calls the change.
        Paint(m => m.SetPart("_MainTex", new(.3f, 0, 1, 1)));
        studio.Show("BattleBackgroundShader", monster, m =>
        {
            m["_UVScrollX"] = .2f;
            m.Set("_TintColor", Color.Black);
            m["_TintColorWeight"] = .5f;
        });
        studio.Show("BossBlurShader", monster, m => m["_Strength"] = 1);
        studio.Show("BossZoomShader", monster, m =>
        {
            m["_Strength"] = .5f;
            m["_BasePosX"] = .2f;
        });
        studio.Check("units");
    }

    /// The colour that most pixels have.
    static Color Common(Texture texture)
    {
        // Only opaque pixels count, or a clear background could win. Read as a little-endian
        // number, red is the lowest byte: 0xFF2040A0 gives red 160, green 64 and blue 32. A
        // picture without any opaque pixel has no group to choose from and fails here.
        var pixels = texture.Read();
        uint most = Enumerable
            .Range(0, pixels.Length / 4)
            .Select(i => BitConverter.ToUInt32(pixels, i * 4))
            .Where(c => c >> 24 == 255)
            .GroupBy(c => c)
            .MaxBy(g => g.Count())!
            .Key;
        return Color.FromBytes((byte)most, (byte)(most >> 8), (byte)(most >> 16));
    }

    /// A half-transparent tile covers bodies and not heads; a filter covers floors, shadows and what is behind, not people; the
    /// screen effect shows what it holds and lets others stand over it.
    [Fact]
    public void Order_on_the_field()
    {
        // Three fields in a row, each 164 wide, so the second begins at x = 164 and the third at
        // 328. Heights run from 0 down to -100.
        using var studio = new Studio(3, 1, 164, 100);
        var (shore, figure) = (Studio.Art("shore"), Studio.Art("figure"));
        // Puts up a figure with its feet at x and y. It consists of two views in the same place,
        // body and head, and the change is called for both.
        void Stand(float x, float y, Action<SpriteView, bool> change)
        {
            foreach (bool isHead in (ReadOnlySpan<bool>)[false, true])
            {
                var view = new Node("figure").Add<SpriteView>();
                view.Sprite = new(figure, new(0, 0, 16, 32), new(.5f, 0));
                view.Node.Place = new(x, y, -1);
                // The head comes later in the queue than the body, which leaves room for a tile to
                // be drawn between them.
                view.Material = new(Shader.Named("Vorn/Sprites/FieldCharaEntityShader")) { Queue = isHead ? 2457 : 2455 };
                view.Material["_IsHead"] = isHead ? 1 : 0;
                change(view, isHead);
            }
        }
        // In the open, dark, struck, half clear; then under a veil.
        studio.Show("MapOpaqueTileShader", shore);
        Stand(90, -48, (_, _) => { });
        Stand(110, -48, (v, _) => v.Material.Set("_Filter", new Color(0, 0, 0, .6f)));
        Stand(130, -48, (v, _) =>
        {
            v.Material.Set("_Color", new Color(1, .2f, .2f));
            v.Material["_BlendScale"] = .3f;
        });
        Stand(150, -48, (v, _) => v.Material.Set("_Color", new Color(1, 1, 1, .5f)));
        // 1024 pixels of 32 by 32, green with an alpha of 160 out of 255, so that what it covers
        // still shows through.
        var veil = new Texture("veil", 32, 32, [.. Enumerable.Repeat((byte[])[40, 140, 60, 160], 1024).SelectMany(p => p)]);
        var tile = new Node("veil").Add<SpriteView>();
        tile.Sprite = new(veil, new(0, 0, 32, 32), new(.5f, 0));
        // Spans x from 24 to 56 and y from -60 to -28, so it overlaps the figure that stands at
        // 40, -55.
        tile.Node.Place = new(40, -60, -2);
        tile.Material = new(Shader.Named("MapTransparentTileShader"));
        Stand(40, -55, (_, _) => { });

        // A filter over the second field, and one who stands over it.
        studio.Show("MapOpaqueTileShader", shore);
        // Without this step back the filter would get the third field instead of lying on the
        // second shore.
        studio.Back();
        studio.Show("FilterColorGradation", shore, m =>
        {
            m.Set("_TopColor", new Color(.1f, .1f, .4f, .7f));
            m.Set("_BottomColor", new Color(.9f, .4f, .1f, .4f));
        });
        Stand(164 + 100, -50, (_, _) => { });

        // The screen effect over the third: one figure over it, one who is only in its picture.
        studio.Show("FilterScreenEffectShader", shore, m =>
        {
            m["_UseRaster"] = m["_SepiaRatio"] = 1;
            (m["_Frequency"], m["_Amplitude"], m["_VignetteScale"]) = (3, 3, .8f);
        });
        Stand(328 + 60, -50, (_, _) => { });
        // Differs from its neighbour only in place and in the stencil value, so that value must
        // cause the difference in the sheet.
        Stand(328 + 100, -50, (v, _) => v.Material["_StencilRef"] = 0);
        studio.Check("order");
    }
}
