namespace Vorn.Data.Master;

partial class MonsterAsset
{
    /// <summary>What its picture is called in its group of assets.</summary>
    public string PictureName => $"{GroupName}_{AssetName}".ToUpperInvariant();
}
