/*
 * Composes a hit count from digit pictures and a translated word, and sets it beside the target.
 * CreateHitCount does it all in one pass: digits grow leftwards from zero, the word is adjusted
 * for the language, and then parent is shifted to centre both. Nothing is updated afterwards, so
 * the view does not follow a moving target.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>How many blows of an attack hit, beside whom they hit. Whoever made it takes it away.</summary>
public sealed partial class HitCountEntity : ViewEntity
{
    partial Node parent { get; set; }
    readonly LiveList<Sprite> sprites = new(); // 0 to 9
    partial Picture hitText { get; set; }
    readonly LiveList<Picture> numRenderers = new(); // the last digit first
    Material? material = null;

    public void CreateHitCount(BattleSpriteEntity? attacker, BattleSpriteEntity target, int count)
    {
        var bounds = BattleCursorUtility.BoundsOf(target);
        // The count stands on the attacker's side; a missing attacker is taken to stand at 0.
        bool isFromRight = (attacker?.Node.WorldPlace.X ?? 0) > target.Node.WorldPlace.X;
        Node.WorldPlace = new(GetUIPos(isFromRight ? bounds.Right : bounds.X, bounds.Y + bounds.Height / 2), 0);

        float left = 0;
        for (int i = 0, rest = count; i < numRenderers.Count; i++, rest /= 10)
        {
            if (numRenderers[i] is not { } digit)
                continue;
            digit.Node.Active = i == 0 || rest > 0;
            if (!digit.Node.Active)
                continue;
            Show(digit, sprites[rest % 10]);
            // Offsets mark the middle of a digit. For 12 with digits 8 wide, the 2 lies at -4 and
            // the 1 at -12, and left ends at 16.
            digit.Box.Offset = new(-left - digit.NativeSize.X / 2, digit.Box.Offset.Y);
            left += digit.NativeSize.X;
        }

        Show(hitText, AssetSet.Get<Sprite>("hit_sprite", count > 1 ? BattleUtility.GetHitsSpriteName() : BattleUtility.GetHitSpriteName()));
        float dot = hitText.PixelSize;
        // Must come before the centring, which reads the word's offset and scale. The changes
        // build on present values, so they count on one call for each view.
        switch (SystemConfig.Instance.Language)
        {
            case Language.Fr or Language.It or Language.Ru:
                hitText.Box.Offset -= new Vector2(0, dot);
                break;
            case Language.Th:
                hitText.Node.Scale *= new Vector3(.8f, .8f, 1);
                break;
            case Language.Pt:
                hitText.Box.Offset -= new Vector2(dot, 0);
                break;
        }
        // With left 16 and a word 20 wide at 2, the whole runs from -16 to 22 and moves by -3.
        // Truncating keeps whole units.
        parent.Place = parent.Place with
        {
            X = MathF.Truncate((left - hitText.Box.Offset.X - hitText.NativeSize.X * hitText.Node.Scale.X) / 2),
        };
    }

    void Show(Picture picture, Sprite? sprite)
    {
        (picture.Sprite, picture.Material) = (sprite, material);
        picture.TakeNativeSize();
    }
}
