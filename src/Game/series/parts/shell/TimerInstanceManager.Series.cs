/*
 * Resets the timer of a gimmick by its key; an unknown key changes nothing.
 */
namespace Vorn.Management;

partial class TimerInstanceManager
{
    public void ResetGimmickTimer(string keyName) => updatedGimmickTimerList.GetValueOrDefault(keyName)?.Timer.Reset();
}
