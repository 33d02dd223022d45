/*
 * Draws a member's conditions over one figure. Show tints the figure and then goes through the
 * drawn conditions, switching each sign on or off and placing it by posture. The signs are made
 * together at the first need and used again; sign i belongs to entry i of the drawn conditions, so
 * both must keep the same order.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What can be the matter with somebody, drawn on the figure: fog before the eyes, bubbles, skulls, and the grey of stone.</summary>
sealed partial class FigureTroubles(Picture figure)
{
    const int standing = 1,
        kneeling = 2;
    static readonly Color stone = Color.FromBytes(150, 156, 170);
    static readonly ConditionType[] drawn = [ConditionType.Blind, ConditionType.Poison, ConditionType.Venom];
    static readonly MasterIndex<CharacterAssetPosture, (int, int)> postures = new(r => (r.BattleEffectAssetId, r.TypeId));

    readonly LiveList<Picture> signs = new();

    public void Show(OwnedCharacterData? member, bool isKneeling, bool isFallen)
    {
        var troubles = member?.Parameter.CurrentConditionList ?? [];
        var stones = SystemConfig.Instance.GetMenuConditionTypes();
        // The tint does not depend on isFallen, while the signs below are hidden for the fallen.
        // Without a member the list is empty and the figure turns white.
        figure.Color = troubles.Exists(c => stones.Contains((ConditionType)c.ConditionType)) ? stone : Color.White;
        for (int i = 0; i < drawn.Length; i++)
        {
            var trouble = isFallen ? null : troubles.Find(c => c.ConditionType == (int)drawn[i]);
            if (trouble is not null && signs.Count == 0)
                Make();
            if (signs.Count == 0 || signs[i] is not { } sign)
                continue;
            sign.Node.Active = trouble is not null;
            // The condition's effect asset and the posture form the key: asset 7 on a kneeling
            // figure looks up (7, 2). Without a matching row the offset is zero.
            var posture = postures.First((trouble?.BattleEffectAssetId ?? 0, isKneeling ? kneeling : standing));
            sign.Box.Offset = new(posture?.MenuXPosition ?? 0, posture?.MenuYPosition ?? 0);
        }
    }

    /// <summary>As wide as the figure. Most people are well, so they are made when they are first needed.</summary>
    void Make()
    {
        foreach (var trouble in drawn)
        {
            var sign = new Node($"{trouble}", figure.Node).Add<Picture>();
            sign.TakesHits = false;
            sign.Sprite = UIResourceLoader.Get<Sprite>(UIResourceLoader.GroupName.ConditionEffect, $"{trouble}");
            float width = figure.Box.Measured.X;
            sign.Box.Tie(Anchor.Center);
            // Keeps the sprite's proportions: for a figure 200 wide, a sprite of 100 by 50 becomes
            // 200 by 100. Max avoids a division by zero.
            sign.Box.Resize(new Vector2(width, width * sign.NativeSize.Y / Math.Max(1, sign.NativeSize.X)));
            signs.Add(sign);
        }
    }
}
