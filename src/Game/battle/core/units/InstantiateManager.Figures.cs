/*
 * Loads the pictures of monsters and members and builds the figures that carry them. Monster
 * assets are loaded first under keys made from the asset row, and CreateEnemy and InitEnemyEntity
 * later fetch them by the same keys, so both sides must form keys through the same helpers.
 * Members take another way: their motions are read from the asset set when the figure is made or
 * changes form. A missing picture gives a size of 0 by 0 and does not stop the battle.
 */
using System.Numerics;
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Condition;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Utility;

namespace Vorn.Battle;

// Those who fight, as they look.
partial class InstantiateManager
{
    /// <summary>
    /// Endings a shadow picture's name may carry; LoadMonsterSprite tries each of them after the
    /// bare name.
    /// </summary>
    static readonly string[] typeTagList = ["_S", "_M", "_L", "_LL"];

    public void LoadEnemyAssets()
    {
        // Without monster data the loop runs over an empty array, and nothing is loaded.
        foreach (var enemy in battleEnemyInstanceData?.GetMonsterDatum() ?? [])
            LoadEnemyAsset(enemy.Monster);
    }

    public void LoadEnemyAsset(Monster monster)
    {
        LoadMonsterChangeSpriteFromConditions();
        LoadMonsterSprite(monster.MonsterAssetId);
        string? mind = MasterManager.GetData<MonsterAiScript>(monster.ScriptId)?.ScriptName;
        if (mind is null)
            Log.Error($"record is not found [scriptID->{monster.ScriptId}]");
        // A monster without a script record still gets a mind: the error is logged and usualMind
        // is loaded under its key.
        Load<TextAsset>(Mind(monster.Id), minds, mind ?? usualMind, LoadCategory.kGeneral);
    }

    /// <summary>What monsters can be turned into.</summary>
    public void LoadMonsterChangeSpriteFromConditions()
    {
        // An id of 0 means that the condition has no monster picture of its own, so it is skipped.
        foreach (var form in ConditionDefine.ImageChangeConditions)
            if (ConditionUtility.GetMonsterAssetIdFromCondition(form) is not 0 and var id)
                LoadMonsterSprite(id);
    }

    public void LoadMonsterSprite(int monsterAssetId)
    {
        if (MasterManager.GetData<MonsterAsset>(monsterAssetId) is not { } row)
        {
            Log.Error($"Monster Asset Error id=>{monsterAssetId}");
            return;
        }
        Load<Sprite>(Figure(row), row.GroupName, row.PictureName, LoadCategory.kGeneral);
        // Asked for first because most rows need not have this picture, and InitEnemyEntity copes
        // without it.
        if (GetContainsAsset(row.GroupName, OtherSide(row)))
            Load<Sprite>("enemyAsset_" + OtherSide(row), row.GroupName, OtherSide(row), LoadCategory.kGeneral);
        string shadow = Shadow(row);
        // For a group "abc" this tries ABC_Shadow, then ABC_Shadow_S, _M, _L and _LL. Whichever
        // exists is stored under the one key enemyAsset_ABC_Shadow, so GetShadowSprite needs to
        // know nothing of the ending.
        foreach (string name in typeTagList.Select(tag => shadow + tag).Prepend(shadow))
            if (GetContainsAsset(row.GroupName, name))
                Load<Sprite>("enemyAsset_" + shadow, row.GroupName, name, LoadCategory.kGeneral);
    }

    /// <summary>Of the few that have one.</summary>
    static string OtherSide(MonsterAsset row) => row.GroupName.ToUpperInvariant() + "_B";

    static string Shadow(MonsterAsset row) => row.GroupName.ToUpperInvariant() + "_Shadow";

    static string Figure(MonsterAsset row) => "enemyAsset_" + row.PictureName;

    public Sprite? GetEnemySprite(MonsterAsset row) => GetAsset<Sprite>(Figure(row));

    public Sprite? GetShadowSprite(MonsterAsset row) => GetAsset<Sprite>("enemyAsset_" + Shadow(row));

    public BattlePlayerEntity CreatePlayer(int characterStatusId, int jobId, int corpsIndex, Node? parent)
    {
        var entity = Figure<BattlePlayerEntity>("playerBase", parent);
        var motions = LoadPlayerMotions(characterStatusId, jobId, ConditionType.Non);
        (entity.characterStatusId, entity.jobId, entity.corpsIndex) = (characterStatusId, jobId, corpsIndex);
        entity.SetAnimSprite(motions);
        // The first picture that exists sets the size for all motions; the shadow is then measured
        // by its own sprite.
        var (width, height) = SizeOf(First(motions));
        entity.Init(width, height, default, default, true);
        (width, height) = SizeOf(entity.shadow?.Sprite);
        entity.shadow?.Init(width, height);
        return entity;
    }

