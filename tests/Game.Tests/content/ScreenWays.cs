/*
 * Finds out which screens a player can get to. The constructor starts from the templates that a
 * menu command or one of the listed ways opens, follows the templates they include and collects
 * every word in them. `All` then takes a screen class as met if its name is among those words, so
 * all the searching is done before it is read.
 */
using System.Text.RegularExpressions;
using Vorn.Defaine;
using Vorn.UI;

namespace Game.Tests;

/// <summary>How players come to each screen: whoever makes a new one tells it here.</summary>
sealed partial class ScreenWays
{
    /// <summary>
    /// These ways are open to everyone and count without asking `isMet`; any other text in the
    /// table is looked up as something met.
    /// </summary>
    const string keys = "keys of the land",
        title = "title",
        notebook = "notebook in the bags";

    /// <summary>Screens by the names of their templates; those of the menu's commands are told by <see cref="MenuCommands"/>. "call", "thing" and "deed" are kinds of what is met.</summary>
    static readonly Dictionary<string, string[]> ways = new()
    {
        ["menu_base"] = [keys],
        ["gps_menu_base"] = [keys],
        ["expand_minimap_base"] = [keys],
        ["field_help"] = [keys],
        ["words_info"] = [notebook],
        ["loadGame"] = [title],
        ["shore_log"] = [title],
        ["option"] = [title],
        ["sound_player_base"] = [title],
        ["gallerytop_base"] = [title],
        ["library_menu_base"] = [title],
        ["shop_base"] = ["thing shop"],
        ["change_name_base"] = ["deed ChangeName"],
        ["save_window"] = ["instruction OpenSaveWindow"],
        ["keyword_info_base"] = ["instruction AskAboutWord"],
        ["select_field_content"] = ["call PickThing", "call PickImportantThing", "call PickStation", "call PickName"],
        ["warehouse_base"] = ["call OpenLeftLuggage"],
        ["party_setting"] = ["call OpenPartySetting"],
        ["play_data_window"] = ["call OpenPlayData"],
        ["colosseum_base"] = ["call OpenRing"],
    };

    /// <summary>
    /// Takes the last part of a tag without attributes: both &lt;list&gt; and &lt;common/list&gt;
    /// give "list", while closing tags don't match.
    /// </summary>
    [GeneratedRegex(@"<(?:\w+/)?(\w+)>")]
    private static partial Regex Parts();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();

    /// <summary>
    /// `seen` holds the templates already opened, `names` the words found in them.
    /// </summary>
    readonly HashSet<string> seen = [],
        names = [];

    /// <param name="isMet">Asked for "call PickThing".</param>
    public ScreenWays(string folder, Func<string, bool> isMet)
    {
        // Templates with the same name in different folders are all read. A tag that names no
        // template finds an empty group and adds nothing.
        var templates = Directory
            .EnumerateFiles(folder, "*.tree", SearchOption.AllDirectories)
            .ToLookup(static f => Path.GetFileNameWithoutExtension(f), File.ReadAllText);
        foreach (var (command, template) in MenuCommands.Screens)
            if (isMet($"menu {command}"))
                See(template);
        // One open way is enough, however many are listed for the template.
        foreach (var (template, all) in ways)
            if (all.Any(w => w is keys or title or notebook || isMet(w)))
                See(template);

        void See(string template)
        {
            // Also ends the recursion when templates include each other in a circle.
            if (!seen.Add(template))
                return;
            foreach (string text in templates[template])
            {
                // All words are kept, not only the names of screens; the others do no harm unless
                // they equal the name of a screen class, which would then count as met.
                names.UnionWith(Words().Matches(text).Select(static m => m.Value));
                foreach (Match part in Parts().Matches(text))
                    See(part.Groups[1].Value);
            }
        }
    }

    /// <summary>Every screen of the game, and whether somebody comes to it.</summary>
    public IEnumerable<(string Name, bool IsMet)> All =>
        typeof(MenuScreen)
            .Assembly.GetTypes()
            .Where(static t => t.IsSubclassOf(typeof(MenuScreen)) && !t.IsAbstract)
            .Select(static t => t.Name)
            .Distinct()
            .Select(n => (n, names.Contains(n)));
}
