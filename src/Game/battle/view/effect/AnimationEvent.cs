using System.Globalization;
using Engine;
using Vorn.Systems.Camera;

namespace Vorn.Battle;

/// <summary>What a figure's own clips can call: a light that pulses over it, and a shaking picture.</summary>
public sealed partial class AnimationEvent : Component
{
    static readonly Prop first = "_Color1",
        second = "_Color2",
        weight = "_ColorWeight",
        speed = "_ColorSpeed";

    public Color color1 = new(0, .69f, .973f),
        color2 = new(0, .02f, .49f);
    partial BattleSpriteEntity? battleSpriteEntity { get; set; }
    Material? Look => battleSpriteEntity?.characterSR.material;

    public void Init(BattleSpriteEntity battleSpriteEntity) => this.battleSpriteEntity = battleSpriteEntity;

    /// <param name="text">Red, green and blue of both colours, parted by spaces.</param>
    public void PlayDamageColor(string text)
    {
        var n = Array.ConvertAll(text.Split(' '), s => float.TryParse(s, CultureInfo.InvariantCulture, out float f) ? f : float.NaN);
        if (n.Length < 6 || n.Contains(float.NaN))
        {
            Log.Error("AnimationEvent Error:カラーの設定に失敗しました。 / This is no colour");
            return;
        }
        (color1, color2) = (new(n[0], n[1], n[2]), new(n[3], n[4], n[5]));
        Look?.Set(first, color1);
        Look?.Set(second, color2);
    }

    public void SetDamageColorWeight(float value) => Look?[weight] = value;

    public void SetDamageColorSpeed(float value) => Look?[speed] = value;

    /// <param name="type">A Shaker.Type by its number: clips know no others.</param>
    public void Shaker(int type, float seconds) => Systems.Camera.Shaker.Bind(s => s.Play((Shaker.Type)type, seconds));

    public void StopShaker() => Systems.Camera.Shaker.Bind(s => s.Stop());

    protected override void OnTeardown() => SetDamageColorWeight(0);
}
