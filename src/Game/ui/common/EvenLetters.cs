using Engine;

namespace Vorn.UI;

/// <summary>One size of letters for all rows of a list: the largest for which the longest of its texts has room.</summary>
public sealed class EvenLetters(Func<IEnumerable<string>> texts)
{
    int largest,
        size;
    float width;
    Font? font;

    /// <summary>In each frame, as windows and letters change.</summary>
    public void Set(Label label)
    {
        if (largest == 0)
            largest = label.LargestSize;
        if (label.Box.Measured.X != width || label.Font != font)
        {
            (width, font, label.LargestSize) = (label.Box.Measured.X, label.Font, largest);
            size = texts().Select(t => (int)label.Lay(t).LetterHeight).DefaultIfEmpty(largest).Min();
        }
        label.LargestSize = size;
    }
}
