using Engine;
using Vorn.Management;
namespace Vorn.UI;

/// <summary>The licences of the software that the game stands on, as lines of text.</summary>
public abstract partial class LicenseWindowBaseController : Component
{
    public string LicenseTextAssetName { get; set; } = "license";
    protected IReadOnlyList<string> licenseRecordTextList { get; set; } = [];

    /// <summary>Empty when there is none.</summary>
    public static string GetAsset(string assetName) => ResourceManager.Instance is { } resources && resources.IsExist(UIResourceLoader.GroupName.SerialLicenseText, assetName)
        ? resources.GetAssetData<TextAsset>(UIResourceLoader.GroupName.SerialLicenseText, assetName)?.Text ?? "" : "";

    /// <summary>Lines end with CR LF; an empty one closes the text.</summary>
    public static List<string> ParseMessage(string message) => [.. message.Split("\r\n"), ""];
}
