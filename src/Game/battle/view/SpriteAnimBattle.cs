using System.Numerics;
using Engine;
using Misc;
using Vorn.Entity;

namespace Vorn.Battle;

/// <summary>Plays the poses of a member of the party, and turns the picture round.</summary>
public sealed partial class SpriteAnimBattle : SpriteAnimBase
{
    public const float SinglePlayAnimTime = 1.2f;

    Vector3 shadowBasePosition,
        shadowAdjustPosition;
    bool isAppear;

    partial EntityMeshRenderer? entityMeshRenderer { get; set; }
    partial EntityMeshRenderer? shadow { get; set; }

    /// <summary>Turned round, whatever the pose.</summary>
    public bool IsDrawReverseHorizon { get; set; }

    /// <summary>By the names of their pictures.</summary>
    public LiveMap<string, Sprite> battleCharaSpriteList { get; } = new();

    /// <summary>Called with true while the picture is turned round.</summary>
    public Action<bool>? OnReverse { get; set; }

    public void Init(EntityMeshRenderer characterMesh, EntityMeshRenderer? shadowMesh)
    {
        Init(null);
        (entityMeshRenderer, shadow, IsDrawReverseHorizon) = (characterMesh, shadowMesh, false);
        (shadowBasePosition, shadowAdjustPosition) = (shadowMesh?.Node.Place ?? default, default);
    }

    /// <summary>Makes the poses of these pictures, by the title's table.</summary>
    public void SetupSpriteAnimation(IReadOnlyDictionary<string, Sprite?> spriteList)
    {
        battleCharaSpriteList.Clear();
        foreach (var (name, picture) in spriteList)
            battleCharaSpriteList[name] = picture;
        foreach (var pose in MiscAssetDescAccessor.Desc?.battle_anim_alias_table ?? [])
            AddPose(pose.key, pose.names);
    }

    /// <summary>A pose of pictures that the member has; false, and a line in the log, when one is missing.</summary>
    public bool AddPose(string key, IEnumerable<string> names)
    {
        LiveList<Sprite> frames = new();
        foreach (string name in names)
        {
            if (battleCharaSpriteList[name] is not { } frame)
            {
                Log.Warn($"There is no picture {name} for the pose {key}");
                return false;
            }
            frames.Add(frame);
        }
        AddAnimList(key, frames);
        return true;
    }

    public override void Play(string selectedKey) => Begin(selectedKey, SinglePlayAnimTime, false);

    public override void LoopPlay(string selectedKey) => Begin(selectedKey, DefaultAnimTime, true);

    void Begin(string key, float length, bool loops)
    {
        if (!animList.ContainsKey(key))
        {
            if (animList.Count > 0)
                Log.Warn($"There is no pose {key}"); // none at all: the pictures are still on their way
            return; // the former one stays
        }
        (AnimTime, SelectedKey) = (length, key);
        Begin(loops);
    }

    public override void SetSprite(Sprite? sprite) => entityMeshRenderer?.Sprite = sprite;

    /// <summary>Who walks back looks ahead, in place of over the shoulder.</summary>
    public void SetIsAppear(bool value) => isAppear = value;

    public void SetShadowAdjustPosition(Vector3 offset)
    {
        shadowAdjustPosition = offset;
        PlaceShadow();
    }

    public override void UpdateAnim()
    {
        if (!IsInit || !IsPlay || entityMeshRenderer is not { } figure)
            return;
        float x =
            SelectedKey == "Custom" ? figure.Node.Scale.X
            : SelectedKey == CharacterMotionStructure.KeyBackMove && !isAppear ? -1
            : 1;
        if (IsDrawReverseHorizon)
            x = SelectedKey == "Custom" ? -MathF.Abs(x) : -x;
        if (figure.Node.Scale is var scale && scale.X * x < 0) // an effect may have made him larger
            figure.Node.Scale = scale with { X = -scale.X };
        PlaceShadow();
        OnReverse?.Invoke(x < 0);
        base.UpdateAnim();
    }

    void PlaceShadow()
    {
        if (shadow is not { } below)
            return;
        var place = shadowBasePosition + shadowAdjustPosition;
        if (entityMeshRenderer is { Node.Scale.X: < 0 })
            place.X = -(place.X + 1);
        if (below.Node.Place != place)
            below.Node.Place = place;
    }
}
