using System.Fade;
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;

namespace Vorn.InGame.Effects;

/// <summary>The way into battles. Whoever begins one sets an animation, shows it, and waits until it is over.</summary>
public sealed partial class EncountEffectManager : SingletonComponent<EncountEffectManager>, IEncountEffectCallback
{
    public const string AssetNameScreenScale = "encount_screenscale",
        AssetNameBoss = "encount_boss",
        AssetNameDungeon = "encount_dungeon",
        AssetNameWhite = "encount_white",
        AssetNameBossEc = "encount_bossec";
    const float kSuspendSeconds = .2f;

    readonly EncountEffectController effectController;

    /// <summary>The battle that loads while the way into it has not even begun.</summary>
    public InstantiateManager? PreLoadInstance { get; private set; }

    public EncountEffectManager() => effectController = new(this);

    protected override void OnUpdate() => effectController.Update();

    /// <summary>The lottery has decided on a fight: its ground and music come ahead of it.</summary>
    public void PreLoadBattleInstances(int monsterPartyId, int backgroundAssetId)
    {
        var instances = PreLoadInstance = new(monsterPartyId, backgroundAssetId);
        instances.Init();
        Run(Load());

        IEnumerator<Wait> Load()
        {
            while (PreLoadInstance == instances && !instances.UpdateLoad(InstantiateManager.LoadCategory.kPreEncount))
                yield return Wait.Frame;
        }
    }

    public void CancelPreLoad() => PreLoadInstance = null;

    /// <summary>The battle that comes now is loaded already.</summary>
    public void HandOver(InstantiateManager loaded) => PreLoadInstance = loaded;

    /// <summary>For the battle, once.</summary>
    public InstantiateManager? TakePreLoaded()
    {
        var loaded = PreLoadInstance;
        PreLoadInstance = null;
        return loaded;
    }

    /// <summary>How much of the map is on the picture, in each direction.</summary>
    public static float GetScreenShotScale(EncountEffect? effect) =>
        effect?.AssetName switch
        {
            AssetNameScreenScale => 2,
            AssetNameBoss => 1.1f,
            _ => 1,
        };

    /// <summary>Bosses need a square, since the picture turns.</summary>
    public static void ScreenShotOverrideChangeSize(
        EncountEffect? effect,
        float cameraHeight,
        float aspect,
        ref float width,
        ref float height,
        ref float orthographicSize
    )
    {
        if (effect?.AssetName == AssetNameBoss)
            (height, orthographicSize) = (width, orthographicSize * aspect);
    }

    public static bool CompareAssetNameBossEc(string assetName) => assetName == AssetNameBossEc;

    public static Template? GetTargetTemplate(int effectId) =>
        MasterManager.GetData<EncountEffect>(effectId) is { AssetName: { Length: > 0 } group }
            ? AssetSet.Get<Template>(group, EncountAnimation.TemplateAssetName)
            : null;

    /// <summary>False when there is no such transition; the battle can begin without one.</summary>
    /// <param name="entityAccessor">Null where there is no map.</param>
    public bool SetAnimation(
        IEntityAccessor? entityAccessor,
        Texture? texture,
        int effectId,
        bool targetVisibility,
        bool useMapBgm,
        Action<EncountAnimation>? created = null
    )
    {
        if (GetTargetTemplate(effectId)?.Copy(Node) is not { } node)
            return false;
        if (node.Get<EncountAnimation>() is not { HasEnd: true } animation)
        {
            Log.Error($"The encounter effect {effectId} is broken, so the fight begins without it");
            node.Destroy();
            return false;
        }
        animation.SetTexture(texture);
        effectController.SetAnimation(animation);
        if (targetVisibility && animation is ScreenScaleAnimation scaling)
            scaling.copyEntity = entityAccessor?.GetPlayerEntity();
        created?.Invoke(animation);
        if (useMapBgm || AudioManager.Instance is not { } audio)
            return true;
        audio.Suspend(BgmChannel.Primary, kSuspendSeconds);
        audio.Suspend(EnvSeChannel.Primary, kSuspendSeconds);
        audio.Suspend(EnvSeChannel.Secondary, kSuspendSeconds);
        return true;
    }

    public void SetSettingData(IEntityAccessor? entityAccessor) =>
        Node.Below<EncountAnimation>(asleep: true)?.SetSettingData(entityAccessor, Node);

    /// <summary>False while it is not ready, or would cover the question whether to quit.</summary>
    public bool Show() => QuitQuestion.Instance is not { IsShown: true } && effectController.Show();

    public void BattleReady(IBattleEncountAccessor accessor) => effectController.BattleReady(accessor);

    public bool IsFinishedAnimation() => effectController.IsCompleted;

    void IEncountEffectCallback.ShowDisplay()
    {
        FadeManager.Instance?.FadeOut(0, Color.White);
        CommonCamera.Instance?.CameraEvent.Node.Active = true;
    }

    void IEncountEffectCallback.AnimationFinished() => CommonCamera.Instance?.CameraEvent.Node.Active = false;

    void IEncountEffectCallback.BattleAwake() => FadeManager.Instance?.FadeIn(0, Color.Black);
}
