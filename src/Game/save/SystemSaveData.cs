using Engine;
using Vorn.Camera;
using Vorn.Management;

namespace Vorn.Systems.Save;

/// <summary>The settings of this device as they are stored. The key tables are texts of their own.</summary>
[JsonRecord]
public sealed partial class SystemSaveData
{
    /// <summary>0: as the device has it.</summary>
    public int Language { get; set; }
    public int FontType { get; set; }
    public JsonText GamePadKeySettings { get; set; }
    public JsonText KeyboardKeySettings { get; set; }
    public JsonText MouseKeySettings { get; set; }
    public float MasterVolume { get; set; } = AudioManager.DefaultMasterVolume;
    public float BgmVolume { get; set; } = AudioManager.DefaultVolume;
    public float SeVolume { get; set; } = AudioManager.DefaultVolume;
    public int BgmType { get; set; }
    public int Brightness { get; set; } = PostProcessLite.kBrightnessDefault;

    /// <summary>An <see cref="Engine.WindowMode"/>, and the window's size; 0 for one that nobody has chosen.</summary>
    public int ScreenMode { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }
}
