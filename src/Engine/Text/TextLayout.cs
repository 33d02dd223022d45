using System.Numerics;
namespace Engine;

/// <summary>One line of a text: where it begins and ends in it, how wide it is, and how far its letters stand below the top.</summary>
public readonly record struct TextLine(int First, int End, float Width, float Baseline);

/// <summary>A text that has been set: its lines, its size and its letters. Can be used again for another text.</summary>
public sealed class TextLayout
{
    readonly List<TextLine> lines = [];

    public IReadOnlyList<TextLine> Lines => lines;
    public Vector2 Size { get; private set; }

    /// <summary>Sets a text into a room; a side of the room may be endless.</summary>
    public void Set(string text, in TextStyle style, Vector2 room)
    {
        lines.Clear();
        Size = new(text.Length * style.Size / 2, style.Size);
        lines.Add(new(0, text.Length, Size.X, style.Size));
    }
}
