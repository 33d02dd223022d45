/*
 * Compares the assets that table rows name with the groups and keys of the address book, and
 * yields a problem for each row that lacks something. Lacks does the lookup and words the fault;
 * Named decides which keys a row needs.
 */
using ContentBuilder.Tables;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Every asset that a table names is there.</summary>
static class AssetChecks
{
    public static IEnumerable<Problem> Named(GameData data)
    {
        foreach (var named in NamedAssets.Of(data.Parsed).Where(a => a.Group != ""))
            if (Lacks(data, named.Group, named.Keys) is { } why)
                yield return data.Wrong(named.Table, named.Row, why);
        // An object is content with any of three forms. For the name "door" that is "Default_00",
        // or "Prefabs/EffectPrefab", or "DOOR" together with "anim_info"; only the lack of the
        // last form is worded.
        foreach (var o in data.All<Mapobject>().Where(o => o.AssetName != ""))
            if (
                !data.Assets.Has(o.AssetName, "Default_00")
                && !data.Assets.Has(o.AssetName, "Prefabs/EffectPrefab")
                && Lacks(data, o.AssetName, o.AssetName.ToUpperInvariant(), "anim_info") is { } why
            )
                yield return data.Wrong(o, why);
        // Exactly one size of shadow must be there: none is as wrong as two. A monster whose group
        // is missing is passed over here.
        foreach (var m in data.All<MonsterAsset>())
            if (
                data.Assets.Has(m.GroupName)
                && NamedAssets.ShadowSizes.Count(s => data.Assets.Has(m.GroupName, $"{m.GroupName.ToUpperInvariant()}_Shadow{s}")) != 1
            )
                yield return data.Wrong(
                    m,
                    $"'{m.GroupName}' needs one shadow, {m.GroupName.ToUpperInvariant()}_Shadow, with _S, _M, _L, _LL or nothing behind it"
                );
    }

    /// <summary>
    /// Gives null if all keys are there, or else tells of the first missing one only. A group that
    /// is missing altogether gets its own text, with a hint from the names of groups instead of
    /// keys.
    /// </summary>
    static string? Lacks(GameData data, string group, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            if (!data.Assets.Has(group, key))
                return data.Assets.Has(group)
                    ? $"'{group}' has no '{key}'{Near.Hint(key, data.Assets.Keys(group))}"
                    : $"there are no assets '{group}'{Near.Hint(group, data.Assets.Groups)}";
        return null;
    }
}
