/*
 * Takes the answer to the request that Notice.Ask sends once CrashReportDate has passed, and moves
 * that date 15 days on.
 */
using System.Globalization;
using Engine;

namespace Vorn.Systems.Network;

/// <summary>How often reports of crashes are wanted. Asked again after some days, whatever came.</summary>
public sealed partial class GetCrashReportSettings : VornRequestBase
{
    const int kDays = 15,
        kRate = 100;

    [JsonRecord]
    internal sealed partial class Settings
    {
        public int ttl_of_day;
        public string access_control = "";
    }

    public GetCrashReportSettings(string address) => Url = address;

    protected override void Take(string text)
    {
        if (text == "")
            return;
        Preferences.Set(Notice.CrashReportRate, kRate);
        // Notice.DateOf parses exactly this format; text in another would read as
        // DateTime.MinValue and be asked for again.
        Preferences.Set(Notice.CrashReportDate, DateTime.Now.AddDays(kDays).ToString("s", CultureInfo.InvariantCulture));
        Json.Read<Settings>(text);
    }
}
