/*
 * Hands an added task straight to the inner machine.
 */
namespace Vorn.Management;

partial class OrderTaskProcess
{
    public void AddTask(ITask task) => machine.AddTask(task);
}
