namespace ContentBuilder.Pictures.Figures;

/// <summary>The companions in every trade. The game finds their pictures by the number of the member and that of the trade.</summary>
static class Members
{
    public const int Count = 5;

    /// <summary>How the battle numbers the trades 1 to 22.</summary>
    static readonly string[] trades = "00 02 03 04 05 06 07 08 13 15 16 18 21 23 24 25 26 27 28 29 30 31".Split(' ');

    /// <summary>Behind the companions stands the first one once more, as she is in lessons.</summary>
    public static int WhoIs(int status) => status > Count ? 1 : status;

    public static int Trades => trades.Length;

    public static string Battle(int member, int trade) => $"bc_qelt_p00{member}_j{trades[trade - 1]}";

    public static string Field(int member, int trade) => $"fc_qelt_p00{member}_j{trades[trade - 1]}";

    public static string Face(int member) => $"fa_qelt_p00{member}";

    /// <summary>In another shape, in which the trade is no longer seen.</summary>
    public static string Battle(int member, OtherShape shape) => $"bc_qelt_p00{member}{shape.Ending}";

    public static string Field(int member, OtherShape shape) => $"fc_qelt_p00{member}{shape.Ending}";

    /// <summary>Stands in for anybody without a picture.</summary>
    public const string Somebody = "bc_brul_p001";
}
