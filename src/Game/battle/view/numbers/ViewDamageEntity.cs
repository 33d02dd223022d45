using System.Numerics;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>What a hit did, over whom it hit: digits that jump up one after the other and go by themselves.</summary>
public sealed partial class ViewDamageEntity : ViewEntity
{
    const float digitDelay = 1f / 24; // of the jump, from one digit to the next
    const int longest = 4; // the first digit of so many jumps at once

    partial Node? targetTransform { get; set; }
    bool isBattleViewPos;
    int damageValue;
    float lift;
    partial Animator? animator { get; set; }
    readonly LiveList<Sprite> sprites = new(); // 0 to 9

    /// <summary>Its children are the digits, the last one first.</summary>
    partial Node template { get; set; }
    Material? material = null;
    Action? endAnimationDelegate;

    /// <summary>The highest number that it has digits for.</summary>
    public int Highest => (int)Math.Min(int.MaxValue, Math.Pow(10, template.Children.Length) - 1);
    public int Value => damageValue;

    protected override void OnWake() => animator = Node.Below<Animator>(asleep: true);

    public void CreateDamageValue(Node target, int damage, bool isRecovery, bool isMiss)
    {
        targetTransform = target;
        UpdatePosition();
        damageValue = (int)Math.Min(Math.Abs((long)damage), Highest);
        material?.Set("_Color", isRecovery ? BattleConstants.RecoveryColor : Color.White);
        int digits = 0;
        if (isMiss)
            Show(digits++, AssetSet.Get<Sprite>("miss_sprite", BattleUtility.GetMissSpriteName()));
        else
            for (int rest = damageValue; digits == 0 || rest > 0; rest /= 10)
                Show(digits++, sprites[rest % 10]);
        if (isMiss && SystemConfig.Instance.Language == Language.Zht)
            Node.Scale *= new Vector3(.8f, .8f, 1);
        for (int i = digits; i < template.Children.Length; i++)
            template.Children[i].Active = false;
        float step = template.Children is [var last, var before, ..] ? last.Place.X - before.Place.X : 0;
        template.Place = new(-step * (template.Children.Length - digits) / 2, 0, 0);
        if (animator is { } jump)
            jump.Play(jump.Now.Path, Math.Max(0, longest - digits) * digitDelay);
    }

    void Show(int slot, Sprite? sprite)
    {
        if (template.Children[slot].Get<Picture>() is not { } picture)
            return;
        (picture.Sprite, picture.Material) = (sprite, material);
        picture.TakeNativeSize();
        picture.Node.Active = true;
    }

    /// <summary>Follows in the units of the battle itself, for a view that is no canvas.</summary>
    public void SetBattleView(bool isBattleView) => isBattleViewPos = isBattleView;

    /// <summary>Over the head, so that it hides no face.</summary>
    public void Raise(float height)
    {
        lift = height;
        UpdatePosition();
    }

    /// <summary>Large monsters hide less of it half a digit higher.</summary>
    public void EnemyPositionMove() => template.Place += new Vector3(0, (template.Children[0].Box?.Measured.Y ?? 0) / 2, 0);

    protected override void OnLateUpdate()
    {
        UpdatePosition();
        if (animator is { IsRunning: true, Now: { Name: not 0, Time: < 1 } })
            return;
        (endAnimationDelegate, var end) = (null, endAnimationDelegate);
        end?.Invoke();
        Node.Destroy();
    }

    void UpdatePosition()
    {
        if (targetTransform is not { } target)
            return;
        var place = target.WorldPlace + new Vector3(0, lift, 0);
        if (isBattleViewPos)
            Node.Place = place with { Z = 0 };
        else
            Node.WorldPlace = new(GetUIPos(MathF.Round(place.X), MathF.Round(place.Y)), 0);
    }
}
