using Engine;

namespace KAUV;

/// <summary>Which groups of sounds have a volume of their own, and the rooms that they can be heard in.</summary>
[JsonRecord]
public sealed partial class KauvConfig
{
    public KauvConfigCategory[] categories = [];
    public string[] presets = [];
}

/// <summary>Echo tells how much of a category its room gives back.</summary>
[JsonRecord]
public sealed partial class KauvConfigCategory
{
    public string name = "";
    public float echo = 1;
}
