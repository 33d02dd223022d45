/*
 * Exposes the keys of prog_list alone, so callers can list the entries without getting at what is
 * stored under them.
 */
namespace Vorn.Battle.Calc;

partial class CalcMaster
{
    public static IReadOnlyCollection<string> Keys => prog_list.Keys;
}
