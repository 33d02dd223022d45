/*
 * Shows one tune and, in OnUpdate, reads its ShownTime and IsSounding anew, because TunePlayer
 * changes them without telling the row.
 */
using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>A tune: number, name, length; while it sounds, the time that has passed.</summary>
public sealed partial class TuneRow : ChoiceRow<Tune>
{
    /// <summary>
    /// The whole seconds last written; -1 stands for none yet, so the next ShowTime writes the
    /// text.
    /// </summary>
    int seconds = -1;

    partial Label number { get; set; }
    partial Label nameText { get; set; }
    partial Label time { get; set; }
    partial Node loud { get; set; }
    partial SoundPlayerScreen? screen { get; set; }

    protected override void Show(Tune entry)
    {
        number.Text = entry.Number.ToString("00", CultureInfo.InvariantCulture);
        nameText.Text = entry.Name;
        screen ??= Node.Above<SoundPlayerScreen>();
        seconds = -1;
        ShowTime(entry);
    }

    protected override void SetTextColor(Color color) => nameText.Color = time.Color = color;

    protected override void OnUpdate()
    {
        if (Entry is not { } tune)
            return;
        screen?.Letters.Set(nameText);
        ShowTime(tune);
    }

    void ShowTime(Tune tune)
    {
        // Ahead of the early return, since a tune can stop within the same second.
        loud.Active = tune.IsSounding;
        time.Node.Active = tune.IsKnown;
        if ((int)tune.ShownTime == seconds)
            return;
        seconds = (int)tune.ShownTime;
        // 125.7 is cut to 125 and reads 02 : 05.
        time.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00} : {seconds % 60:00}");
    }
}
