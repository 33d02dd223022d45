namespace Serial.Qelt;

/// <summary>Rules of this title.</summary>
interface IQeltProvider : IProvider
{
    int IProvider.GetSerialType() => Management.SerialType.Number;
}
