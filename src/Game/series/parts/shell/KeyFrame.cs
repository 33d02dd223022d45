/*
 * Makes a ramp of two keys, start at 0 and end at the given time.
 */
namespace System.FunctionCurves;

partial record struct KeyFrame
{
    public static KeyFrame[] CreateSimpleLinear(float time, float start, float end) => [new(0, start), new(time, end)];
}
