using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>Something that the player can set: one of a few steps, a place on a scale, or a way to something else. What it is now is asked for wherever it is shown.</summary>
public sealed class Setting([KeyOf("message_conclusion")] string name, [KeyOf("message_conclusion")] params string[] about)
{
    /// <summary>What the steps are called; none for a scale.</summary>
    public IReadOnlyList<string> Values { get; init; } = [];

    /// <summary>A line for each step, which is told while it holds.</summary>
    public IReadOnlyList<string> AboutValues { get; init; } = [];

    /// <summary>The end of a scale that begins with 0.</summary>
    public int Most { get; init; }
    public Func<int>? Get { get; init; }
    public Action<int>? Set { get; init; }

    /// <summary>All values are shown to choose from: there are many of them, or each of them changes much.</summary>
    public bool IsList { get; init; }

    /// <summary>What is asked before it changes.</summary>
    public string[] Question { get; init; } = [];

    /// <summary>Where it leads in place of changing.</summary>
    public Action? Open { get; init; }
    public Func<bool> IsPossible { get; init; } = static () => true;

    /// <summary>The key of a sentence that says why it can't be changed.</summary>
    public string? WhyNot { get; init; }

    public string Name => MenuText.Of(name);
    public int Value => Get?.Invoke() ?? 0;
    public bool IsScale => Most > 0;
    public bool HasSteps => !IsList && Values.Count > 0;

    /// <summary>To all values, or to something else.</summary>
    public bool LeadsOn => IsList || Open is not null;
    public string ValueName => Values.ElementAtOrDefault(Value) ?? "";

    public string About
    {
        get
        {
            string text = string.Join('\n', about.Select(MenuText.Of));
            return AboutValues.ElementAtOrDefault(Value) is { } now ? $"{text}\n{now}" : text;
        }
    }

    /// <summary>Steps lead around, a scale ends.</summary>
    public int After(int step) =>
        IsScale ? Math.Clamp(Value + step, 0, Most)
        : HasSteps ? (Value + step + Values.Count) % Values.Count
        : Value;
}
