/*
 * Splits the remaining time into minutes and seconds: 125.9 gives 2 and 5, a negative rest 0 and
 * 0.
 */
namespace Vorn.Timer;

partial class Timer
{
    public (int Minutes, int Seconds) GetTime()
    {
        int left = (int)Math.Max(0, RemainingSeconds);
        return (left / 60, left % 60);
    }
}
