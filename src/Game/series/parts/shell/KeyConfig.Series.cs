namespace System.Input;

partial class KeyConfig
{
    public void ForceSetLastInputDeviceType(InputDeviceType type) => LastInputDeviceType = type;

    /// <summary>Every key with what it stands for, to be read by developers.</summary>
    public string CheckConfig() =>
        string.Concat(
            keyboard.Concat(mouse).Select(k => $"Key : {k.Key}\n{string.Concat(k.Value.Select(v => $"  |_ Value : {v.KeyName}\n"))}")
        );

    public bool RemoveKey(InputDeviceType type, string keyName) => Of(type)?.Remove(keyName) == true;
}
