/*
 * Drops entries from taskList, either one given element or all that match a routine.
 */
namespace Vorn.Management;

partial class RoutineProcedure
{
    public void RemoveElement(RoutineElement element) => taskList.Remove(element);

    public void RemoveTask(IEnumerator<Tick> routine) => taskList.RemoveAll(e => e.Compare(routine));
}
