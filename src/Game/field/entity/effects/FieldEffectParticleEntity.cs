/*
 * Runs a copy of an effect template and has the template's camera draw it into a render target,
 * which EffectMaterial carries to the boards. Init builds all this and leaves the node inactive;
 * Show wakes it. PlayEffect sets the number of runs and calls Begin, and UpdateEntity then
 * advances the time, asks IsOver, and either begins again or stops. Users are not counted here:
 * AddReference and Release just call whoever has set the callbacks.
 */
using Engine;

namespace Vorn.Entity.Field;

/// <summary>Plays an effect out of sight, under a camera of its own, and gives its picture to all boards that show it.</summary>
public sealed partial class FieldEffectParticleEntity : FieldEntity, IEffectPlayer
{
    static readonly Prop mainTex = "_MainTex",
        builtInTime = "_BuiltInTime",
        elapsed = "_ElapsedSec";

    [MayBeEmpty]
    readonly LiveList<Particles> particleArray = new();

    [MayBeEmpty]
    readonly LiveList<Renderer> renderers = new();
    /// <summary>
    /// Runs to play before it stops; 0 is without end.
    /// </summary>
    int loopLimit;
    /// <summary>
    /// Grows while the effect plays. Begin does not set it back, so the materials see one time that
    /// runs on across repeats.
    /// </summary>
    float elapsedSec;
    bool isPlaying,
        playOnAwake;
    string animationKey = "";

    partial SceneCamera? renderCamera { get; set; }
    partial Animator? animator { get; set; }
    partial Node? effectEntityInstance { get; set; }
    partial RenderTarget? picture { get; set; }

    /// <summary>How the picture is drawn; boards get a copy.</summary>
    public Material? EffectMaterial { get; set; }
    public int CameraId { get; set; }
    public int LoopCount { get; private set; }
    public string AssetGroupName { get; set; } = "";

    /// <summary>One user less, or more.</summary>
    public Action? OnReleased { get; set; }
    public Action? OnReferenced { get; set; }
    public float OrthographicSize => renderCamera?.HalfHeight ?? 0;

    public override int GetUpdateAttribute() =>
        EntityUpdateAttribute.Field | EntityUpdateAttribute.Message | EntityUpdateAttribute.FieldReady;

    public void Release() => OnReleased?.Invoke();

    public void AddReference() => OnReferenced?.Invoke();

    /// <summary>
    /// Includes the material that boards are cloned from. Boards that exist already have their own
    /// clone and are not reached this way.
    /// </summary>
    public override void ManipulateMaterial(Action<Material, int> lambda)
    {
        base.ManipulateMaterial(lambda);
        if (EffectMaterial is { } material)
            lambda(material, 0);
    }

    public void Init(Template effectTemplate, string assetGroupName, int cameraId, bool isAutoPlaying, Wrap wrapMode)
    {
        var effect = effectEntityInstance = effectTemplate.Copy(Node);
        AssetGroupName = assetGroupName;
        CameraId = cameraId;
        playOnAwake = isAutoPlaying;
        // For example "smoke_a" gives "A_SMOKE_A"; the invariant form keeps the key the same under
        // any system language.
        animationKey = "A_" + assetGroupName.ToUpperInvariant();
        animator = effect.Below<Animator>(asleep: true);
        effect.Gather(particleArray, asleep: true);
        effect.Gather(renderers, asleep: true);
        // Must match the camera's mask below, or the picture stays empty.
        foreach (var renderer in renderers)
            renderer.Node.Layer = Layer.Effect;
        foreach (var particles in particleArray)
            particles.Material[builtInTime] = 0;

        renderCamera = effect.Below<SceneCamera>(asleep: true)
            ?? throw new InvalidOperationException($"The effect {assetGroupName} has no camera");
        // One dot for each unit of the camera's height: a half height of 64 gives 128 by 128.
        // Boards take their size in units from these dots.
        int side = (int)(renderCamera.HalfHeight * 2);
        picture = renderCamera.Target = new($"effect {assetGroupName}", side, side) { Wrap = wrapMode };
        renderCamera.Mask = 1 << (int)Layer.Effect;
        // A material set before Init is cloned, so that putting the picture in does not change the
        // one that was handed over.
        EffectMaterial = (Material?)EffectMaterial?.Clone() ?? new(Shader.Named("Vorn/FieldEffectBoardShader"));
        EffectMaterial.Set(mainTex, picture);
        Node.Active = false;
        // This does not set isPlaying, so UpdateEntity counts nothing until PlayEffect has run.
        effect.Active = isAutoPlaying;
    }

