namespace Vorn.Data.Master;

/// <summary>Whatever is written here in quotes has to be a key of this table; the compiler looks it up.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class KeyOfAttribute(string table) : Attribute
{
    public string Table => table;
}
