namespace Serial.Qelt.Management;

/// <summary>"The Unwritten Shore" is the fifth title.</summary>
public sealed class SerialType : ISerialType
{
    public const int Number = 5;

    public int GetSerialType() => Number;
}
