/*
 * Fetches a small JSON file about news and turns it into the preferences from which Notice picks
 * the page and whether it opens by itself. The constructor builds the address; Take runs from the
 * base's ResponseCallback after a successful status. It parses before it stores, so a
 * FormatException from parsing leaves the preferences as they were.
 */
using System.Globalization;
using Engine;
using Serial;

namespace Vorn.Systems.Network;

/// <summary>Whether there is news, and in which languages.</summary>
public sealed partial class GetPontivInfomation : VornRequestBase
{
    [JsonRecord]
    internal sealed partial class Infomation
    {
        public int info_no;
        public string update = "";
        public string[] lang = [];
    }

    public GetPontivInfomation(string folder)
    {
        Url = $"{folder.TrimEnd('/')}/{GetFileName()}";
        Log.Info($"GetPontivInfomation URL : {Url}");
    }

    public static string GetFileName() => $"mv_hv{SerialTypeManager.Instance.GetSerialType()}_information.json";

    protected override void Take(string text)
    {
        if (text == "")
        {
            Preferences.Set(Notice.AutoInfomation, false);
            return;
        }
        var news = Json.Read<Infomation>(text) ?? throw new FormatException("There is nothing in it");
        long stamp = Number(news.update);
        Preferences.Set(Notice.InfomationNumber, Math.Max(0, news.info_no));
        Preferences.Set(Notice.InfomationLanguge, string.Concat(news.lang.Where(IsCode).Select(l => l + ',')));
        Preferences.Set(Notice.InfomationLastDate, DateTime.Now.ToString("s", CultureInfo.InvariantCulture));
        // Must come before the next line, which overwrites the stamp compared here: with 5 stored,
        // 5 is old and 6 is new.
        Preferences.Set(Notice.AutoInfomation, news.info_no > 0 && stamp > Number(Preferences.Get(Notice.InfomationUpdate, "")));
        Preferences.Set(Notice.InfomationUpdate, stamp.ToString(CultureInfo.InvariantCulture));
    }

    static bool IsCode(string? language) => language is { Length: > 1 and < 10 } && language.All(c => char.IsAsciiLetter(c) || c == '-');

    /// <summary>
    /// Digits only: null, "-5" or " 5" give 0, which is never newer than a stored stamp.
    /// </summary>
    static long Number(string? text) => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? number : 0;
}
