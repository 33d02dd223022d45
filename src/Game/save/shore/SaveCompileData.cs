using System.Text;
using Engine;

namespace Vorn.Management.Cloud;

/// <summary>A whole log in one piece: the texts of its files as they lie on the disk, empty for those that are not there.</summary>
[JsonRecord]
public sealed partial class SaveCompileData
{
    public string[] SlotList { get; set; } = [.. Enumerable.Repeat("", SaveSlotManager.LoadMaxSlotCount)];

    public string PictureBook { get; set; } = "";

    public string AchievementData { get; set; } = "";

    public byte[] ToFile() => Encoding.UTF8.GetBytes(Convert.ToBase64String(Encoding.UTF8.GetBytes(Json.Write(this))));

    /// <summary>A <see cref="FormatException"/> for anything else.</summary>
    public static SaveCompileData Read(byte[] file) =>
        Json.Read<SaveCompileData>(Encoding.UTF8.GetString(Convert.FromBase64String(Encoding.UTF8.GetString(file))))
            is { SlotList.Length: SaveSlotManager.LoadMaxSlotCount } data
            ? data
            : throw new FormatException("This is no log");
}
