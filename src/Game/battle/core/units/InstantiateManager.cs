/*
 * Queues the assets of one battle, polls them until they are loaded, and copies templates into
 * scene nodes. Load records a key with its group and asset name and puts a loader into the list of
 * its category; the UpdateLoad calls drive those loaders, and GetAsset and Instantiate look the
 * asset up by the same key. Init has to come after the enemy party is set, because background,
 * music and script are read from it. At the end, DestroySceneObject removes the nodes made here
 * and UnloadAllAssets releases the assets recorded under the keys.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.InGame.Effects;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>All that one battle loads, and the figures and the ground that are made of it.</summary>
public sealed partial class InstantiateManager
{
    /// <summary>The ground and the music may come while the way into the battle is still playing.</summary>
    public enum LoadCategory
    {
        kPreEncount,
        kPreEngage,
        kGeneral,
    }

    const string figures = "chara_battle",
        BackgroundTemplateName = "BgTemplate",
        minds = "monster_ai",
        usualMind = "sc_ai_template";

    /// <summary>
    /// Maps a key to where its asset lies. An entry is made when loading is requested, so its
    /// presence doesn't mean that the asset is there yet; GetAsset asks ResourceManager for that.
    /// </summary>
    readonly Dictionary<string, (string Group, string Asset)> loadRescouceDictionary = [];
    readonly LiveList<Node> instantiatedSceneObjects = new();
    /// <summary>
    /// Indexed by the number of a LoadCategory, 0 to 2, so it needs one list for each member of the
    /// enum, in the same order.
    /// </summary>
    readonly List<IAssetLoadTask>[] loadTaskList =
    [
        [],
        [],
        [],
    ];
    /// <summary>
    /// The ground to put into the scene once a category has finished loading; 0 means that none is
    /// waiting.
    /// </summary>
    int battleBackGroundLoadId;

    public BattlePlayerInstanceData battlePlayerInstanceData { get; }
    public BattleEnemyInstanceData? battleEnemyInstanceData { get; private set; }
    public int battleBackGroundAssetId { get; private set; }

    /// <summary>What the way into the battle has begun to load is taken over.</summary>
    public static InstantiateManager Create(int monsterPartyId, int backgroundAssetId)
    {
        // A preloaded manager is returned as it is: neither argument is looked at, and Init isn't
        // run on it here.
        if (EncountEffectManager.Instance?.TakePreLoaded() is { } preloaded)
            return preloaded;
        var instances = new InstantiateManager(monsterPartyId, backgroundAssetId);
        instances.Init();
        return instances;
    }

    public InstantiateManager(int monsterPartyId, int battleBackGroundAssetId)
    {
        battlePlayerInstanceData = new(
            UserDataManager.Instance.GetOwnedCharactersClone(false),
            UserDataManager.Instance.GetCorpsListClone()
        );
        SetMonstarParty(monsterPartyId);
        this.battleBackGroundAssetId = battleBackGroundAssetId;
    }

    public void Init()
    {
        // An id of 0 asks for the party's own ground. Without a party it stays 0, and
        // LoadBackground logs an error if no row has that id.
        if (battleBackGroundAssetId == 0)
            battleBackGroundAssetId = battleEnemyInstanceData?.GetBackgroundId() ?? 0;
        LoadBackground(battleBackGroundAssetId, LoadCategory.kPreEncount);
        CreateBattleCharaBase();
        CreateBGM();
        LoadEnemyAssets();
        LoadEventScript();
    }

    public void SetMonstarParty(int monsterPartyId)
    {
        // An unknown id leaves the enemy data null, so whatever reads the party must cope with
        // null.
        battleEnemyInstanceData = MasterManager.GetData<MonsterParty>(monsterPartyId) is { } party ? new(party) : null;
        if (battleEnemyInstanceData is null)
            Log.Error($"There is no monster party {monsterPartyId}");
    }

    public MonsterParty? GetMonsterParty() => battleEnemyInstanceData?.monsterParty;

    public int GetBackGroundId() => battleBackGroundAssetId;

    public void LoadBackground(int id, LoadCategory category)
    {
        if (MasterManager.GetData<BattleBackgroundAsset>(id) is { } ground)
            Load<Template>(Ground(id), ground.AssetName, BackgroundTemplateName, category);
        else
            Log.Error($"Battle Background Asset Error id=>{id}");
    }

    static string Ground(int id) => $"backGround{id}";

    public void CreateBattleCharaBase()
    {
        Load<Template>("playerBase", figures, "BattlePlayer", LoadCategory.kGeneral);
        Load<Template>("enemyBase", figures, "BattleEnemy", LoadCategory.kGeneral);
        Load<Template>("viewDamage", "view_damage", "ViewDamage", LoadCategory.kGeneral);
        Load<Template>("hitCount", "hit_count", "HitCount", LoadCategory.kGeneral);
    }

    public void CreateBGM()
    {
        // Music goes through AudioManager and gets no key, so GetAsset can't find it and
        // UnloadAllAssets leaves it alone. An id of 0 or less, a missing party or a missing
        // AudioManager means no task.
        if (GetMonsterParty()?.BattleBgmAssetId is > 0 and var music && AudioManager.Instance is { } audio)
            loadTaskList[(int)LoadCategory.kPreEncount].Add(audio.RequestLoadBGMAsset(music));
    }

    public void LoadEventScript()
    {
        // The common script is requested for every battle, so that GetScript has something to fall
        // back on when the party names none or its row is missing.
        Load<TextAsset>("usualScript", "common_battle_script", "sc_b_none", LoadCategory.kGeneral);
        int id = GetMonsterParty()?.ScriptNameId ?? 0;
        if (id == 0)
            return;
        if (MasterManager.GetData<Script>(id) is { } script)
            Load<TextAsset>("script", "battle_script", script.ScriptName, LoadCategory.kGeneral);
        else
            Log.Error($"There is no script {id} for monster party {GetMonsterParty()!.Id}");
    }

    public TextAsset? GetScript() => GetAsset<TextAsset>("script") ?? GetUsualScript();

    /// <summary>That of all fights without one of their own.</summary>
    public TextAsset? GetUsualScript() => GetAsset<TextAsset>("usualScript");

    public TextAsset? GetEnemyAIScript(int monsterId) => GetAsset<TextAsset>(Mind(monsterId));

    static string Mind(int monsterId) => $"battleAI_{monsterId}";

    /// <summary>A key is loaded once, whoever asks for it again.</summary>
    public void Load<T>(string key, string groupName, string assetName, LoadCategory category)
        where T : class
    {
        // A repeated key returns here even if group, asset or category differ: the first request
        // decides where the asset comes from and which list waits for it. Keys must therefore be
        // distinct for each asset, as in backGround7 for ground 7.
        if (!loadRescouceDictionary.TryAdd(key, (groupName, assetName)))
            return;
        var loader = new AssetLoader();
        loader.LoadAsset<T>(groupName, assetName);
        loadTaskList[(int)category].Add(loader);
    }

    public T? GetAsset<T>(string key)
        where T : class =>
        loadRescouceDictionary.TryGetValue(key, out var asset) && ResourceManager.Instance!.IsExist(asset.Group, asset.Asset)
            ? ResourceManager.Instance.GetAssetData<T>(asset.Group, asset.Asset)
            : null;

    public static bool GetContainsAsset(string groupName, string assetName) => ResourceManager.Instance!.IsExist(groupName, assetName);

    /// <summary>Once a frame, until it is true.</summary>
    public bool UpdateLoad() => UpdateLoad(LoadCategory.kGeneral) && UpdateLoad(LoadCategory.kPreEncount);

    /// <summary>
    /// Advances the tasks of one category and tells whether all had finished before this call. A
    /// task that completes during its own UpdateLoad is noticed only at the next call, so even a
    /// quick load can yield false once; an empty list yields true at once. The overload without
    /// arguments asks for kGeneral and, only when that is true, for kPreEncount, so kPreEngage has
    /// to be polled through this one.
    /// </summary>
    public bool UpdateLoad(LoadCategory category)
    {
        var tasks = loadTaskList[(int)category];
        bool isDone = true;
        foreach (var task in tasks)
        {
            if (task.IsCompleted())
                continue;
            task.UpdateLoad();
            isDone = false;
        }
        if (!isDone)
            return false;
        tasks.Clear();
        if (battleBackGroundLoadId is not 0 and var ground)
        {
            // Cleared before the ground is made, so that later polls, which also get here with an
            // empty list, don't make it again.
            battleBackGroundLoadId = 0;
            InstantiateBackGround(ground);
        }
        return true;
    }

    /// <summary>Another ground; it is seen as soon as it is there.</summary>
    public void CreateBackGround(int bgId, LoadCategory category)
    {
        battleBackGroundLoadId = bgId;
        LoadBackground(bgId, category);
        UpdateLoad();
    }

    public void InstantiateBackGround(int bgId)
    {
        if (BattlePlugManager.Instance.EffectEntityController.EffectController?.BattleBackgroundController is not { } grounds)
            return;
        // The old ground is taken to be the first child, so it has to go before the new copy is
        // attached to the same parent.
        var parent = grounds.GetViewParentTransfrom();
        if (parent is { Children.Length: > 0 })
            parent.Children[0].Destroy();
        Instantiate(Ground(bgId), parent);
        grounds.StartAnimation();
    }

    public Node? Instantiate(string key, Node? parent)
    {
        // A key that was never requested gives null silently; one that was requested but isn't in
        // ResourceManager is logged as well.
        if (!loadRescouceDictionary.TryGetValue(key, out var asset))
            return null;
        if (GetAsset<Template>(key) is not { } template)
        {
            Log.Error($"The template {asset.Group}/{asset.Asset} of the battle was not found");
            return null;
        }
        var node = template.Copy(parent);
        // Remembered so that DestroySceneObject can remove it together with the rest.
        instantiatedSceneObjects.Add(node);
        return node;
    }

    public void DestroySceneObject()
    {
        foreach (var node in instantiatedSceneObjects)
            node.Destroy();
        instantiatedSceneObjects.Clear();
    }

    public void UnloadAllAssets()
    {
        // Assets that aren't present are skipped. Clearing the keys afterwards lets Load accept
        // them again; with the old entries it would return without loading.
        foreach (var (group, asset) in loadRescouceDictionary.Values)
            if (GetContainsAsset(group, asset))
                ResourceManager.Instance!.DestroyAsset(group, asset);
        loadRescouceDictionary.Clear();
    }
}
