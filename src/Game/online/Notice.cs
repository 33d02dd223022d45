using System.Globalization;
using System.Networok;
using Engine;
using Misc;
using Vorn.Management;

namespace Vorn.Systems.Network;

/// <summary>News from the makers: asked for once a day, read at the title.</summary>
public static class Notice
{
    internal const string InfomationLastDate = "InfomationLastDate",
        InfomationNumber = "InfomationNumber",
        InfomationUpdate = "InfomationUpdate",
        InfomationLanguge = "InfomationLanguge",
        AutoInfomation = "AutoInfomation",
        CrashReportDate = "CrashReportDate",
        CrashReportRate = "CrashReportRate";

    static OnlineAddresses Addresses => MiscAssetDescAccessor.Desc?.online ?? new();

    public static bool IsThere => Addresses.notice_pages != "" && Preferences.Get(InfomationNumber, 0) != 0;

    /// <summary>It is new, and the player can read it.</summary>
    public static bool OpensByItself => IsThere && Preferences.Get(AutoInfomation, false) && OwnLanguage is not null;

    /// <summary>The title has a place where it asks for them.</summary>
    public static bool HasAddress => Addresses.notice_folder != "";

    /// <summary>At the next start they are asked for, and all are new.</summary>
    public static void Forget()
    {
        Preferences.Set(InfomationLastDate, "");
        Preferences.Set(InfomationUpdate, "");
    }

    /// <summary>It does not open by itself any more.</summary>
    public static void MarkRead() => Preferences.Set(AutoInfomation, false);

    static string? OwnLanguage =>
        Array.Find(Preferences.Get(InfomationLanguge, "").Split(','), static l =>
            LangugeUtility.GetLanguageByString(l) == SystemConfig.Instance.Language
        );

    public static string Page =>
        $"{Addresses.notice_pages.TrimEnd('/')}/{Preferences.Get(InfomationNumber, 0)}?type=1&device=sp&lang={OwnLanguage ?? "ja"}&link=no";

    /// <summary>Nobody waits for the answer.</summary>
    public static void Ask()
    {
        if (Addresses.notice_folder is not "" and var folder && DateTime.Today > DateOf(InfomationLastDate).Date)
            Send(new GetPontivInfomation(folder));
        else
            Preferences.Set(AutoInfomation, false);
        if (Addresses.crash_report_settings is not "" and var address && DateTime.Now > DateOf(CrashReportDate))
            Send(new GetCrashReportSettings(address));
    }

    public static void Send(RequestBase request) => WebRequestManager.Bind(web => web.Run(request.Send()));

    static DateTime DateOf(string key) =>
        DateTime.TryParseExact(Preferences.Get(key, ""), "s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : DateTime.MinValue;
}
