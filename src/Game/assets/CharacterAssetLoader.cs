/*
 * Builds one flat list of group and key pairs for every character, job and shape-changing
 * condition, then has ResourceManager load them with a limit on how many are under way.
 * RequestLoadAssetBundle must come first, since it fills the list and sets the point to start
 * from. After that PartiallyRequestSprites is stepped until it answers true, and
 * CheckLoadAssetCompleted until the whole list is complete. Both judge by ResourceManager's answer
 * for each pair, so a load that failed counts as finished and can't hold up the wait.
 */
using Engine;
using Misc;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Condition;
using Vorn.Management;
using Vorn.Systems.Utility;

namespace Vorn.Data;

/// <summary>Loads all that the playable characters can look like in battles and lists, a portion in each frame.</summary>
public sealed partial class CharacterAssetLoader
{
    const string DefaultFace = "Default_00";

    static readonly Kept<CharacterAssetLoader> own = new(static () => new());
    public static CharacterAssetLoader Instance => own.Value;

    /// <summary>
    /// The most pictures under way at once: with 8 processors, 128.
    /// </summary>
    readonly int loadProcessNum = Environment.ProcessorCount * 16;
    /// <summary>
    /// Keys by group. It is not emptied between calls, so a group keeps the keys it got first.
    /// </summary>
    readonly OrderedMap<string, string[]> spriteList = [];
    /// <summary>
    /// Asked for, but not complete at the last look.
    /// </summary>
    readonly List<(string Group, string Key)> partialLoadingList = [];
    (string Group, string Key)[] spriteRequestList = [];
    /// <summary>
    /// countRequested is the index in spriteRequestList of the next picture to ask for, not a tally
    /// of requests made.
    /// </summary>
    int countRequested,
        countLoaded;

    /// <summary>The pictures of all movements in a battle.</summary>
    public IReadOnlyList<string> MotionNames { get; private set; } = [];

    static ResourceManager Resources => ResourceManager.Instance!;

    public static bool GetContainsAsset(string groupName, string assetName) => Resources.IsExist(groupName, assetName);

    /// <summary>Works out what there is to load; the loading itself is <see cref="PartiallyRequestSprites"/>.</summary>
    public void RequestLoadAssetBundle()
    {
        MotionNames = [.. (MiscAssetDescAccessor.Desc?.battle_anim_alias_table ?? []).SelectMany(a => a.names).Distinct()];
        var known = MasterManager.GetList<Condition>().Select(c => (ConditionType)c.ConditionType).ToHashSet();
        // Only conditions that the master table has and that change the picture, in the order of
        // ImageChangeConditions.
        ConditionType[] forms = [.. ConditionDefine.ImageChangeConditions.Where(known.Contains)];
        // Conditions without a face of their own give "" and drop out; Frog, for one, adds
        // "Toad_00".
        string[] faces = [DefaultFace, .. forms.Select(CharacterAssetNameProvider.GetConditionMotionName).Where(name => name != "")];
        foreach (var status in MasterManager.GetList<CharacterStatus>())
        foreach (var job in MasterManager.GetList<Job>())
            AddLooks(status.Id, job.Id, forms, faces);

        spriteRequestList = [.. spriteList.SelectMany(group => group.Value.Select(key => (group.Key, key)))];
        partialLoadingList.Clear(); // a preload that was broken off left some behind
        // Starts at the first picture that is not complete: if the first 120 of 500 are there, at
        // 120. Complete ones further on are asked for again, which only joins the load they
        // already have.
        int missing = Array.FindIndex(spriteRequestList, IsMissing);
        (countRequested, countLoaded) = (missing < 0 ? spriteRequestList.Length : missing, 0);
    }

    void AddLooks(int statusId, int jobId, ConditionType[] forms, string[] faces)
    {
        string group = CharacterAssetNameProvider.GetAssetName(statusId, jobId);
        // Without a figure, the changed forms and the face are skipped, too.
        if (group == "")
            return;
        Add(group, MotionNames);
        var rules = BattleProviderManager.GetSerialBattleUtility();
        foreach (var form in forms)
            Add(
                AssetUtility.GetCharacterGroupNameFromCondition(
                    rules.GetFormChangeGroupNameBase(statusId, jobId, form),
                    form,
                    isFace: false
                ),
                MotionNames
            );

        string face = SystemConfig.Instance.IsFaceImage() ? CharacterAssetNameProvider.GetAssetName(statusId, jobId, isFace: true) : "";
        if (face == "")
            return;
        // Kappa has a face group of its own with just the default key; the other changed faces are
        // keys within the normal face group.
        if (forms.Contains(ConditionType.Kappa))
            Add(AssetUtility.GetCharacterGroupNameFromCondition(face, ConditionType.Kappa, isFace: true), [DefaultFace]);
        Add(face, faces);
    }

    /// <summary>The first list for a group counts; what nobody has drawn is left out.</summary>
    void Add(string group, IEnumerable<string> keys)
    {
        // Keys must be checked here, because IsMissing later throws for a key that its group
        // lacks.
        if (!spriteList.ContainsKey(group))
            spriteList[group] = [.. keys.Where(key => GetContainsAsset(group, key))];
    }

    /// <summary>Once a frame, until it answers that everything has been asked for.</summary>
    public bool PartiallyRequestSprites()
    {
        // Finished loads leave first, so that their places can be filled in this same frame.
        UpdatePartialLoad();
        for (; partialLoadingList.Count < loadProcessNum && countRequested < spriteRequestList.Length; countRequested++)
        {
            var (group, key) = spriteRequestList[countRequested];
            Resources.RequestLoadAssetBundle<Sprite>(group, key);
            partialLoadingList.Add((group, key));
        }
        // Room left over means that the list ran out. If the last request just fills the limit,
        // the answer is false until a load finishes.
        return partialLoadingList.Count < loadProcessNum;
    }

    public void UpdatePartialLoad() => partialLoadingList.RemoveAll(static sprite => !IsMissing(sprite));

    /// <summary>Once a frame, until all of it is there.</summary>
    public bool CheckLoadAssetCompleted()
    {
        // Counts the whole list afresh, whoever loaded the pictures; an empty list is complete at
        // once.
        countLoaded = spriteRequestList.Count(sprite => !IsMissing(sprite));
        return countLoaded == spriteRequestList.Length;
    }

    static bool IsMissing((string Group, string Key) sprite) => !Resources.CheckLoadAssetCompleted(sprite.Group, sprite.Key);
}
