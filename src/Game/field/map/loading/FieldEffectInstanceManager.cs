/*
 * Creates particle effects from an asset group's template, stacks them along Y beneath one root
 * node and destroys them by reference count. Init has to come first, since CreateEffect copies
 * into the root it makes. CreateEffect files each new effect under a running id, and the callbacks
 * it hands to the effect lead back to the count of that id. SetupActivate then matches the
 * registered boards to effects by camera id, and Destroy drops the root and the tables together.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>
/// The effects of a map play far away from it, one above the other, each under a camera of its own; things on the map show their pictures. Those that
/// play by themselves are shared.
/// </summary>
public sealed partial class FieldEffectInstanceManager
{
    const float gap = 100;

    readonly LiveMap<int, FieldEffectParticleEntity> createdEffectParticleEntityList = new();
    readonly LiveMap<string, FieldEffectParticleEntity> shareEffectParticleEntityList = new();
    readonly Dictionary<int, int> createdParticleRefCnt = [];
    readonly LiveList<FieldEffectParticleEntity> preActivateList = new();
    int instanceCount;
    partial Node? effectRootTransform { get; set; }

    public void Init(Node rootTransform) => effectRootTransform = new("Effect", rootTransform);

    /// <summary>Null when the group has no effect.</summary>
    public FieldEffectParticleEntity? CreateEffect(string assetGroupName, bool isShareInstance, Wrap wrapMode)
    {
        if (isShareInstance && shareEffectParticleEntityList[assetGroupName] is { } shared)
            return shared;
        if (AssetSet.Get<Template>(assetGroupName, PropertyEffectEntity.AssetNameEffect) is not { } template)
            return null;
        var node = MapManager.Copy("FieldEffectParticleEntity", effectRootTransform!);
        var effect = node.Get<FieldEffectParticleEntity>() ?? node.Add<FieldEffectParticleEntity>();
        // The number goes on rising after Destroy, so an id held from an earlier map does not hit
        // an effect of a later one.
        int id = ++instanceCount;
        effect.Init(template, assetGroupName, id, isShareInstance, wrapMode);
        (effect.OnReferenced, effect.OnReleased) = (() => AddReferenceParticleEffect(id), () => ReleaseParticleEffect(id));
        // The place is sought before the effect enters the list; otherwise it would find itself
        // there and move above its own height.
        node.Place = new(0, FreeHeight(effect.OrthographicSize), 0);
        // Creating counts as no use. Two references need two releases, and a release without any
        // reference brings the count to -1 and destroys the effect too.
        createdParticleRefCnt[id] = 0;
        createdEffectParticleEntityList[id] = effect;
        if (isShareInstance)
            shareEffectParticleEntityList[assetGroupName] = effect;
        return effect;
    }

    /// <summary>The lowest place where no other camera sees it.</summary>
    float FreeHeight(float half)
    {
        float height = half;
        foreach (var other in createdEffectParticleEntityList.Select(e => e.Value).OrderBy(e => e.Node.Place.Y))
        {
            // Heights are middles, and half reaches from there to the edge. With half 50, the
            // first effect lies at 50; the second finds 200 > 0 and goes to 50 + 50 + 100 + 50 =
            // 250. Once the first is gone, 200 <= 200 holds and 50 is free again.
            if (height + half + gap <= other.Node.Place.Y - other.OrthographicSize)
                break;
            height = other.Node.Place.Y + other.OrthographicSize + gap + half;
        }
        return height;
    }

    public FieldEffectParticleEntity? GetEffectParticleEntity(int cameraId) => createdEffectParticleEntityList[cameraId];

    public void AddReferenceParticleEffect(int id)
    {
        if (Knows(id))
            createdParticleRefCnt[id]++;
    }

    /// <summary>The last user takes it along.</summary>
    public void ReleaseParticleEffect(int id)
    {
        // The order matters: after Destroy the missing root ends the call before Knows can log an
        // error, and Knows guards the lookup that would throw for an unknown id.
        if (effectRootTransform is null || !Knows(id) || --createdParticleRefCnt[id] > 0)
            return;
        createdEffectParticleEntityList[id]?.Node.Destroy();
        createdEffectParticleEntityList.Remove(id);
        createdParticleRefCnt.Remove(id);
    }

    bool Knows(int id)
    {
        if (createdParticleRefCnt.ContainsKey(id))
            return true;
        Log.Error($"Invalid Particle Reference:{id}");
        return false;
    }

    /// <summary>Only what something on the map shows is played. When a group of things comes or goes, the others are left as they are.</summary>
    public void SetupActivate(bool groupUpdate)
    {
        var entities = EntityManager.Instance;
        // Last time's effects are taken out first, so that one whose board has gone does not stay
        // registered.
        foreach (var effect in preActivateList)
            entities.UnregisterEntity(effect);
        preActivateList.Clear();
        foreach (var entity in entities.GetRegisterEntityList())
        {
            if (
                entity is not FieldEffectBoardEntity { EffectPlayer.CameraId: var id }
                || createdEffectParticleEntityList[id] is not { } effect
                || preActivateList.Contains(effect)
            )
                continue;
            effect.Show();
            preActivateList.Add(effect);
        }
        if (!groupUpdate)
            foreach (var (_, effect) in createdEffectParticleEntityList)
                if (!preActivateList.Contains(effect))
                    effect.Hide();
        // Registered after the walk over the entities is done, so that the walk does not meet a
        // list that changes beneath it.
        foreach (var effect in preActivateList)
            entities.RegisterEntity(effect);
    }

    public void Destroy()
    {
        effectRootTransform?.Destroy();
        effectRootTransform = null;
        createdEffectParticleEntityList.Clear();
        shareEffectParticleEntityList.Clear();
        createdParticleRefCnt.Clear();
    }
}
