using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Message;
using Vorn.Systems.Message;

namespace Vorn.UI.Message;

/// <summary>One window for messages: its frame, its text, and the plate with the speaker's name.</summary>
public sealed partial class MessageWindowController : Component
{
    /// <summary>As tall as a face.</summary>
    const int linesOfFace = 2;

    MessagePage page = MessagePage.Empty;
    (Vector2 Size, Vector2 Offset)? textPlace; // as the template has it
    float? answersAway; // from the window's edge, as the template has it
    float? fullHeight, // for all lines, as the template has it
        lineHeight;
    int lines;
    float width;

    /// <summary>Lines of a page.</summary>
    public int newLineCount { get; set; } = 3;

    /// <summary>It is as wide or as tall as its text; otherwise it has room for all lines.</summary>
    public Axes FitsText { get; set; }

    partial Node? windowObject { get; set; }

    /// <summary>Keeps the text readable over the scene when there is no frame.</summary>
    partial Node? bareGround { get; set; }
    partial Label messageText { get; set; }
    partial Node? newPageIcon { get; set; }
    partial Node? spekerBase { get; set; }
    partial Label? spekerText { get; set; }
    partial Picture? speakerBaseImage { get; set; }

    /// <summary>Whose face is known shows it, and the text takes the place beside it.</summary>
    partial Picture? portrait { get; set; }
    partial Node? besidePortrait { get; set; }
    partial Node? spekerLeftParent { get; set; }
    partial Node? spekerRightParent { get; set; }
    partial Node? selectedParent { get; set; }
    partial Node? multipleParent { get; set; }

    /// <summary>Answers above the window leave the plate free.</summary>
    public Node? SelectedParent
    {
        get
        {
            if (
                selectedParent?.Box is { } box
                && spekerBase is { Active: true } plate
                && plate.Parent == spekerRightParent
                && box.Pivot.Y < .5f
            )
                box.Offset = box.Offset with { Y = (answersAway ?? 0) + Box.Of(plate).Measured.Y / 2 };
            return selectedParent;
        }
    }
    public Node? MultipleParent => multipleParent;

    public void Initialize()
    {
        Node.Active = false;
        SetPage(MessagePage.Empty);
        SetSpeker("");
    }

    internal List<MessagePage> MakePages(List<BaseContent> content) =>
        MessagePage.Make(content, messageText, SystemConfig.Instance.Language, newLineCount);

    /// <summary>From now on it has room for this text, too; or, if it is the first that it shows, for this one alone.</summary>
    /// <param name="isWhole">It has to cover what lies below it.</param>
    public void MakeRoom(List<BaseContent> content, bool isFirst, bool isWhole)
    {
        if (isFirst)
            (lines, width) = (isWhole ? newLineCount : 0, 0);
        foreach (var page in MakePages(content))
        {
            lines = Math.Max(lines, page.Text.Count('\n') + 1);
            width = Math.Max(width, messageText.Lay(page.Text).Size.X);
        }
        if (portrait is { Node.Active: true })
            lines = Math.Max(lines, linesOfFace);

        var (window, text) = (Box.Of(Node), Box.Of(messageText.Node));
        fullHeight ??= window.Size.Y;
        lineHeight ??= text.Size.Y / newLineCount;
        if ((FitsText & Axes.Y) != 0)
        {
            window.Size = window.Size with { Y = fullHeight.Value - lineHeight.Value * (newLineCount - lines) };
            text.Size = text.Size with { Y = lineHeight.Value * lines };
        }
        if ((FitsText & Axes.X) != 0 && windowObject is { } frame) // the text keeps its place and its lines
            Box.Of(frame).Size = new(MathF.Min(0, width - text.Measured.X), 0);
    }

    public void SetPage(MessagePage page)
    {
        this.page = page;
        messageText.Text = "";
        SetEnableNewPageIcon(false);
    }

    /// <summary>Shows that many characters of the page.</summary>
    public void SetDisplayIndex(int index) => messageText.Text = page.Shown(index);

    public void SetEnableNewPageIcon(bool isEnable) => newPageIcon?.Active = isEnable;

    public void ShowWindow(bool isShown)
    {
        windowObject?.Active = isShown;
        bareGround?.Active = !isShown;
    }

    public void SetTextAnchor(Align alignment) => messageText.Align = alignment;

    public void SetTextColor(Color color) => messageText.Color = color;

    public void SetSpeker(string name)
    {
        spekerBase?.Active = name != "";
        spekerText?.Text = name;
    }

    /// <summary>Before the text, whose lines end elsewhere then.</summary>
    public void SetFace(Sprite? sprite)
    {
        if (portrait is null || besidePortrait is null)
            return;
        var text = Box.Of(messageText.Node);
        textPlace ??= (text.Size, text.Offset);
        portrait.Sprite = sprite;
        portrait.Node.Active = sprite != null;
        (text.Size, text.Offset) = sprite is null ? textPlace.Value : (Box.Of(besidePortrait).Size, Box.Of(besidePortrait).Offset);
    }

    public void SetSpekerColor(Color color) => spekerText?.Color = color;

    /// <summary>The picture of the plate.</summary>
    public void SetSpeakerAsset(string? name)
    {
        var group = UIResourceLoader.GroupName.CommonMessage;
        string picture = string.IsNullOrEmpty(name) ? "UI_Common_speaker_c00" : name;
        if (ResourceManager.Instance?.GetAssetData<Sprite>(group, picture) is { } sprite)
            speakerBaseImage?.Sprite = sprite;
    }

    public void SetSpekerAnchor(SpeakerAnchor anchor)
    {
        if (spekerBase is { } plate && (anchor == SpeakerAnchor.Right ? spekerRightParent : spekerLeftParent) is { } parent)
            Stand(plate, parent);
    }

    /// <summary>Answers stand below a window at the top of the screen, and above one at its bottom.</summary>
    public void PutAt(Node? parent)
    {
        if (parent is null)
            return;
        Stand(Node, parent);
        float side = parent.Box!.Pivot.Y < .5f ? 1 : 0;
        foreach (var node in new[] { selectedParent, multipleParent })
        {
            if (node?.Box is not { } box)
                continue;
            box.AnchorMin = box.AnchorMin with { Y = side };
            box.AnchorMax = box.AnchorMax with { Y = side };
            box.Pivot = box.Pivot with { Y = 1 - side };
            box.Offset = box.Offset with { Y = (answersAway ??= MathF.Abs(box.Offset.Y)) * (2 * side - 1) };
        }
    }

    /// <summary>Puts a node at a place, to the same side of it as the place itself is of its own.</summary>
    internal static void Stand(Node node, Node place)
    {
        node.MoveTo(place);
        var box = Box.Of(node);
        box.Pivot = Box.Of(place).Pivot;
        box.Offset = default;
    }
}
