/*
 * Makes pausing and resuming the end roll do nothing for this title.
 */
namespace Serial.Qelt.Management;

partial class EndRollStatusData
{
    public override void Resume() { }

    public override void Pause() { }
}
