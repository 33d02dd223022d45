using System.Text.Json;
using Vorn.Entity;
namespace Vorn.Interpreter.Instructions;

/// <summary>A script as its text tells it: a flat list of instructions with what they need. An address is a place in that list.</summary>
public sealed class Format
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public SystemFlags SystemFlag = new();
    public Segment[] Segments = [];
    public string[]? ScriptLocal;
    public int[]? ScriptLocalValue;
    public Mnemonic[] Mnemonics = [];
    /// <summary>What the script brings along for the figures of its scene.</summary>
    public AnimAssetData[] Animations = [];

    public static Format Parse(string json) => JsonSerializer.Deserialize<Format>(json, options) ?? throw new JsonException("An empty script");

    /// <summary>Switches that are read when the script starts; anything but 0 is on.</summary>
    public sealed class SystemFlags { public int SkipInitialize, KeepPlayerPuppet, KeepBadStatusVisual, RidingVehicle; }

    /// <summary>A named run of instructions; only tools read it.</summary>
    public sealed class Segment { public string Label = ""; public int EntryPoint, Count; }

    /// <summary>One instruction.</summary>
    public sealed class Mnemonic
    {
        public string label = "";
        public string mnemonic = "";
        public Operands operands = new();
        public int type;
    }

    /// <summary>What an instruction works on: whole numbers, real numbers and texts, each by its place.</summary>
    public sealed class Operands { public int[]? iValues; public double[]? rValues; public string[]? sValues; }
}
