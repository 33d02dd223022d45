/*
 * Writes the player's help settings into the user data and scales battle rewards by the rates kept
 * there.
 */
using Vorn.Data;
using Vorn.Map;

namespace Vorn.Management;

/// <summary>Sets the help that players may switch on, and applies it to what battles give.</summary>
public sealed partial class CheatSettingsClient
{
    static readonly Kept<CheatSettingsClient> own = new(static () => new());
    public static CheatSettingsClient Instance => own.Value;

    static CheatSettingsData Data => UserDataManager.Instance.CheatSettingsData;

    public void SetIsEnableEncount(bool isEnable)
    {
        // The map keeps its own switch for encounters, so both it and the saved setting must be
        // changed together.
        SaveMapManager.Instance.SetEncountEnable(isEnable);
        Data.IsEnableEncount = isEnable;
    }

    public void SetExpRate(float value) => Data.ExpRate = value;

    public void SetGilRate(float value) => Data.GilRate = value;

    public void SetAbpRate(float value) => Data.AbpRate = value;

    public int GetResultExp(int value) => Scale(Data.ExpRate, value);

    public int GetResultGil(int value) => Scale(Data.GilRate, value);

    public int GetResultAbp(int value) => Scale(Data.AbpRate, value);

    /// <summary>
    /// Rounds up: a rate of 0.5 turns 3 into 2 and 1 into 1, while a rate of 0 gives nothing.
    /// </summary>
    static int Scale(float rate, int value) => (int)MathF.Ceiling(rate * value);
}
