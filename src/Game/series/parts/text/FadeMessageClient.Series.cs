/*
 * Tells whether the message waits at its end; without a Manager the answer is false.
 */
namespace Vorn.Management;

partial class FadeMessageClient
{
    public bool IsEndWaiting() => Manager?.IsEndWaiting() == true;
}
