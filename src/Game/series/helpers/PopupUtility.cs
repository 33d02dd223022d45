using Vorn.Data.Parameters;

namespace Vorn.Systems;

public static class PopupUtility
{
    /// <summary>Whether "yes" stands on the right.</summary>
    public static bool IsPositiveRight(Language languge) => languge == Language.Ja;
}
