// What the frame of a battle asks of parts that nobody has made yet. Whoever makes a class takes it from here.

namespace Vorn.Management
{
    /// <summary>Tells of the next input, whatever it is.</summary>
    public sealed partial class DetectionScriptInputClient
    {
        public static DetectionScriptInputClient Instance { get; } = new();
        public bool IsDetection { get; private set; }
        public void Start(Action onInput) => onInput();
        public void Stop() => IsDetection = false;
    }

    public sealed partial class GameOverPopupClient
    {
        public static GameOverPopupClient Instance { get; } = new();
        /// <summary>Nobody can be asked yet: back to the title.</summary>
        public void Open(Action gotoLoad, Action gotoTitle) => gotoTitle();
        public void Close() { }
    }
}
