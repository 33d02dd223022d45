using Engine;
using Vorn.Scene;

namespace Vorn.Debugs;

/// <summary>A page of the makers' tools: a title, and lines that say what they do.</summary>
public abstract class BaseDebugController
{
    public abstract string GetViewName();

    /// <summary>The lines of this moment: asked for when the page is shown, and after everything that was done on it.</summary>
    public abstract IEnumerable<DebugPartsBase> Parts();

    /// <summary>Why there is nothing to do here now. Most pages work on a game that is played.</summary>
    public virtual string? Missing => Game is null ? "Only while a game is played." : null;

    protected static MainGame? Game => Scenes.Any<MainGame>();

    /// <summary>Tells something below the lines, and in the log.</summary>
    protected static void Say(string text) => VornDebug.DebugUIManager.Say(text);
}
