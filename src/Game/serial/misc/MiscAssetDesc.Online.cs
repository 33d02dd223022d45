using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Misc;

partial class MiscAssetDesc
{
    public OnlineAddresses online = new();
}

/// <summary>What the makers have on the web. Where an address is empty nothing is asked, and the title has no command for it. All begin with "https".</summary>
[JsonRecord]
public sealed partial class OnlineAddresses
{
    /// <summary>The folder of the file that tells whether there is news, and that of the news themselves.</summary>
    public string notice_folder = "",
        notice_pages = "";

    /// <summary>How often reports of crashes are wanted.</summary>
    public string crash_report_settings = "";

    public string service = "";
    public LanguageAddress companion = new(),
        privacy_policy = new();

    public IEnumerable<string> All =>
        [
            notice_folder,
            notice_pages,
            crash_report_settings,
            service,
            companion.ja,
            companion.other,
            privacy_policy.ja,
            privacy_policy.other,
        ];
}

/// <summary>A page in Japanese, and one for everybody else.</summary>
[JsonRecord]
public sealed partial class LanguageAddress
{
    public string ja = "",
        other = "";

    public string Present => SystemConfig.Instance.Language == Language.Ja ? ja : other;
}
