/*
 * Replaces any parameter value with 0, whatever content it belongs to.
 */
namespace Serial.Template.Management;

partial class NoMagicStones
{
    public override int GetParameterValue(int contentId, int value) => 0;
}
