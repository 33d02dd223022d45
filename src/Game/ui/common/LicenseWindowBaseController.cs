using Engine;

namespace Vorn.UI;

/// <summary>The licences of the software that the game stands on, as lines of text.</summary>
public abstract partial class LicenseWindowBaseController : Component
{
    public string LicenseTextAssetName { get; set; } = "license";
    protected IReadOnlyList<string> licenseRecordTextList { get; set; } = [];

    /// <summary>Empty when there is none.</summary>
    public static string GetAsset(string assetName) =>
        TextReader.ReadTextFile(UIResourceLoader.GroupName.SerialLicenseText, assetName) ?? "";

    /// <summary>Lines end with CR LF; an empty one closes the text.</summary>
    public static List<string> ParseMessage(string message) => [.. message.Split("\r\n"), ""];
}
