using Engine;

namespace Vorn.UI.KeyInput;

/// <summary>The paper over a fight's lists: what the thing under the cursor does, and whom it meets. What is too long for it is told page by page, over and over.</summary>
public sealed partial class BattleTale : Component
{
    const int linesPerPage = 2;
    const float MessageWaitTime = 2;

    string what = "";
    string[] pages = [""];
    int page;
    float pageLeft;

    partial Label descriptionText { get; set; }
    partial Label whomText { get; set; }

    public void Tell(string? what, string whom = "")
    {
        whomText.Text = whom;
        what ??= "";
        if (this.what == what)
            return;
        this.what = what;
        pages = [.. what.Split('\n').Chunk(linesPerPage).Select(static lines => string.Join('\n', lines))];
        Turn(0);
    }

    void Turn(int page) => (this.page, pageLeft, descriptionText.Text) = (page, MessageWaitTime, pages[page]);

    protected override void OnUpdate()
    {
        if (pages.Length > 1 && (pageLeft -= Clock.Delta) <= 0)
            Turn((page + 1) % pages.Length);
    }
}
