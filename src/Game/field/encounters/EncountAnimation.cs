using System.Fade;
using Engine;
using Vorn.Map;

namespace Vorn.InGame.Effects;

/// <summary>
/// The way from the map into a battle: a still picture of the map that gives way. Each kind has a template of its own; its controller
/// begins with the trigger "StartAnim"
/// and ends with the state that the template names.
/// </summary>
public abstract partial class EncountAnimation : Component
{
    public const string TemplateAssetName = "EncountTemplate",
        StartTrigger = "StartAnim";

    partial Texture? texture { get; set; }

    /// <summary>All of the picture, one unit a pixel, held at its middle.</summary>
    protected partial Sprite? Sprite { get; private set; }
    protected partial Animator animator { get; set; }

    /// <summary>What shows the picture of the map.</summary>
    protected partial SpriteView screenshotRenderer { get; set; }

    /// <summary>The state at whose end the battle begins.</summary>
    protected string layerAndAnimationName = "end";

    /// <summary>Light comes back on the battle.</summary>
    public Action? DelegateBattleAwake { get; set; }

    /// <summary>The picture belongs to the animation from now on.</summary>
    public virtual void SetTexture(Texture? picture)
    {
        texture = picture;
        if (picture != null)
            Sprite = new(picture, new(0, 0, picture.Width, picture.Height), new(.5f));
    }

    public virtual void SetSettingData(IEntityAccessor? entityAccessor, Node parent) { }

    public virtual void Initialize() => screenshotRenderer.Sprite = Sprite;

    public virtual void StartAnimation() => animator.Fire(StartTrigger);

    /// <summary>True when it is over. The battle is null while it is not there yet.</summary>
    public virtual bool UpdateController(IBattleEncountAccessor? battle) => IsOver;

    /// <summary>Not so when its controller is missing or broken off.</summary>
    public bool HasEnd => animator.Controller?.HasState(layerAndAnimationName) == true;

    public void SetEnabled(bool enable) => Node.Active = enable;

    /// <summary>Called by clips.</summary>
    public void OnAnimationBattleAwake() => DelegateBattleAwake?.Invoke();

    protected bool IsOver => animator.Now is { Time: >= 1 } now && now.Is(layerAndAnimationName);

    /// <summary>How far the clip is, from 0 to 1.</summary>
    protected float Progress => Math.Clamp(animator.Now.Time, 0, 1);

    protected override void OnTeardown()
    {
        DelegateBattleAwake = null;
        Sprite?.Destroy();
        texture?.Destroy();
    }
}

/// <summary>Those whose controller sleeps until they begin, and which begin with the light back on.</summary>
public abstract partial class LitAnimation : EncountAnimation
{
    public override void SetTexture(Texture? picture)
    {
        base.SetTexture(picture);
        animator.Enabled = false;
    }

    public override void StartAnimation()
    {
        animator.Enabled = true;
        FadeManager.Instance?.FadeIn(0, Color.Black);
        base.StartAnimation();
    }
}

/// <summary>The map fades into white, and the white into the battle.</summary>
public sealed partial class WhiteAnimation : LitAnimation
{
    partial SpriteView whitefilterRenderer { get; set; }

    public override void Initialize()
    {
        base.Initialize();
        whitefilterRenderer.Sprite = Sprite;
    }
}
