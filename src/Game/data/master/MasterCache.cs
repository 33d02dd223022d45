namespace Vorn.Data.Master;

/// <summary>Something worked out from master tables: made when first asked for, and anew after a table was loaded.</summary>
public sealed class MasterCache<T>(Func<T> make)
    where T : class
{
    sealed record Made(int Version, T Value);

    Made? made;

    public T Value
    {
        get
        {
            int version = MasterManager.Version;
            return (made is { } known && known.Version == version ? known : made = new(version, make())).Value;
        }
    }
}
