using Serial;

namespace Game.Tests.Data;

/// <summary>The rules of the title itself, as the game has them from its start on.</summary>
static class Title
{
    public static void Use()
    {
        SerialTypeManager.Instance.Initialize();
        ProviderManager.Instance = new();
        ProviderManager.Instance.Initialize();
    }
}