    public void PlayEffect(int loopLimit)
    {
        LoopCount = 0;
        // Comes before the limit is worked out, because the animator is asked below whether its
        // present state loops, and that must be the state just started.
        Begin();
        // A request for 3 gives 3. With -1 or 0, an effect that loops gets 0, without end, and one
        // that does not gets 1.
        this.loopLimit =
            loopLimit > 0 || animator is { Now.Loops: true } || particleArray.Find(p => p.Loops) != null ? Math.Max(0, loopLimit) : 1;
    }

    void Begin()
    {
        // Switched off first, since switching on what is already on would not start it anew.
        effectEntityInstance?.Active = false;
        // Without an instance the right side is not evaluated, so isPlaying does not become true.
        effectEntityInstance?.Active = isPlaying = true;
        animator?.Play(animationKey);
        animator?.Refresh();
    }

    public void StopEffect() => effectEntityInstance?.Active = isPlaying = false;

    /// <summary>At the beginning only what plays by itself.</summary>
    public void PlayEffectIfNeed(bool isInit)
    {
        if (!isPlaying && (playOnAwake || !isInit))
            PlayEffect(-1);
    }

    public bool IsPlayingEffect() => isPlaying;

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (!isPlaying)
            return;
        elapsedSec += Clock.Delta;
        foreach (var particles in particleArray)
            particles.Material[elapsed] = elapsedSec;
        // Without a limit LoopCount stays 0. With a limit of 2, the first end makes it 1 and
        // begins again, the second makes it 2 and stops.
        if (loopLimit == 0 || !IsOver())
            return;
        if (++LoopCount < loopLimit)
            Begin();
        else
            StopEffect();
    }

    /// <summary>What loops holds nothing up.</summary>
    bool IsOver()
    {
        if (animator is { Now: { Loops: true } or { Time: < 1, Name: not 0 } })
            return false;
        // Particles that loop are passed over, as they would never finish by themselves.
        foreach (var particles in particleArray)
            if (!particles.Loops && particles.IsPlaying)
                return false;
        return true;
    }

    public void Show()
    {
        Node.Active = true;
        if (playOnAwake)
            PlayEffectIfNeed(false);
    }

    public void Hide()
    {
        // Stopping clears isPlaying, without which the next Show would take the effect for running
        // and not start it.
        StopEffect();
        Node.Active = false;
    }

    /// <summary>Stands still, with the present picture; it may be one that was not drawn yet.</summary>
    public void Pause(bool forceDraw)
    {
        foreach (var particles in particleArray)
            particles.Pause();
        // Must come before the camera's node is switched off.
        if (forceDraw)
            renderCamera?.Draw();
        renderCamera?.Node.Active = false;
    }

    public void Resume()
    {
        // Particles that had ended rather than paused are not started again.
        foreach (var particles in particleArray)
            if (particles.IsPaused)
                particles.Play();
        renderCamera?.Node.Active = true;
    }

    public override void SelectedTargetEntity() => Resume();

    public override void RemovedTargetEntity() => Pause(false);

    protected override void OnTeardown()
    {
        // The picture belongs to this entity; boards merely show it.
        picture?.Destroy();
        base.OnTeardown();
    }
}
