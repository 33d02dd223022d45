/*
 * Reads the play length from kauv and keeps a single finish callback, which a later call replaces
 * and null removes.
 */
namespace Vorn.Management.Audio;

partial class PlayInstance
{
    public float GetPlayLength() => kauv.PlayLength;

    public void SetOnFinishedCallback(Action<PlayInstance>? callback) => onFinishedCallback = callback;
}
