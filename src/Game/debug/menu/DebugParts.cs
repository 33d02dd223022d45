using System.Globalization;

namespace Vorn.Debugs;

/// <summary>A line of a page. What it stands at is asked for in each frame, so it is always true.</summary>
public abstract class DebugPartsBase(string text)
{
    public string Text { get; } = text;

    /// <summary>What it stands at now, shown on the right.</summary>
    public virtual string Shown => "";

    /// <summary>Left and right change it.</summary>
    public virtual bool HasSteps => false;
    public Func<bool> IsPossible { get; init; } = static () => true;

    /// <summary>Told at length beside the lines while the cursor is here.</summary>
    public Func<string>? About { get; init; }

    /// <summary>Asked with yes and no before the line acts; for what can't be taken back.</summary>
    public string? Question { get; init; }

    /// <summary>The action key, or a click.</summary>
    internal virtual void ActionInvoke(DebugMenuController menu) { }

    internal virtual void Step(int way) { }
}

/// <summary>Does something.</summary>
public sealed class CommonButton(string text, Action onClick) : DebugPartsBase(text)
{
    /// <summary>What stands on its right.</summary>
    public Func<string>? Value { get; init; }

    /// <summary>The game goes on, and only then it acts: for whatever takes time or shows something.</summary>
    public bool ClosesMenu { get; init; }
    public override string Shown => Value?.Invoke() ?? (ClosesMenu ? "»" : "");

    internal override void ActionInvoke(DebugMenuController menu)
    {
        if (ClosesMenu)
            menu.Leave(onClick);
        else
            onClick();
    }
}

/// <summary>On or off.</summary>
public sealed class CommonToggle(string text, Func<bool> get, Action<bool> set) : DebugPartsBase(text)
{
    public override string Shown => get() ? "ON" : "off";
    public override bool HasSteps => true;

    internal override void ActionInvoke(DebugMenuController menu) => set(!get());

    internal override void Step(int way) => set(!get());
}

/// <summary>One of several names: left and right go through them, the action shows all.</summary>
public sealed class CommonDropdown(string text, Func<IReadOnlyList<string>> options, Func<int> get, Action<int> set) : DebugPartsBase(text)
{
    public CommonDropdown(string text, IReadOnlyList<string> options, Func<int> get, Action<int> set)
        : this(text, () => options, get, set) { }

    public override string Shown => options().ElementAtOrDefault(get()) ?? "";
    public override bool HasSteps => options().Count > 1;

    internal override void ActionInvoke(DebugMenuController menu) => menu.Offer(options(), get(), set);

    internal override void Step(int way)
    {
        if (options().Count is > 0 and var count)
            set((get() + way + count) % count);
    }
}

/// <summary>A whole number: left and right change it, the action lets it be written. What is no number changes nothing.</summary>
public sealed class CommonNumber(string text, Func<int> get, Action<int> set) : DebugPartsBase(text)
{
    public int Least { get; init; }
    public int Most { get; init; } = int.MaxValue;

    /// <summary>What stands on its right, where that is not the number itself.</summary>
    public Func<string>? Value { get; init; }
    public override string Shown => Value?.Invoke() ?? Number;
    string Number => get().ToString(CultureInfo.InvariantCulture);
    public override bool HasSteps => true;

    internal override void ActionInvoke(DebugMenuController menu) => menu.Write(Number, Read);

    internal void Read(string written)
    {
        if (long.TryParse(written, CultureInfo.InvariantCulture, out long number))
            set((int)Math.Clamp(number, Least, Most));
    }

    internal override void Step(int way) => set((int)Math.Clamp((long)get() + way, Least, Most));
}

/// <summary>A text that can be written anew.</summary>
public sealed class CommonInput(string text, Func<string> get, Action<string> set) : DebugPartsBase(text)
{
    public override string Shown => get();

    internal override void ActionInvoke(DebugMenuController menu) => menu.Write(Shown, set);
}

/// <summary>Only tells something.</summary>
public sealed class CommonText(string text, Func<string>? value = null) : DebugPartsBase(text)
{
    public override string Shown => value?.Invoke() ?? "";
}