    /// <summary>All pictures of a member, by what he does in them.</summary>
    public static IReadOnlyDictionary<string, Sprite?> LoadPlayerMotions(int characterStatusId, int jobId, ConditionType conditionType)
    {
        string group =
            conditionType != ConditionType.Non
                ? AssetUtility.GetCharacterGroupNameFromCondition(
                    BattleProviderManager.GetSerialBattleUtility().GetFormChangeGroupNameBase(characterStatusId, jobId, conditionType),
                    conditionType,
                    isFace: false
                )
                : CharacterAssetNameProvider.GetAssetName(characterStatusId, jobId);
        // Every motion name gets an entry, with null where the group has no such picture. Looking
        // up a known name therefore does not fail, but its value must be tested.
        return CharacterAssetLoader.Instance.MotionNames.ToDictionary(
            name => name,
            name => GetContainsAsset(group, name) ? AssetSet.Get<Sprite>(group, name) : null
        );
    }

    /// <summary>A member becomes a frog, or himself again; what he does goes on.</summary>
    public static void ChangePlayerMotions(BattlePlayerEntity entity, int characterStatusId, int jobId, ConditionType conditionType)
    {
        var motions = LoadPlayerMotions(characterStatusId, jobId, conditionType);
        var (width, height) = SizeOf(First(motions));
        entity.SpriteChangeInit(width, height, default, default);
        var anim = entity.spriteAnimBattle;
        // Read before SetAnimSprite swaps the pictures, so that the running loop can be taken up
        // again from these values.
        var (key, isLoop, time) = (anim.SelectedKey, anim.IsLoop, anim.AnimTime);
        entity.SetAnimSprite(motions);
        // A motion that plays only once is not started again here.
        if (!isLoop)
            return;
        anim.LoopPlay(key);
        // Set after LoopPlay, so that the saved time holds whatever starting the loop does to it.
        anim.AnimTime = time;
    }

    public BattleEnemyEntity CreateEnemy(Monster monster, Node? parent)
    {
        var entity = Figure<BattleEnemyEntity>("enemyBase", parent);
        InitEnemyEntity(entity, monster.MonsterAssetId);
        entity.monsterAssetId = monster.MonsterAssetId;
        entity.isFrontDrawing = MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, 3);
        return entity;
    }

    public void InitEnemyEntity(BattleEnemyEntity entity, int monsterAssetId)
    {
        // Without a row the figure stays exactly as it was.
        if (MasterManager.GetData<MonsterAsset>(monsterAssetId) is not { } row)
            return;
        var (sprite, shadow) = (GetEnemySprite(row), GetShadowSprite(row));
        var otherSide = GetAsset<Sprite>("enemyAsset_" + OtherSide(row));
        entity.HasOtherSide = otherSide is not null;
        // A turned figure shows its other side if there is one, else the usual picture. This comes
        // before measuring, so that width and height belong to the picture shown.
        if (entity.IsTurned)
            sprite = otherSide ?? sprite;
        var (width, height) = SizeOf(sprite);
        entity.Init(
            width,
            height,
            new Vector2(row.FaceXPosition, row.FaceYPosition),
            new Vector2(row.MouthXPosition, row.MouthYPosition),
            false
        );
        entity.SetSprite(sprite);
        (width, height) = SizeOf(shadow);
        entity.shadow?.Init(width, height);
        entity.SetShadowSprite(shadow);
        // Comes last, when the shadow has both its size and its picture.
        entity.SettingShadow();
    }

    public void InitEnemyEntityFromCondition(BattleEnemyEntity entity, ConditionType conditionType)
    {
        // Changes only how the figure looks: monsterAssetId is not written here, so it still names
        // the monster's own asset.
        if (ConditionUtility.GetMonsterAssetIdFromCondition(conditionType) is not 0 and var id)
            InitEnemyEntity(entity, id);
    }

    /// <summary>Whoever has no figure yet fights unseen; nothing waits for him.</summary>
    T Figure<T>(string key, Node? parent)
        where T : BattleSpriteEntity, new()
    {
        // If nothing can be instantiated, an empty node takes the same key and parent, and the
        // component is added when the node lacks it. The caller thus gets an entity in either
        // case.
        var node = Instantiate(key, parent) ?? new Node(key, parent);
        return node.Get<T>() ?? node.Add<T>();
    }

    /// <summary>
    /// The casts cut off any fraction, and no sprite counts as 0 by 0.
    /// </summary>
    static (int, int) SizeOf(Sprite? sprite) => sprite is null ? (0, 0) : ((int)sprite.Area.Width, (int)sprite.Area.Height);

    /// <summary>
    /// Skips motions without a picture; null comes back only if none has one.
    /// </summary>
    static Sprite? First(IReadOnlyDictionary<string, Sprite?> motions) => motions.Values.FirstOrDefault(s => s != null);
}
