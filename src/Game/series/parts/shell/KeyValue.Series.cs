/*
 * Lets others read keyName, which CheckConfig prints for each value of a key.
 */
namespace System.Input;

partial class KeyValue
{
    public string KeyName => keyName;
}
