/*
 * Holds a compile-time constant, so dependent assemblies need rebuilding after a change.
 */
namespace Serial.Template.Map;

partial class Entity
{
    public const int BorderBodyHeadUnitNum = 6;
}
