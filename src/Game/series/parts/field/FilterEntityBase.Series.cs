/*
 * Reports a fade for as long as fadeState is anything but None.
 */
namespace Vorn.Map.Filter;

partial class FilterEntityBase
{
    public bool IsFadeAnimation => fadeState.Current != FadeState.None;
}
