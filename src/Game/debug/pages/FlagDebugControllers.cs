/*
 * Edits a block of story flags in a copy of its own: OnResume reads the stored flags into an
 * array, the toggles and the fill button change that array, and Save writes all of it back. The
 * abstract base does this work, while a derived page picks the block through First and may name
 * the numbers through NameOf. Each OnResume overwrites what was not saved.
 */
using Vorn.Interpreter;
using Vorn.Systems;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>All flags of one kind by their numbers. What is switched here counts only once it is saved; whoever leaves the page before has changed nothing.</summary>
public abstract class FlagDebugControllerBase : BaseDebugController
{
    const int count = 4 * DataStorage.kFlagSegment;

    readonly bool[] flags = new bool[count];
    int last;

    /// <summary>All, those that are set, or those with a name.</summary>
    protected int Shown { get; set; }

    protected abstract DataStorage.Category First { get; }

    protected virtual string NameOf(int number) => "";

    public override void OnResume()
    {
        for (int i = 0; i < count; i++)
            flags[i] = StoryFlag.IsSet(i, First);
    }

    /// <summary>
    /// With last at 20 the fill button sets 0 to 20 and clears the rest, hidden ones too. IsShown
    /// is asked while the list is built, so a flag switched off under "set" keeps its line until
    /// the next build.
    /// </summary>
    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            new CommonButton("Save", Save) { Value = () => $"{Changed()} changed" },
            new CommonDropdown("Shown", ["all", "set", "named"], () => Shown, v => Shown = v),
            new CommonNumber("Up to this one", () => last, v => last = v) { Most = count - 1 },
            new CommonButton("... all are set, the rest are not", () =>
                Array.ForEach([.. Enumerable.Range(0, count)], i => flags[i] = i <= last)
            ),
            .. Enumerable
                .Range(0, count)
                .Where(IsShown)
                .Select(i => new CommonToggle($"{i:D4} {NameOf(i)}", () => flags[i], on => flags[i] = on)),
        ];

    /// <summary>
    /// "set" looks at the edited copy, not at the stored flags.
    /// </summary>
    bool IsShown(int number) => Shown == 0 || (Shown == 1 ? flags[number] : NameOf(number) != "");

    int Changed() => Enumerable.Range(0, count).Count(i => flags[i] != StoryFlag.IsSet(i, First));

    void Save()
    {
        for (int i = 0; i < count; i++)
            StoryFlag.Set(i, flags[i], First);
    }
}

public sealed class SenarioFlagDebugController : FlagDebugControllerBase
{
    public SenarioFlagDebugController() => Shown = FlagNames.AreKnown ? 2 : 0;

    protected override DataStorage.Category First => DataStorage.Category.kScenarioFlag1;

    public override string GetViewName() => "シナリオフラグ";

    protected override string NameOf(int number) => FlagNames.Of("", number, "");
}

public sealed class TreasureFlagDebugController : FlagDebugControllerBase
{
    protected override DataStorage.Category First => DataStorage.Category.kTreasureFlag1;

    public override string GetViewName() => "トレジャーフラグ";
}
