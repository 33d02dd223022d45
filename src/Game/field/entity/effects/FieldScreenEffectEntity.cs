using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

/// <summary>A picture over the whole view, such as darkness, that scenes bring in and take away. A fade-out hides the map behind it.</summary>
public sealed partial class FieldScreenEffectEntity : FieldEntity
{
    public const string AnimFadeOut = "FadeOut",
        AnimFadeIn = "FadeIn";

    /// <summary>How fast it comes, or goes if below 0; 0 is neither.</summary>
    float perSecond;

    public partial SpriteView? SpriteRenderer { get; set; }

    public void SetTexture(Sprite? sprite) => SpriteRenderer?.Sprite = sprite;

    public void SetShader(Shader shader) => SpriteRenderer?.Material.Use(shader);

    public override void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        base.Init(startPosition, layer, startDirection);
        perSecond = 0;
    }

    /// <summary>The time scale is the seconds that it takes.</summary>
    public override void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null)
    {
        if (animName == AnimFadeOut)
            StartFadeOut(timeScale ?? 0);
        else if (animName == AnimFadeIn)
            StartFadeIn(timeScale ?? 0);
    }

    public void StartFadeOut(float duration) => StartFade(1 / duration);

    public void StartFadeIn(float duration) => StartFade(-1 / duration);

    public override bool IsPlayingAnim => perSecond != 0;

    /// <summary>What still runs ends first.</summary>
    void StartFade(float perSecond)
    {
        if (IsPlayingAnim)
            Show(Math.Sign(this.perSecond));
        this.perSecond = perSecond;
    }

    void Show(int end)
    {
        SetAlpha(end > 0 ? 1 : 0);
        perSecond = 0;
    }

    void SetAlpha(float alpha)
    {
        if (SpriteRenderer is { } view)
            view.Color = view.Color.WithAlpha(alpha);
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (!IsPlayingAnim || Clock.Delta == 0 || SpriteRenderer is not { } view)
            return;
        float alpha = view.Color.A + Clock.Delta * perSecond;
        if (alpha is < 0 or > 1)
            Show(Math.Sign(perSecond));
        else
            SetAlpha(alpha);
    }

    /// <summary>Whoever waited for its end waits no more.</summary>
    public override void Hide(float duration)
    {
        FadeOutFinishedCallback = null;
        base.Hide(duration);
    }
}
