/*
 * Checks the loading and naming of character pictures and battle effects against a hidden host.
 * The constructor brings up the resource manager and fills small master tables, and the tests then
 * ask the loaders and name providers what follows from those rows. Loading goes on while frames
 * are stepped, so the tests alternate between a loader's polling methods and the host.
 */
using Engine;
using Game.Tests.Data;
using Misc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Tests;

/// What playable characters and acts look like, loaded from the real assets.
[Trait("Speed", "Slow")]
public sealed class CharacterAssetTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });

    public CharacterAssetTests()
    {
        Game.Tests.Data.Title.Use();
        new Node("resources").Add<ResourceManager>();
        // The task is started without being awaited; the three frames after it give it time to go
        // on.
        MiscAssetDescAccessor.Instance.LoadTask().Forget();
        host.Step(3);
        Tables.Fill<Job>("id=1", "id=2");
        Tables.Fill<CharacterStatus>("id=1", "id=2", "id=3");
        Tables.Fill<CharacterAsset>(
            "id=1 character_status_id=1 job_id=1 asset_type=1 asset_name=bc_qelt_p001_j00",
            "id=2 character_status_id=1 job_id=1 asset_type=2 asset_name=fa_qelt_p001",
            "id=3 character_status_id=1 job_id=1 asset_type=1 asset_name=later",
            "id=4 character_status_id=2 job_id=2 asset_type=2 asset_name=fa_qelt_p002"
        );
        Tables.Fill<Condition>("id=1 condition_type=401", "id=2 condition_type=32", "id=3 condition_type=34");
        Tables.Fill<BattleEffectAsset>("id=11 asset_name=effect_hit");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void All_looks_of_a_character_are_loaded_in_portions()
    {
        var loader = new CharacterAssetLoader();
        loader.RequestLoadAssetBundle();
        // Order counts here. One table row yields four body groups, while the third row, "later",
        // has the same character, trade and type and adds none.
        Assert.Equal(
            ["bc_qelt_p001_j00", "bc_qelt_p001_m", "bc_qelt_p001_j00_z", "bc_qelt_p001_j00_o"],
            loader.SpriteList.Keys.Where(g => !g.StartsWith("fa"))
        );
        Assert.Equal(["Default_00", "Ready_00", "WalkL_00", "WalkL_01"], loader.SpriteList["bc_qelt_p001_j00"][..4]);
        int frames = 0;
        // The cap of 50 frames keeps a loader that never finishes from hanging the test; portions
        // left over would show in the counts below.
        while (!loader.PartiallyRequestSprites() && frames++ < 50)
            host.Step();
        host.Until(loader.CheckLoadAssetCompleted, 5);
        Assert.Equal((loader.GetListCount(), loader.GetListCount()), (loader.GetRequestedCount(), loader.GetLoadedCount()));
        Assert.NotNull(ResourceManager.Instance!.GetAssetData<Sprite>("bc_qelt_p001_m", "Default_00"));

        foreach (string group in loader.SpriteList.Keys)
            ResourceManager.Instance.DestroyGroupAsset(group);
        // Each round drops the groups after one portion was requested, so loads are cut off
        // midway. The full load afterwards must still complete.
        for (int i = 0; i < 200; i++) // broken off again and again
        {
            loader.RequestLoadAssetBundle();
            loader.PartiallyRequestSprites();
            foreach (string group in loader.SpriteList.Keys)
                ResourceManager.Instance.DestroyGroupAsset(group);
            host.Step();
        }
        loader.RequestLoadAssetBundle();
        host.Until(loader.PartiallyRequestSprites, 5);
        host.Until(loader.CheckLoadAssetCompleted, 5);
        loader.RequestLoadAssetBundle(); // all of it is there already
        Assert.True(loader.PartiallyRequestSprites() && loader.CheckLoadAssetCompleted());
    }

    /// <summary>
    /// Character 2 has a face row but no body row, and character 1 has no row for trade 2, so both
    /// give an empty name. For character 1 the first of two body rows wins.
    /// </summary>
    [Theory]
    [InlineData(1, 1, false, "bc_qelt_p001_j00")]
    [InlineData(1, 1, true, "fa_qelt_p001")]
    [InlineData(2, 2, false, "")]
    [InlineData(1, 2, true, "")]
    public void Pictures_are_found_by_character_and_trade(int status, int job, bool isFace, string group) =>
        Assert.Equal(group, CharacterAssetNameProvider.GetAssetName(status, job, isFace));

    /// <summary>
    /// Aging keeps the suffix _j00, Frog drops it. Character 3 has no CharacterAsset row and still
    /// gets a name.
    /// </summary>
    [Theory]
    [InlineData(1, ConditionType.Aging, "bc_qelt_p001_j00")]
    [InlineData(1, ConditionType.Frog, "bc_qelt_p001")]
    [InlineData(3, ConditionType.Frog, "bc_brul_p001")]
    public void Who_is_changed_loses_the_clothes_of_his_trade(int status, ConditionType condition, string group) =>
        Assert.Equal(group, Vorn.Battle.BattleProviderManager.GetSerialBattleUtility().GetFormChangeGroupNameBase(status, 1, condition));

    [Theory]
    [InlineData(11, true)]
    [InlineData(404, false)]
    public void An_effect_comes_by_its_row(int id, bool isThere)
    {
        var loader = new EffectAssetLoader();
        loader.Load(id);
        // An id without a row is complete at once, with no effect to show for it; a known one is
        // still pending.
        Assert.Equal(!isThere, loader.IsCompleted());
        // The step sits in the loop's increment, so a frame passes after each UpdateLoad.
        for (int i = 0; i < 3; i++, host.Step())
            loader.UpdateLoad();
        Assert.True(loader.IsCompleted());
        Assert.Equal(isThere, loader.GetEffect() is not null);
    }
}
