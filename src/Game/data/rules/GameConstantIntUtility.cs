using Vorn.Data.Master;

namespace Vorn.Systems;

/// <summary>The numbers of the game that designers tune, by name. A name without a row reads as 0.</summary>
public static class GameConstantIntUtility
{
    static readonly MasterIndex<GameConstantInt, string> rows = new(r => r.KeyName);

    public static GameConstantInt? GetGameConstantInt([KeyOf("game_constant_int")] string key) => rows.First(key);

    public static int GetValue1ByKey([KeyOf("game_constant_int")] string key) => rows.First(key)?.Value1 ?? 0;

    public static int GetValue2ByKey([KeyOf("game_constant_int")] string key) => rows.First(key)?.Value2 ?? 0;

    public static bool IsConstains(string key) => rows.First(key) != null;
}
