/*
 * Leaves stopping the restart timer and destruction to each concrete subclass.
 */
namespace Misc;

partial class AdverteisementDemo
{
    public abstract void StopRestartTimer();

    public abstract void Destroy();
}
