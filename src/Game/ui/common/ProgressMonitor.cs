using Engine;

namespace Vorn.UI;

/// <summary>Tells whether something long is nearly done, and was so soon after its start.</summary>
public sealed class ProgressMonitor
{
    const float kAlmostDoneTime = 3;

    double startedTime;

    public bool IsAlmostDone { get; private set; }

    public void Start() => (startedTime, IsAlmostDone) = (Clock.RealTime, false);

    public void AlmostDone() => IsAlmostDone = Clock.RealTime - startedTime < kAlmostDoneTime;
}
