using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>A setting with its value, which follows whatever changes it.</summary>
public sealed partial class SettingRow : ChoiceRow<Setting>
{
    int shown = -1;

    partial Label text { get; set; }
    partial Label valueText { get; set; }

    /// <summary>What only steps have, only scales, and only what leads on.</summary>
    partial Node steps { get; set; }
    partial Node scale { get; set; }
    partial Node way { get; set; }
    partial Slider slider { get; set; }
    partial Label numberText { get; set; }

    /// <summary>For fingers: two values lie side by side.</summary>
    partial Node? pair { get; set; }
    partial SettingValue? first { get; set; }
    partial SettingValue? second { get; set; }

    protected override void Show(Setting entry)
    {
        text.Text = entry.Name;
        bool isPair = pair is not null && entry is { HasSteps: true, Values.Count: 2 };
        pair?.Active = isPair;
        steps.Active = entry.HasSteps && !isPair;
        scale.Active = entry.IsScale;
        way.Active = entry.LeadsOn;
        valueText.Node.Active = !isPair && !entry.IsScale;
        slider.Changed = null;
        if (entry.IsScale)
            (slider.Max, slider.Value) = (entry.Most, entry.Value);
        slider.Changed = value => Use(entry, (int)value);
        shown = -1;
        ShowValue(entry);
    }

    void ShowValue(Setting entry)
    {
        if (entry.Value == shown)
            return;
        shown = entry.Value;
        valueText.Text = entry.ValueName;
        if (entry.IsScale)
        {
            numberText.Text = (shown * 100 / entry.Most).ToString(CultureInfo.InvariantCulture); // all scales read alike
            slider.Value = shown; // on a row of steps it would cut the value short, and set that
        }
        first?.Show(entry, 0);
        second?.Show(entry, 1);
    }

    protected override void OnUpdate()
    {
        if (Entry is { } entry)
            ShowValue(entry);
    }

    protected override void SetTextColor(Color color) => text.Color = color;

    void Use(Setting entry, int value) => Node.Above<SettingsScreen>()?.Change(entry, value);

    public void Less() => Step(-1);

    public void More() => Step(1);

    void Step(int step)
    {
        if (Entry is { } entry)
            Use(entry, entry.After(step));
    }

    public void ChooseFirst() => Choose(0);

    public void ChooseSecond() => Choose(1);

    void Choose(int value)
    {
        if (Entry is { } entry)
            Use(entry, value);
    }
}

/// <summary>One of two values, there to be tapped; the one that holds is lit.</summary>
public sealed partial class SettingValue : Component
{
    static readonly Color other = Color.FromBytes(139, 151, 179);

    partial Label text { get; set; }
    partial Node chosen { get; set; }

    public void Show(Setting entry, int value)
    {
        if (value >= entry.Values.Count)
            return;
        text.Text = entry.Values[value];
        chosen.Active = entry.Value == value;
        text.Color = chosen.Active ? TextColors.Yellow : other;
    }
}
