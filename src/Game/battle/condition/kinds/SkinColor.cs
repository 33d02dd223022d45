/*
 * Recolours the skin of a battle figure through its shader, with colours read from the asset
 * description for one group. Change does the work: Find picks the row for the unit's character,
 * and each colour pair goes into a numbered slot. IsChanged holds the last request, and the same
 * request again does nothing.
 */
using Engine;
using Misc;

namespace Vorn.Battle;

/// <summary>The skin of a figure in other colours, as a group of them is told for each character and trade.</summary>
sealed class SkinColor(string group)
{
    static readonly Prop isEnabled = "_EnableOverrideSkin",
        keyword = "ENABLE_OVERRIDE_SKIN_COLOR";
    /// <summary>
    /// Index 0 belongs to the shader names that end in 1, index 4 to those in 5.
    /// </summary>
    static readonly (Prop Before, Prop After, Prop Weight)[] slots =
    [
        .. Enumerable
            .Range(1, 5)
            .Select(i => ((Prop)$"_TargetSkinColor{i}", (Prop)$"_OverrideSkinColor{i}", (Prop)$"_OverrideSkinWeight{i}")),
    ];

    public bool IsChanged { get; private set; }

    public void Change(BattleUnitData unit, bool isChanged)
    {
        if (IsChanged == isChanged)
            return;
        IsChanged = isChanged;
        if (unit.BattleUnitDataInfo.BattleSpriteEntity?.characterSR is not { } figure || Find(unit) is not { } colors)
            return;
        figure.SetInt(isEnabled, isChanged ? 1 : 0);
        if (isChanged)
            figure.EnableKeyword(keyword);
        else
            figure.DisableKeyword(keyword);
        // The shortest list decides: with three colours before and two after, two slots are set.
        for (int i = 0; i < slots.Length && i < colors.override_color_before.Length && i < colors.override_color_after.Length; i++)
        {
            figure.SetColor(slots[i].Before, Of(colors.override_color_before[i]));
            figure.SetColor(slots[i].After, Of(colors.override_color_after[i]));
            // The colours are written in both directions; the weight of 0 is what takes them back.
            figure.SetFloat(slots[i].Weight, isChanged ? 1 : 0);
        }
    }

    SkinColorData? Find(BattleUnitData unit)
    {
        if (
            unit.GetOwnedCharacterData() is not { } owner
            || Array.Find(MiscAssetDescAccessor.Desc?.skin_color ?? [], g => g.group == group)?.data is not { } all
        )
            return null;
        // A row for character and job goes first; without one, the character's first row serves
        // for whatever job.
        return Array.Find(all, c => c.character_id == owner.characterStatusId && c.job_id == owner.JobId)
            ?? Array.Find(all, c => c.character_id == owner.characterStatusId);
    }

    /// <summary>
    /// From 0 to 255 down to 0 to 1, so 51 becomes 0.2; always opaque.
    /// </summary>
    static Color Of(SkinColorRGB c) => new(c.red / 255f, c.green / 255f, c.blue / 255f, 1);
}
