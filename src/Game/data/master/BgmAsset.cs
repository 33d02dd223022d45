namespace Vorn.Data.Master;

partial class BgmAsset
{
    public const string PLATFORM_CODE = "adr";

    /// <summary>"m01.bnk" is kept as "m01.adr.bnk"; names without exactly one point stay as they are.</summary>
    public string PlatformAssetName => AssetName.Split('.') is [var name, var ending] ? $"{name}.{PLATFORM_CODE}.{ending}" : AssetName;
}
