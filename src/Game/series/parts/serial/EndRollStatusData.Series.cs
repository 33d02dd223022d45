/*
 * Obliges each concrete subclass to decide how the end roll pauses and resumes.
 */
namespace Serial.Template.Management;

partial class EndRollStatusData
{
    public abstract void Resume();

    public abstract void Pause();
}
