/*
 * Carries a settable wait beside the axis; no range is enforced here.
 */
namespace System.Input;

partial class InputAxis
{
    public float Wait { get; set; }
}
