using Engine;

namespace Vorn.UI;

/// <summary>What the ability list of pads and keys is made of.</summary>
public sealed partial class AbilityScrollContentView : Component
{
    public partial Node CursorParent { get; set; }
    public partial ScrollArea CustomScrollView { get; set; }
    public partial CursorRangeWatcher RangeWatcher { get; set; }
}

// Names that scenes give to places; what happens there is done by others.

public sealed partial class SavePopupView : Component;

public sealed partial class WordsContentController : Component;

public sealed partial class WordsContentView : Component;

public sealed partial class NameContentController : Component;

public sealed partial class ResultSkillContentController1 : Component;

public sealed partial class BattleSingleLoadingTest : Component;
