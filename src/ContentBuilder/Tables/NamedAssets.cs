/*
 * Lists the asset files that rows of the parsed tables call for, as a group, keys within it and a
 * file ending. Of walks one table after another and yields a NamedAsset for each row, with the
 * table's name and the row's id to trace it back. It is an iterator: nothing is read until
 * somebody enumerates it, and a second enumeration walks the tables again. Rows that share an
 * asset are not merged.
 */
using Vorn.Data.Master;

namespace ContentBuilder.Tables;

/// <summary>What a row asks for: a group of assets, some of its keys, and what kind of files they are.</summary>
sealed record NamedAsset(string Table, int Row, string Group, string[] Keys, string Ending = ".png");

/// <summary>Every asset that tables name: the game waits for it, or cannot go on without it.</summary>
static class NamedAssets
{
    /// <summary>The size of a monster's shadow is free, but it has just one.</summary>
    public static readonly string[] ShadowSizes = ["", "_S", "_M", "_L", "_LL"];

    /// <summary>
    /// CharacterAsset rows of type 2 need the faces, all other types the poses.
    /// </summary>
    static readonly string[] faces = ["Default_00", "Mini_00", "Toad_00", "Pig_00"],
        poses = ["Default_00", "Ready_00", "Damage_00", "Dying_00", "Down_00", "Win_00"];

    public static IEnumerable<NamedAsset> Of(ParsedTables data)
    {
        foreach (var m in data.All<Map>())
            yield return new("map", m.Id, m.AssetName, ["package"], ".json");
        foreach (var f in data.All<FieldCharacterAsset>())
            yield return new("field_character_asset", f.Id, f.AssetName, [f.AssetName.ToUpperInvariant(), "anim_info"], ".json");
        foreach (var e in data.All<BattleEffectAsset>())
            yield return new("battle_effect_asset", e.Id, e.AssetName, ["Prefabs/EffectPrefab"], ".tree");
        foreach (var b in data.All<BattleBackgroundAsset>())
            yield return new("battle_background_asset", b.Id, b.AssetName, ["BgTemplate"], ".tree");
        foreach (var e in data.All<EncountEffect>())
            yield return new("encount_effect", e.Id, e.AssetName, ["EncountTemplate"], ".tree");
        foreach (var g in data.All<GalleryList>())
            yield return new("gallery_list", g.Id, g.AssetGroupName, [g.AssetName]);
        foreach (var h in data.All<HabitatAsset>())
            yield return new("habitat_asset", h.Id, h.AssetGroupName, [h.AssetName]);
        // A speaker without an asset name still yields an entry, but with an empty group and an
        // empty key.
        foreach (var s in data.All<SpeakerAsset>())
            yield return new("speaker_asset", s.Id, s.AssetName == "" ? "" : "common_message", [s.AssetName]);
        foreach (var s in data.All<SeAsset>())
            yield return new("se_asset", s.Id, s.SeName, [s.AssetName], ".bank");
        foreach (var b in data.All<BgmAsset>())
            yield return new("bgm_asset", b.Id, b.BgmName, [b.AssetName], ".bank");
        foreach (var s in data.All<MonsterAiScript>())
            yield return new("monster_ai_script", s.Id, "monster_ai", [s.ScriptName], ".json");
        // Keys come from the postures of the same equipment type: start number 3 gives
        // "Default_03". Distinct drops repeats from postures that start alike, and a type without
        // postures gets no keys.
        foreach (var e in data.All<BattleEquipmentAsset>())
            yield return new(
                "battle_equipment_asset",
                e.Id,
                e.AssetName,
                [
                    .. data.All<EquipmentAssetPosture>()
                        .Where(p => p.EquipmentAssetTypeId == e.TypeId)
                        .Select(p => $"Default_0{p.StartNumber}")
                        .Distinct(),
                ]
            );
        foreach (var c in data.All<CharacterAsset>())
            yield return new("character_asset", c.Id, c.AssetName, c.AssetType == 2 ? faces : poses);
        // The key joins both names in capitals: group "mn_ting" with asset "a", as DerivedRows
        // derives them, asks for "MN_TING_A".
        foreach (var m in data.All<MonsterAsset>())
            yield return new("monster_asset", m.Id, m.GroupName, [$"{m.GroupName}_{m.AssetName}".ToUpperInvariant()]);
    }
}
