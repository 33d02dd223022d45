/*
 * Keeps numbered values for scripts and turns their main part into text and back. A call names a
 * category, as text or as enum value, and a place; flags then go to one of two bit banks,
 * variables to one of four integer arrays, and the two selections to single fields that disregard
 * the place. Everything but the variables and labels of the running script sits in one record,
 * which Serialize writes and Deserialize replaces as a whole. A script therefore gets its own
 * arrays through CreateScriptLocal or SetScriptLocal, apart from loading.
 */
using Engine;

namespace Vorn.Interpreter;

/// <summary>Every value that scripts keep: flags, variables, the last choices. Scripts name a category and a place in it.</summary>
public sealed partial class DataStorage
{
    /// <summary>
    /// The order carries meaning: the eight flag categories must stay first and in two groups of
    /// four, because Get and Set compare with kTreasureFlag4, Bank compares with kTreasureFlag1,
    /// and Segment takes the number modulo 4.
    /// </summary>
    public enum Category
    {
        kScenarioFlag1,
        kScenarioFlag2,
        kScenarioFlag3,
        kScenarioFlag4,
        kTreasureFlag1,
        kTreasureFlag2,
        kTreasureFlag3,
        kTreasureFlag4,
        kScenarioVariable,
        kAreaLocalVariable,
        kMapLocalVariable,
        kScriptLocalVariable,
        kMessageSelection,
        kItemSelection,
    }

    /// <summary>
    /// Four segments of 256 fill the 1024 flags of one bank, so this number and the length in Flags
    /// belong together.
    /// </summary>
    public const int kFlagSegment = 256;

    /// <summary>From "ScenarioFlag1" and so on to the category.</summary>
    public static readonly Dictionary<string, Category> category = Enum.GetValues<Category>().ToDictionary(c => c.ToString()[1..]);

    Records saved = new();
    int[] script = [];
    string[] scriptLabel = [];

    static readonly Kept<DataStorage> own = new(static () => new());
    public static DataStorage Instance => own.Value;

    /// <summary>The map that was entered last.</summary>
    public int currentMapId { get; set; }

    /// <summary>
    /// Names are the enum names without their leading k; an unknown one throws instead of reading
    /// as 0.
    /// </summary>
    public int Get(string name, int index) =>
        Get(category.TryGetValue(name, out var c) ? c : throw new ErrorFactorBase("Invalid Data Storage Category"), index);

    public void Set(string name, int index, int value) =>
        Set(category.TryGetValue(name, out var c) ? c : throw new ErrorFactorBase($"Invalid Data Storage Category:{name}"), index, value);

    /// <summary>
    /// A flag reads as 0 or 1. For variables, the cast to uint turns a negative index into a huge
    /// number, so a single comparison catches both ends of the range.
    /// </summary>
    public int Get(Category c, int index) =>
        c switch
        {
            <= Category.kTreasureFlag4 => Bank(c).Get(index + Segment(c)),
            Category.kMessageSelection => saved.selected,
            Category.kItemSelection => saved.itemSelected,
            _ => Variables(c) is var v && (uint)index < (uint)v.Length
                ? v[index]
                : throw new ErrorFactorBase($"Index Out Of Range (category:{c}, index:{index})\n(there are {v.Length})"),
        };

    /// <summary>
    /// For flags, any value other than 0 sets the bit, so writing 5 reads back as 1. Variables and
    /// selections keep the number itself.
    /// </summary>
    public void Set(Category c, int index, int value)
    {
        if (c <= Category.kTreasureFlag4)
            Bank(c).Set(index + Segment(c), value != 0);
        else if (c == Category.kMessageSelection)
            saved.selected = value;
        else if (c == Category.kItemSelection)
            saved.itemSelected = value;
        else if (Variables(c) is var v && (uint)index < (uint)v.Length)
            v[index] = value;
        else
            throw new ErrorFactorBase($"Index Out Of Range (category:{c}, index:{index}, there are {v.Length})");
    }

    /// <summary>
    /// The struct is made anew for each call but wraps the saved array itself, so Set through it
    /// changes the record.
    /// </summary>
    Flags Bank(Category c) => new(c < Category.kTreasureFlag1 ? saved.scenario : saved.treasure);

    /// <summary>
    /// Gives the first flag of the category within its bank. For example, kTreasureFlag3 is number
    /// 6, 6 % 4 is 2, and its flags start at 512; its place 5 is flag 517.
    /// </summary>
    static int Segment(Category c) => (int)c % 4 * kFlagSegment;

