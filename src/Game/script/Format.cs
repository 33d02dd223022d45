using Engine;
using Vorn.Entity;

namespace Vorn.Interpreter.Instructions;

/// <summary>A script as its text tells it: a flat list of instructions with what they need. An address is a place in that list.</summary>
[JsonRecord]
public sealed partial class Format
{
    public SystemFlags SystemFlag = new();
    public Segment[] Segments = [];
    public string[]? ScriptLocal;
    public int[]? ScriptLocalValue;
    public Mnemonic[] Mnemonics = [];

    /// <summary>What the script brings along for the figures of its scene.</summary>
    public AnimAssetData[] Animations = [];

    public static Format Parse(string json) => Json.Read<Format>(json) ?? throw new FormatException("An empty script");

    /// <summary>Switches that are read when the script starts; anything but 0 is on.</summary>
    [JsonRecord]
    public sealed partial class SystemFlags
    {
        public int SkipInitialize,
            KeepPlayerPuppet,
            KeepBadStatusVisual,
            RidingVehicle;
    }

    /// <summary>A named run of instructions; only tools read it.</summary>
    [JsonRecord]
    public sealed partial class Segment
    {
        public string Label = "";
        public int EntryPoint,
            Count;
    }

    /// <summary>One instruction.</summary>
    [JsonRecord]
    public sealed partial class Mnemonic
    {
        /// <summary>The line of the source; only tools read it.</summary>
        public string label = "";
        public string mnemonic = "";
        public Operands operands = new();
        public int type;
    }

    /// <summary>What an instruction works on: whole numbers, real numbers and texts, each by its place.</summary>
    [JsonRecord]
    public sealed partial class Operands
    {
        public int[]? iValues;
        public double[]? rValues;
        public string[]? sValues;
    }
}
