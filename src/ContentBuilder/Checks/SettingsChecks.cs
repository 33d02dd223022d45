/*
 * Checks the title's parsed settings against the game data and reports names, ids and addresses
 * that do not fit. All is the way in: it parses the file, builds one instance and runs Values,
 * Assets, Rows and Worlds in that order. Assets and Rows look things up through the two Missing
 * overloads, one for asset keys and one for table ids. A problem gets its line from At, which
 * searches the raw lines of the file for the value and gives 0 when no line has it.
 */
using Engine;
using Misc;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>The title's own settings: what they name is there, and a world seen from above has a sky.</summary>
sealed class SettingsChecks(GameData data, Source file, MiscAssetDesc settings)
{
    /// <summary>
    /// Keys that battle_anim_alias_table must have. Values also uses the list to keep correct keys
    /// out of its hints.
    /// </summary>
    static readonly string[] motions =
    [
        "default",
        "ready",
        "move",
        "backMove",
        "readyRightAttack",
        "rightAttack",
        "readyLeftAttack",
        "leftAttack",
        "readyMagic",
        "skillReady",
        "skillActivate",
        "damage",
        "defend",
        "down",
        "win",
        "dying",
    ];

    public static IEnumerable<Problem> All(GameData data, Source? file)
    {
        // Without a settings file there is nothing to check, so this is no problem in itself.
        if (file is null)
            return [];
        try
        {
            // A read that gives null is checked as a settings object with default values.
            var checks = new SettingsChecks(data, file, Json.Read<MiscAssetDesc>(file.Text) ?? new());
            // The spreads run the lazy sequences here, inside the try. Returned unspread they
            // would run in the caller, where this catch no longer reaches a FormatException.
            return [.. checks.Values(), .. checks.Assets(), .. checks.Rows(), .. checks.Worlds()];
        }
        catch (FormatException e)
        {
            return [new(file.Path, 0, e.Message)];
        }
    }

    /// <summary>In the first line that has the value.</summary>
    Problem At(string value, string text) =>
        new(file.Path, Array.FindIndex(file.Lines, l => l.Contains($"\"{value}\"") || l.Contains($": {value}")) + 1, text);

    IEnumerable<Problem> Values()
    {
        if (settings.corps_order.Length == 0)
            yield return At("corps_order", "'corps_order' is missing: nobody of the party would be seen");
        // An empty address is allowed; only one that is filled in has to pass.
        foreach (string address in settings.online.All.Where(a => a != "" && !Device.IsSafeAddress(a)))
            yield return At(address, $"'{address}' must begin with 'https://'");
        var known = settings.battle_anim_alias_table.Select(a => a.key).ToHashSet();
        // Only keys that are not motions themselves are candidates for the hint: a misspelt
        // 'defnd' in the table can be offered for 'defend', while 'damage', which is right as it
        // stands, cannot.
        foreach (string motion in motions.Where(m => !known.Contains(m)))
            yield return At(
                "battle_anim_alias_table",
                $"'battle_anim_alias_table' has no '{motion}'{Near.Hint(motion, known.Except(motions))}"
            );
    }

    /// <summary>
    /// Each entry pairs a group with the keys it must hold. In battle_extra_params the class name
    /// is the group and the file name the key; the skies take their three sprites from one shared
    /// group.
    /// </summary>
    IEnumerable<Problem> Assets() =>
        [
            .. settings.loading_anime_settings.SelectMany(l => Missing(l.group, l.sprite_names)),
            .. settings.battle_extra_params.SelectMany(b => Missing(b.className, [b.fileName])),
            .. settings
                .extra_field_resident_sprite_assets.Concat(settings.extra_field_resident_text_assets)
                .SelectMany(e => Missing(e.group, e.assets)),
            .. settings.skybox.data.SelectMany(s => Missing(settings.skybox.group, [s.sprites.skybox, s.sprites.skyfog, s.sprites.fogtex])),
        ];

    /// <summary>
    /// If the group exists, the problem stands at the key. If the whole group is absent, it stands
    /// at the group's name instead, once for each key that fails.
    /// </summary>
    IEnumerable<Problem> Missing(string group, IEnumerable<string> keys) =>
        keys.Where(k => !data.Assets.Has(group, k))
            .Select(k =>
                data.Assets.Has(group)
                    ? At(k, $"'{group}' has no '{k}'{Near.Hint(k, data.Assets.Keys(group))}")
                    : At(group, $"there are no assets '{group}'{Near.Hint(group, data.Assets.Groups)}")
            );

    /// <summary>
    /// The names passed along only serve the message; the line is found by searching for the id.
    /// </summary>
    IEnumerable<Problem> Rows()
    {
        var arrows = settings.transportation_two_step_asset_data;
        return
        [
            .. Missing<ResidentMapobject>(
                "resident_mapobject_id",
                [
                    .. settings.crossover_screen_airship_list.Select(a => a.resident_mapobject_id),
                    arrows.up_arrow_resident_mapobject_id,
                    arrows.down_arrow_resident_mapobject_id,
                ]
            ),
            .. Missing<FieldCharacterAsset>("asset_id", settings.resident_characters.Select(c => c.asset_id)),
            .. Missing<Transportation>(
                "transportation_id",
                [
                    .. settings.transportation_unique_speed_scale_list.Select(t => t.transportation_id),
                    .. settings.transportation_messagekey.Select(t => t.transportation_id),
                ]
            ),
        ];
    }

    /// <summary>
    /// An id of 0 points to nothing and passes. Any other id without a row is reported with the
    /// nearest one there is: with rows 3, 7 and 12, id 9 gives 7, and id 5, equally far from 3 and
    /// 7, gives the smaller, 3.
    /// </summary>
    IEnumerable<Problem> Missing<T>(string name, IEnumerable<int> ids)
        where T : MasterBase, IMasterRow<T> =>
        ids.Where(id => id != 0 && data.All<T>()[id] is null)
            .Select(id =>
                At(
                    $"{id}",
                    $"{name} {id} leads nowhere, '{T.Table.Name}' has {TableChecks.Nearest(data.All<T>().Select(r => r.PrimaryKey()), id)}"
                )
            );

    /// <summary>What is seen from above: what flies over it, and its sky.</summary>
    IEnumerable<Problem> Worlds()
    {
        foreach (var twice in settings.crossover_screen_airship_list.GroupBy(a => a.resident_mapobject_id).Where(g => g.Count() > 1))
            yield return At("crossover_screen_airship_list", $"thing {twice.Key} flies over two maps; each needs one of its own") with
            {
                Fails = false,
            };
        string[] skies = [.. settings.skybox.data.Select(s => s.name)];
        // Only maps whose area has MapType 0 need a sky. A map whose area is not found does not
        // match the pattern and is passed over.
        foreach (var map in data.All<Map>().Where(m => data.All<Vorn.Data.Master.Area>()[m.AreaId] is { MapType: 0 }))
            if (!skies.Contains(map.MapName + "_normal"))
                yield return At(
                    "skybox",
                    $"the world '{map.MapName}' has no sky: 'skybox' needs an entry '{map.MapName}_normal'{Near.Hint(map.MapName + "_normal", skies)}"
                );
    }
}
