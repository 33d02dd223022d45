/*
 * Turns the parsed contents of the credits into rows below listParent. AsyncSetContents clears the
 * old rows and has Make copy a template for each content; for texts, Set looks up the messages by
 * id and Join makes one text of them. Messages and pictures must be loaded before, as
 * EndRollManager does.
 */
using System.Text;
using Engine;
using Vorn.Management;
using Vorn.Systems.EndRoll;
using Vorn.UI.Message;

namespace Vorn.Endroll;

/// <summary>The credits: rows of names and pictures that roll over the screen.</summary>
public sealed partial class EndrollWindowController : RollingWindow
{
    const int RowsInAFrame = 5;

    partial Node singleTemplate { get; set; }
    partial Node doubleTemplate { get; set; }
    partial Node imageTemplate { get; set; }
    partial Node listParent { get; set; }
    partial Group canvasGroup { get; set; }

    /// <summary>A step for every few rows, so that the game does not stand still meanwhile.</summary>
    public IEnumerator<Wait> AsyncSetContents(IReadOnlyList<BaseContent> contents)
    {
        // Copied into an array first, because destroying rows changes the list being walked.
        foreach (var row in listParent.Children.ToArray())
            row.DestroyNow();
        for (int i = 0; i < contents.Count; i++)
        {
            Make(contents[i]);
            // Waits after the fifth row, the tenth and so on: 12 rows take two waits, and the last
            // two come without one.
            if (i % RowsInAFrame == RowsInAFrame - 1)
                yield return Wait.Frame;
        }
    }

    public void SetEnableCanvusGroup(bool isEnable) => canvasGroup.Alpha = isEnable ? 1 : 0;

    void Make(BaseContent content)
    {
        var row = (
            content switch
            {
                SingleContent => singleTemplate,
                DoubleContent => doubleTemplate,
                _ => imageTemplate,
            }
        ).Copy(listParent);
        // Switched off again below for a picture that has no name or whose copy has no Picture.
        row.Active = true;
        if (content is SingleContent one)
            Set(row.Below<Label>(), one.MessageIds, one.Anchor);
        else if (content is DoubleContent two && row.Gather<Label>() is var columns)
        {
            // Needs a template with two labels, the left one first in the order in which Gather
            // finds them.
            Set(columns[0], two.MessageIdsLeft, two.AnchorLeft);
            Set(columns[1], two.MessageIdsRight, two.AnchorRight);
        }
        else if (content is ImageContent { AssetName: [var name, ..] } image && row.Below<Picture>() is { } picture)
        {
            picture.Sprite = ResourceManager.Instance?.GetAssetData<Sprite>(EndRollManager.DataAssetGroupName, name);
            picture.TakeNativeSize();
            // The anchors 1, 2, 3 become 0, 1, 2 of Align; another number leaves the alignment of
            // the template.
            if (image.Anchor is >= 1 and <= 3 && row.Get<Stack>() is { } stack)
                stack.Align = (Align)(image.Anchor - 1);
        }
        else
            row.Active = false;
    }

    static void Set(Label? label, string[] ids, int anchor)
    {
        label?.Text = Join(Array.ConvertAll(ids, id => MessageManager.Instance!.GetMessage(id)));
        if (anchor is >= 1 and <= 3)
            label?.Align = (Align)(anchor - 1);
    }

    /// <summary>Texts that are only a line break make room between the others.</summary>
    internal static string Join(string[] texts)
    {
        // A normal text gets a line break behind it unless it is the last. A text that is itself a
        // break adds just that, and nothing at the end. So A, break, B gives A, one empty line, B.
        var all = new StringBuilder();
        for (int i = 0; i < texts.Length; i++)
        {
            bool isLast = i == texts.Length - 1,
                isBreak = texts[i] is "\n" or "\r\n";
            if (!isBreak || !isLast)
                all.Append(texts[i]);
            if (!isBreak && !isLast)
                all.Append('\n');
        }
        return all.ToString();
    }
}
