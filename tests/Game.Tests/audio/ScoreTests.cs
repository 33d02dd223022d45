/*
 * Listens to every bank in the music folder and compares loudness between pieces, then checks that
 * each row of the music table leads to an existing "_original" asset. The first test plays the
 * banks straight through the mixer, without the game's audio manager. The second loads the table
 * and asset descriptions before it asks for assets, and it changes a shared setting that has to be
 * put back.
 */
using ContentBuilder.Music;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Management.Audio;

namespace Vorn.Tests;

/// All music as players get it.
[Trait("Speed", "Slow")]
public sealed class ScoreTests
{
    [Fact]
    public void Nothing_clips_or_clicks_and_fights_are_louder_than_nights()
    {
        using var host = new Host(new() { Hidden = true });
        var levels = new Dictionary<string, double>();
        foreach (string file in Directory.GetFiles(Path.Combine(Assets.Folder, "music"), "*.bank"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            using var bank = new SoundBank(File.ReadAllBytes(file));
            Engine.Mixer.Play(bank);
            // Five seconds more than the piece lasts, so that a looping bank is heard beyond the
            // point where it starts again.
            var heard = Ear.Listen(bank.Length + 5);
            Assert.True(heard.Max(Math.Abs) < 0.95f, $"{name} clips");
            // Samples of the two channels alternate, so even places make one channel and odd
            // places the other.
            levels[name] = Loudness.Of([
                [.. heard.Where((_, i) => i % 2 == 0)],
                [.. heard.Where((_, i) => i % 2 == 1)],
            ]);
            if (!bank.Loops)
                continue;
            // The second difference of a jump stands out from the music around it.
            int seam = (int)(bank.Length * Engine.Mixer.Rate);
            Assert.True(Bend(heard, seam - 200, seam + 200) < 1.5f * Bend(heard, seam - 20000, seam + 20000) + 0.005f, $"{name} clicks");
        }
        Assert.True(levels.Count >= 11);
        string told = string.Join(", ", levels.Select(l => $"{l.Key} {l.Value:0.0}"));
        Assert.True(levels.Values.Max() - levels.Values.Min() < 8, told);
        Assert.True(levels["battle"] > levels["town"] + 1 && levels["town"] > levels["pale"] + 1, told);
        // "battle_original" is held against "battle" and may differ by less than 2. A name without
        // the suffix meets itself and differs by 0. A version without its counterpart fails on the
        // missing key.
        foreach (var (name, level) in levels)
            Assert.True(Math.Abs(level - levels[name.Replace("_original", "")]) < 2, told);
    }

    [Fact]
    public void Every_piece_has_the_version_of_an_old_machine()
    {
        using var host = new Host(new() { Hidden = true });
        new Node("resources").Add<ResourceManager>();
        MasterManager.SetMaster(MasterBase.Parse<BgmAsset>(File.ReadAllText(Path.Combine(Assets.Folder, "master/bgm_asset.csv"))));
        // The loading is not awaited here; the host's steps below let it go on before assets are
        // asked for.
        MiscAssetDescAccessor.Instance.LoadTask().Forget();
        host.Step(3);
        SystemConfig.Instance.BgmType = AudioManager.BgmType.Original;
        try
        {
            foreach (var row in MasterManager.GetList<BgmAsset>())
            {
                var asset = AssetInstance.Get(AudioType.BGM, row.Id);
                Assert.Equal(row.AssetName + "_original", asset.AssetName);
                Assert.True(Assets.Exists(Assets.Table.Find(asset.GroupName, asset.AssetName)!), asset.AssetName);
            }
        }
        finally
        {
            // The setting belongs to a shared instance and would otherwise reach later tests, even
            // after a failure.
            SystemConfig.Instance.BgmType = AudioManager.BgmType.Vorn;
            AssetInstance.RemoveBgm();
        }
    }

    /// <summary>
    /// Largest second difference in the first channel, counted in frames of two samples. 0.1, 0.2,
    /// 0.3 gives 0, while 0, 0, 1 gives 1. It reads two frames back, so from must be at least 2,
    /// and an empty range throws.
    /// </summary>
    static float Bend(float[] s, int from, int to) =>
        Enumerable.Range(from, to - from).Max(i => Math.Abs(s[i * 2] - 2 * s[i * 2 - 2] + s[i * 2 - 4]));
}