    /// <summary>
    /// Hands out the live array, which is how Set can write through the result.
    /// </summary>
    int[] Variables(Category c) =>
        c switch
        {
            Category.kScenarioVariable => saved.global,
            Category.kAreaLocalVariable => saved.area,
            Category.kMapLocalVariable => saved.map,
            Category.kScriptLocalVariable => script,
            _ => throw new ErrorFactorBase("Invalid Data Storage Category"),
        };

    public void SetMessageSelection(int index) => saved.selected = index;

    /// <summary>The variables of a script that starts; values that do not match the names in number leave them at 0.</summary>
    public void CreateScriptLocal(string[] names, int[]? values)
    {
        // Both arrays are copied, so the script's changes do not reach the caller's arrays. With 3
        // names and 2 values, the script starts with three zeros.
        SetScriptLocal([.. names], values?.Length == names.Length ? [.. values] : new int[names.Length]);
        saved.selected = saved.itemSelected = 0;
    }

    /// <summary>Takes these very arrays, as a script that goes on needs them.</summary>
    public void SetScriptLocal(string[] names, int[] values) => (scriptLabel, script) = (names, values);

    /// <summary>
    /// This is the array in use, not a copy: writing to it changes the script's variables.
    /// </summary>
    public int[] GetScriptLocalValues() => script;

    public string[] GetScriptLocalLabels() => scriptLabel;

    public void ClearMapLocal(int mapId)
    {
        Array.Clear(saved.map);
        currentMapId = mapId;
        saved.selected = saved.itemSelected = 0;
    }

    /// <summary>
    /// Entering another area also means entering another map, so the map's variables and the
    /// selections go too.
    /// </summary>
    public void ClearAreaLocal(int mapId)
    {
        Array.Clear(saved.area);
        ClearMapLocal(mapId);
    }

    public void Initialize() => (saved, script) = (new(), []);

    public string Serialize() => Json.Write(saved);

    /// <summary>Reads and checks the whole text before anything in play is replaced.</summary>
    public void Deserialize(string text)
    {
        var read = Json.Read<Records>(text) ?? throw new FormatException("No script values");
        // The new record is assigned only after every Fit has succeeded, so an exception leaves
        // the old values in play. The lengths come from the current arrays, which keep their sizes
        // for good.
        saved = new()
        {
            scenario = Fit(read.scenario, saved.scenario.Length),
            treasure = Fit(read.treasure, saved.treasure.Length),
            global = Fit(read.global, saved.global.Length),
            area = Fit(read.area, saved.area.Length),
            map = Fit(read.map, saved.map.Length),
            selected = read.selected,
            itemSelected = read.itemSelected,
        };
    }

    /// <summary>
    /// Brings a saved array to the length the code indexes by. Five values for a length of 8 are
    /// followed by three zeros, null gives only zeros, and nine values throw rather than lose one.
    /// </summary>
    static T[] Fit<T>(T[]? values, int length)
    {
        if (values?.Length > length)
            throw new OverflowException($"{values.Length} script values where {length} have room");
        var fitted = new T[length];
        values?.CopyTo(fitted, 0);
        return fitted;
    }

    /// <summary>What a saved game holds, in the order in which it is written. Of the 128 words of flags the first 32 are in use.</summary>
    [JsonRecord]
    sealed partial class Records
    {
        public uint[] scenario = new uint[128],
            treasure = new uint[128];
        public int[] global = new int[16],
            area = new int[8],
            map = new int[8];
        public int selected,
            itemSelected;
        public uint[] transportation = [];
    }

    /// <summary>A bank of 1024 flags in words of 32 bits.</summary>
    readonly struct Flags(uint[] bits)
    {
        const int length = 1024;

        /// <summary>
        /// The remainder is taken first, then the shift, then the mask. Flag 517 is bit 5 of word
        /// 16, since 16 * 32 is 512.
        /// </summary>
        public int Get(int index) =>
            (uint)index < length ? (int)(bits[index / 32] >> index % 32 & 1) : throw new ErrorFactorBase("Flag Index Out of Range");

        public void Set(int index, bool value)
        {
            if ((uint)index >= length)
                throw new ErrorFactorBase($"Flag Index Out of Range - index = {index}");
            uint bit = 1u << index % 32;
            if (value)
                bits[index / 32] |= bit;
            else
                bits[index / 32] &= ~bit;
        }
    }
}
