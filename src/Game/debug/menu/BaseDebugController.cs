using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Debugs;

/// <summary>A page of the makers' tools: a title, and lines that say what they do.</summary>
public abstract class BaseDebugController
{
    public abstract string GetViewName();

    /// <summary>By this word the program opens it at once.</summary>
    public virtual string Word => "";

    /// <summary>The lines of this moment: asked for when the page is shown, and after everything that was done on it.</summary>
    public abstract IEnumerable<DebugPartsBase> Parts();

    /// <summary>Why there is nothing to do here now. Most pages work on a game that is played.</summary>
    public virtual string? Missing => Game is null ? "Only while a game is played." : null;

    /// <summary>The page is turned to, or the menu opens on it.</summary>
    public virtual void OnResume() { }

    /// <summary>A longer text beside the lines; asked for in each frame, so it has to be kept.</summary>
    public virtual string? Beside => null;

    protected static MainGame? Game => Scenes.Any<MainGame>();
    protected static FieldController? Field => Integrator.Instance?.mapAccessor as FieldController;
    protected static IEventAccessor? Events => Integrator.Instance?.eventAccessor;

    /// <summary>The player has the control on a map: only then something can begin there.</summary>
    protected static bool IsWalking() => Game is { } game && game.CurrentState() == State.Player && game.IsPlayable(State.Player);

    /// <summary>Tells something below the lines, and in the log.</summary>
    protected static void Say(string text) => VornDebug.DebugUIManager.Say(text);
}
