namespace Vorn.Data.Master;

/// <summary>A table as <c>tables.txt</c> lists it: its number, the name of its file, how a text becomes its rows, and its columns.</summary>
public sealed partial record MasterTableInfo(int Number, string Name, Action<string> Load, MasterColumn[] Columns)
{
    public const string GroupName = "master";

    /// <summary>The first line of the table's file.</summary>
    public string Header => string.Join(',', Columns.Select(c => c.Name));
}

/// <summary>The target is the table that the column points to, "table.column" when it is not by key, "message", or empty.</summary>
public readonly record struct MasterColumn(string Name, bool IsText, string Target);
