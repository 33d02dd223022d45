namespace Vorn.Management.Audio;

/// <summary>Play ids. They never look like the id of a sound.</summary>
public static partial class SerialNumber
{
    public const int kInvalid = 0,
        kMin = 1000,
        kMax = int.MaxValue;
    static readonly Kept<int> keptNumber = new(static () => kMin);
    internal static ref int number => ref keptNumber.Value;

    public static int Generate()
    {
        int serial = number;
        number = serial == kMax ? kMin : serial + 1;
        return serial;
    }
}
