/*
 * Lets a function receive its three values together in one call.
 */
namespace Vorn.Battle.Function;

partial interface IFunction
{
    void SetValue(int value1, int value2, int value3);
}
