/*
 * Accepts a serial number from kMin upwards, kMin itself included, with no upper limit.
 */
namespace Vorn.Management.Audio;

partial class SerialNumber
{
    public static bool IsValid(int num) => num >= kMin;
}
