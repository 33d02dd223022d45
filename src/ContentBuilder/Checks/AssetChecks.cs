using Vorn.Data.Master;
namespace ContentBuilder.Checks;

/// <summary>Every asset that a table names is there: the game waits for it, or cannot go on without it.</summary>
static class AssetChecks
{
    public static IEnumerable<Problem> Named(GameData data)
    {
        foreach (var m in data.All<Map>()) if (Lacks(data, m.AssetName, "package") is { } why) yield return data.Wrong(m, why);
        foreach (var f in data.All<FieldCharacterAsset>().Where(f => f.AssetName != "")) if (Lacks(data, f.AssetName, f.AssetName.ToUpperInvariant(), "anim_info") is { } why) yield return data.Wrong(f, why);
        foreach (var o in data.All<Mapobject>().Where(o => o.AssetName != ""))
            if (!data.Assets.Has(o.AssetName, "Default_00") && !data.Assets.Has(o.AssetName, "Prefabs/EffectPrefab") && Lacks(data, o.AssetName, o.AssetName.ToUpperInvariant(), "anim_info") is { } why) yield return data.Wrong(o, why);
        foreach (var e in data.All<BattleEffectAsset>().Where(e => e.AssetName != "")) if (Lacks(data, e.AssetName, "Prefabs/EffectPrefab") is { } why) yield return data.Wrong(e, why);
        foreach (var b in data.All<BattleBackgroundAsset>().Where(b => b.AssetName != "")) if (Lacks(data, b.AssetName, "BgTemplate") is { } why) yield return data.Wrong(b, why);
        foreach (var e in data.All<EncountEffect>().Where(e => e.AssetName != "")) if (Lacks(data, e.AssetName, "EncountTemplate") is { } why) yield return data.Wrong(e, why);
        foreach (var g in data.All<GalleryList>()) if (Lacks(data, g.AssetGroupName, g.AssetName) is { } why) yield return data.Wrong(g, why);
        foreach (var h in data.All<HabitatAsset>()) if (Lacks(data, h.AssetGroupName, h.AssetName) is { } why) yield return data.Wrong(h, why);
        foreach (var s in data.All<SpeakerAsset>().Where(s => s.AssetName != "")) if (Lacks(data, "common_message", s.AssetName) is { } why) yield return data.Wrong(s, why);
        foreach (var s in data.All<MonsterAiScript>()) if (Lacks(data, "monster_ai", s.ScriptName) is { } why) yield return data.Wrong(s, why);

        foreach (var e in data.All<BattleEquipmentAsset>().Where(e => e.AssetName != ""))
        {
            string[] sprites = [.. data.All<EquipmentAssetPosture>().Where(p => p.EquipmentAssetTypeId == e.TypeId).Select(p => $"Default_0{p.StartNumber}").Distinct()];
            if (Lacks(data, e.AssetName, sprites) is { } why) yield return data.Wrong(e, why);
        }
        foreach (var c in data.All<CharacterAsset>().Where(c => c.AssetName != ""))
            if (Lacks(data, c.AssetName, c.AssetType == 2 ? ["Default_00", "Mini_00", "Toad_00", "Pig_00"] : ["Default_00", "Ready_00", "Damage_00", "Dying_00", "Down_00", "Win_00"]) is { } why) yield return data.Wrong(c, why);
        foreach (var m in data.All<MonsterAsset>())
        {
            string group = m.GroupName.ToUpperInvariant();
            if (Lacks(data, m.GroupName, $"{group}_{m.AssetName}") is { } why) yield return data.Wrong(m, why);
            if (shadows.Count(s => data.Assets.Has(m.GroupName, $"{group}_Shadow{s}")) != 1) yield return data.Wrong(m, $"'{m.GroupName}' needs one shadow, {group}_Shadow, with _S, _M, _L, _LL or nothing behind it");
        }
    }

    static readonly string[] shadows = ["", "_S", "_M", "_L", "_LL"];

    static string? Lacks(GameData data, string group, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            if (!data.Assets.Has(group, key)) return data.Assets.Has(group) ? $"'{group}' has no '{key}'{Near.Hint(key, data.Assets.Keys(group))}" : $"there are no assets '{group}'{Near.Hint(group, data.Assets.Groups)}";
        return null;
    }
}
