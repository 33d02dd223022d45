using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>One of its kind; none where the member has still to learn it.</summary>
public readonly record struct Craft(OwnedAbility? Owned, bool IsUsable);

/// <summary>A kind of craft as far as a member masters it.</summary>
public sealed record CraftKind(Command Command, bool IsKnown)
{
    static readonly MasterIndex<AbilityGroup, int> groups = new(r => r.GroupId);

    /// <summary>All there are, by their first commands.</summary>
    static readonly int[] first =
    [
        Rows.Command.lamp_1,
        Rows.Command.ink_1,
        Rows.Command.tide_1,
        Rows.Command.calling_1,
        Rows.Command.cast_1,
        Rows.Command.diary,
        Rows.Command.shanty,
    ];

    Content? Content => ContentUtitlity.GetContentOfTypeValue(ContentType.Command, Command.Id);
    public string Name => ContentUtitlity.NameWithIcon(Content);
    public string Description => MenuText.Named(Content?.MesIdDescription);

    public static List<CraftKind> Of(OwnedCharacterData member) =>
        [.. first.Select(static id => MasterManager.GetData<Command>(id)).OfType<Command>().Select(c => Of(member, c))];

    /// <summary>Whether these commands reach as far as a craft.</summary>
    public static bool Reaches(IEnumerable<Command> commands, Ability craft) =>
        groups[craft.AbilityGroupId] is [var kind, ..] && LevelOf(commands, kind) >= craft.AbilityLv;

    static int LevelOf(IEnumerable<Command> commands, AbilityGroup kind) =>
        commands
            .Where(c => Array.Exists(groups[c.AbilityGroupId], g => g.TypeId == kind.TypeId))
            .Select(static c => c.CommandLv)
            .DefaultIfEmpty()
            .Max();

    /// <summary>Some commands bring several kinds; each counts as one of the same level.</summary>
    static CraftKind Of(OwnedCharacterData member, Command lowest)
    {
        if (groups[lowest.AbilityGroupId] is not [var kind, ..])
            return new(lowest, false);
        int level = LevelOf(member.CommandList, kind);
        var known = MasterManager.GetList<Command>().LastOrDefault(c => c.AbilityGroupId == lowest.AbilityGroupId && c.CommandLv <= level);
        return known is null
            ? new(lowest, false)
            : new(known, AbilityFilter.GetAbilityList(known, member.OwnedAbilityList, true).Count > 0);
    }

    /// <summary>Each has its place, learned or not: that of the table, or where the player has put it.</summary>
    public List<Craft> Crafts(OwnedCharacterData member, int columns) =>
        [
            .. Places(member, columns)
                .Select(a => member.OwnedAbilityList.Find(o => o.Ability.Id == a?.Id))
                .Select(o => new Craft(o, o is not null && CanUse(member, o))),
        ];

    /// <summary>The level of each line of the list; none for kinds without levels, and once the member has an order of his own.</summary>
    public IReadOnlyList<int> Levels(OwnedCharacterData member, int columns) =>
        HasLevels(member) ? [.. Places(member, columns).Chunk(columns).Select(static line => line[0]!.AbilityLv)] : [];

    Ability[] Table =>
        Command.AbilityGroupId == 0 ? [] : [.. MasterManager.GetList<Ability>().Where(a => a.AbilityGroupId == Command.AbilityGroupId)];

    bool HasLevels(OwnedCharacterData member) =>
        ProviderManager.Instance.AbilitySortProvider.IsViewAbilityLevel(Command) && Table.OrderBy(member.PlaceOf).SequenceEqual(Table);

    /// <summary>With levels, each of them begins a line.</summary>
    List<Ability?> Places(OwnedCharacterData member, int columns)
    {
        bool hasLevels = HasLevels(member);
        List<Ability?> places = [];
        foreach (var craft in Table.OrderBy(member.PlaceOf))
        {
            while (hasLevels && places.Count % columns != 0 && places.FindLast(static a => a is not null)!.AbilityLv != craft.AbilityLv)
                places.Add(null);
            places.Add(craft);
        }
        return places;
    }

    bool CanUse(OwnedCharacterData member, OwnedAbility owned) =>
        IsKnown && owned.Ability.AbilityLv <= Command.CommandLv && AbilityUtility.CanUseMenuAbility(member, Command, owned);
}
