/*
 * Loads what the numbers in a battle are drawn with, and puts copies of the templates under one of
 * two parents, by the kind of control in use. CreateTask is awaited first; Initialized tells when
 * it is through. The Create methods then go through Make, hand the copy its target and values, and
 * return null where no template or component is found. Clear destroys what stands under the
 * current parent.
 */
using Engine;
using Vorn.Battle;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Makes the numbers over those who fight.</summary>
public sealed partial class DamageViewUIManager : SingletonComponent<DamageViewUIManager>
{
    partial Node keyParent { get; set; }
    partial Node touchParent { get; set; }

    public bool Initialized { get; private set; }
    /// <summary>
    /// Asked anew at each use, so new numbers follow a change of the setting.
    /// </summary>
    Node parent => SystemConfig.Instance.IsTouchGamepadEnabled ? keyParent : touchParent;

    public async Task CreateTask()
    {
        // Taken back first, so that nobody relies on the assets while a second call is loading.
        Initialized = false;
        await LoadDamageViewTask();
        Initialized = true;
    }

    static async Task LoadDamageViewTask()
    {
        AssetLoader[] loaders =
        [
            CreateLoader<Template>(BattleConstants.DamageGroupDamage, "ViewDamage"),
            CreateLoader<Template>(BattleConstants.DamageGroupDamage, BattleConstants.DoomCountAssetName),
            CreateLoader<Template>(BattleConstants.DamageGroupDamage, BattleConstants.DamageFont1),
            CreateLoader<Sprite>(BattleConstants.MissSpriteGroupName, BattleUtility.GetMissSpriteName()),
            CreateLoader<Sprite>(BattleConstants.HitSpriteGroupName, BattleUtility.GetHitSpriteName()),
            CreateLoader<Sprite>(BattleConstants.HitSpriteGroupName, BattleUtility.GetHitsSpriteName()),
        ];
        // The loaders are pushed on from here: each unfinished one gets one UpdateLoad a frame,
        // and the task ends when the last is complete.
        while (!Array.TrueForAll(loaders, l => l.IsCompleted()))
        {
            foreach (var loader in loaders)
                if (!loader.IsCompleted())
                    loader.UpdateLoad();
            await Wait.Frame;
        }
    }

    static AssetLoader CreateLoader<T>(string group, string name)
        where T : class
    {
        var loader = new AssetLoader();
        loader.LoadAsset<T>(group, name);
        return loader;
    }

    public ViewDamageEntity? CreateDamgeView(int damage, bool isRecovery, bool isMiss, Node target)
    {
        var view = Make<ViewDamageEntity>(BattleConstants.DamageGroupDamage, "ViewDamage");
        view?.CreateDamageValue(target, damage, isRecovery, isMiss);
        return view;
    }

    public HitCountEntity? CreateHitCount(int hitCountValue, BattleSpriteEntity? attack, BattleSpriteEntity target)
    {
        var view = Make<HitCountEntity>("hit_count", "HitCount");
        view?.CreateHitCount(attack, target, hitCountValue);
        return view;
    }

    public WaveWriting? CreateWaveWriting(BattleSpriteEntity wave)
    {
        var view = Make<WaveWriting>(BattleConstants.DamageGroupDamage, "WaveWriting");
        view?.LieOver(wave);
        return view;
    }

    T? Make<T>(string group, string name)
        where T : Component => AssetSet.Get<Template>(group, name)?.Copy(parent).Get<T>();

    public void Clear()
    {
        // Goes over a copy, because destroying a number may change Children during the loop.
        foreach (var number in parent.Children.ToArray())
            number.Destroy();
    }
}
