using System.Reflection;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Debugs;

/// <summary>What tables call their rows: tools speak as the tables do, since much of what monsters do has no name for players.</summary>
static class RowNames
{
    static readonly Kept<Dictionary<Type, Dictionary<int, string>>> known = new(static () => []);

    public static string Of<T>(int id) => Read(typeof(T).Name).GetValueOrDefault(id, $"{id}");

    /// <summary>With the name that players read, if there is one.</summary>
    /// <param name="written">What a script calls it: the program only knows the rows with which it was built.</param>
    public static string Ability(int id, string? written = null)
    {
        string row = Read(nameof(Ability)).GetValueOrDefault(id) ?? written ?? "",
            name = ContentUtitlity.WithoutIcon(ContentUtitlity.GetAbilityName(id));
        return (row, name) switch
        {
            ("", "") => $"{id}",
            ("", _) => name,
            (_, "") => row,
            _ => $"{row} ({name})",
        };
    }

    /// <summary>The name of its mind, its picture and its texts.</summary>
    public static string Monster(Monster monster) => monster.MesIdName.Replace("MONSTER_", "").ToLowerInvariant();

    static Dictionary<int, string> Read(string table)
    {
        var type = typeof(Rows).GetNestedType(table) ?? typeof(RowNames);
        if (!known.Value.TryGetValue(type, out var names))
            known.Value[type] = names = type.GetFields(BindingFlags.Public | BindingFlags.Static)
                .Where(f => f.IsLiteral)
                .DistinctBy(f => f.GetRawConstantValue())
                .ToDictionary(f => (int)f.GetRawConstantValue()!, f => f.Name);
        return names;
    }
}
