using Engine;
using Misc;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>The title's own settings: what they name is there, and a world seen from above has a sky.</summary>
static class SettingsChecks
{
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
        if (file is null)
            yield break;
        MiscAssetDesc settings;
        string? broken = null;
        try
        {
            settings = Json.Read<MiscAssetDesc>(file.Text) ?? new();
        }
        catch (FormatException e)
        {
            (settings, broken) = (new(), e.Message);
        }
        if (broken != null)
        {
            yield return new(file.Path, 0, broken);
            yield break;
        }

        string[] lines = file.Lines;
        Problem At(string value, string text) =>
            new(file.Path, Array.FindIndex(lines, l => l.Contains($"\"{value}\"") || l.Contains($": {value}")) + 1, text);
        IEnumerable<Problem> Assets(string group, IEnumerable<string> keys) =>
            keys.Where(k => !data.Assets.Has(group, k))
                .Select(k =>
                    data.Assets.Has(group)
                        ? At(k, $"'{group}' has no '{k}'{Near.Hint(k, data.Assets.Keys(group))}")
                        : At(group, $"there are no assets '{group}'{Near.Hint(group, data.Assets.Groups)}")
                );
        IEnumerable<Problem> Rows<T>(string name, IEnumerable<int> ids)
            where T : MasterBase, IMasterRow<T> =>
            ids.Where(id => id != 0 && data.All<T>()[id] is null)
                .Select(id =>
                    At(
                        $"{id}",
                        $"{name} {id} leads nowhere, '{T.Table.Name}' has {TableChecks.Nearest(data.All<T>().Select(r => r.PrimaryKey()), id)}"
                    )
                );

        if (settings.corps_order.Length == 0)
            yield return At("corps_order", "'corps_order' is missing: nobody of the party would be seen");
        foreach (string address in settings.online.All.Where(a => a != "" && !Device.IsSafeAddress(a)))
            yield return At(address, $"'{address}' must begin with 'https://'");
        var known = settings.battle_anim_alias_table.Select(a => a.key).ToHashSet();
        foreach (string motion in motions.Where(m => !known.Contains(m)))
            yield return At(
                "battle_anim_alias_table",
                $"'battle_anim_alias_table' has no '{motion}'{Near.Hint(motion, known.Except(motions))}"
            );
        var sky = settings.skybox;
        foreach (
            var problem in (IEnumerable<Problem>)
                [
                    .. settings.loading_anime_settings.SelectMany(l => Assets(l.group, l.sprite_names)),
                    .. settings.battle_extra_params.SelectMany(b => Assets(b.className, [b.fileName])),
                    .. settings
                        .extra_field_resident_sprite_assets.Concat(settings.extra_field_resident_text_assets)
                        .SelectMany(e => Assets(e.group, e.assets)),
                    .. sky.data.SelectMany(s => Assets(sky.group, [s.sprites.skybox, s.sprites.skyfog, s.sprites.fogtex])),
                    .. Rows<ResidentMapobject>(
                        "resident_mapobject_id",
                        [
                            .. settings.crossover_screen_airship_list.Select(a => a.resident_mapobject_id),
                            settings.transportation_two_step_asset_data.up_arrow_resident_mapobject_id,
                            settings.transportation_two_step_asset_data.down_arrow_resident_mapobject_id,
                        ]
                    ),
                    .. Rows<FieldCharacterAsset>("asset_id", settings.resident_characters.Select(c => c.asset_id)),
                    .. Rows<Transportation>(
                        "transportation_id",
                        [
                            .. settings.transportation_unique_speed_scale_list.Select(t => t.transportation_id),
                            .. settings.transportation_messagekey.Select(t => t.transportation_id),
                        ]
                    ),
                ]
        )
            yield return problem;

        foreach (var twice in settings.crossover_screen_airship_list.GroupBy(a => a.resident_mapobject_id).Where(g => g.Count() > 1))
            yield return At("crossover_screen_airship_list", $"thing {twice.Key} flies over two maps; each needs one of its own") with
            {
                Fails = false,
            };
        string[] skies = [.. sky.data.Select(s => s.name)];
        foreach (var map in data.All<Map>().Where(m => data.All<Vorn.Data.Master.Area>()[m.AreaId] is { MapType: 0 }))
            if (!skies.Contains(map.MapName + "_normal"))
                yield return At(
                    "skybox",
                    $"the world '{map.MapName}' has no sky: 'skybox' needs an entry '{map.MapName}_normal'{Near.Hint(map.MapName + "_normal", skies)}"
                );
    }
}
