namespace Vorn.Management;

partial class MessageWindowClient
{
    /// <summary>Ends the message and leaves its window on the screen.</summary>
    public void Finish() => Window?.Finish();
}
