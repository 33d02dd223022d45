/*
 * Reads the sources once more into one GameData and runs every rule over it. Most rules need
 * nothing but that data and stand in a list; those that also need sources, the built folder or the
 * owners of addresses are called by name in All. The engine's log is silent meanwhile.
 */
using ContentBuilder.Assets;
using ContentBuilder.Maps;
using ContentBuilder.Messages;
using ContentBuilder.Scripts;
using ContentBuilder.Tables;

namespace ContentBuilder.Checks;

/// <summary>Looks through all that was built for what would make the game hang, crash or play wrongly.</summary>
static class Check
{
    /// <summary>
    /// A new rule that needs only the data has to be entered here to run. The order decides only
    /// the order in which problems are yielded, as a rule gets nothing from the ones before it.
    /// </summary>
    static readonly Func<GameData, IEnumerable<Problem>>[] rules =
    [
        TableChecks.References,
        TableChecks.Messages,
        TableChecks.Commas,
        TableChecks.Gaps,
        TableChecks.EqualIds,
        RuleChecks.Constants,
        RuleChecks.NewGame,
        RuleChecks.Functions,
        RuleChecks.Abilities,
        RuleChecks.Conditions,
        RuleChecks.Innate,
        ItemChecks.Contents,
        ItemChecks.NothingWorn,
        ItemChecks.CalculationKeys,
        ItemChecks.Shops,
        PartyChecks.Growth,
        PartyChecks.Jobs,
        MonsterChecks.Monsters,
        MonsterChecks.Parties,
        TextChecks.Placeholders,
        TextChecks.Marks,
        TextChecks.Speakers,
        TextChecks.Translations,
        TextChecks.Talk,
        TextChecks.Letters,
        TextChecks.Names,
        AssetChecks.Named,
        MapChecks.Maps,
        MapChecks.Objects,
        ScriptChecks.Minds,
        EffectChecks.Numbers,
    ];

    public static IEnumerable<Problem> All(Sources sources, string folder, AddressBook assets, IReadOnlyDictionary<string, string> owners)
    {
        var sink = Engine.Log.Sink;
        // The sink belongs to the whole process, so this silences every thread until it is put
        // back.
        Engine.Log.Sink = _ => { };
        try
        {
            var unheard = new Output(""); // what is wrong with the writing itself was told when it was built
            // Parsed from the sources again, because jobs whose results were reused did not run in
            // this build and left no data behind. Tables and messages need the scripts, texts and
            // maps too, not just the CSV files.
            var data = new GameData(
                TableConverter.Read(
                    sources.Take("master/*.csv"),
                    unheard,
                    sources.Take(".script"),
                    sources.Take(".tsv"),
                    sources.Take(".map"),
                    sources.Take("monsters/*.beast")
                ),
                MessageConverter.Read(
                    [.. sources.Take(".tsv"), .. sources.Take("master/*.csv")],
                    MessageConverter.Spoken(sources),
                    unheard
                ),
                assets,
                [.. sources.Take(".map").Select(m => new MapFile(m, unheard))],
                [.. sources.Take(".legend").Select(l => new Legend(l, unheard))],
                [.. sources.Take(".script").Select(s => new ScriptFile(s))]
            );
            // The list is filled before the method returns, and that matters: rules written as
            // iterators would otherwise run only when the caller reads them, with the log no
            // longer silent. The files for the settings and the same words may be missing, in
            // which case their checks get null.
            return
            [
                .. rules.SelectMany(rule => rule(data)),
                .. EffectChecks.End(data, [.. sources.Take(".tree"), .. sources.Take(".style"), .. sources.Take(".anim")]),
                .. SettingsChecks.All(data, sources.Take("misc/serial_misc_assets.json").FirstOrDefault()),
                .. WordChecks.All(data, sources.Take("misc/same_words.txt").FirstOrDefault()),
                .. SoundChecks.Banks(folder, owners),
                .. TemplateChecks.All(owners),
            ];
        }
        finally
        {
            // Put back even if a rule throws, or the process would log nothing from then on.
            Engine.Log.Sink = sink;
        }
    }
}
