/*
 * Builds two small windows from inline templates in a hidden host and reads their nodes back as
 * text. One test feeds a list of commands to a strip of five icons and moves the entered position
 * along it; the other gives a text panel more lines than it shows and waits for its pages to
 * change.
 */
using Engine;
using Vorn.Defaine;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class CommandStripTests
{
    [Fact]
    public void The_next_step_is_white_and_the_entered_ones_are_gone()
    {
        using var host = new Host(new() { Hidden = true });
        // The lookup answers "icon" with the arrow pictures and other names with the strip, whose
        // list names <icon> five times.
        var library = new TemplateLibrary(name =>
            name == "icon"
                ? "+ SpecialAbilityCommandImageContent\nupArrowImage Picture\ndiagonalArrowImage Picture\nkeyImage Picture"
                : "+ Canvas KeyInput.SpecialAbilityCommandImageController\niconsList*5 <icon>"
        );
        var strip = library.Find("strip")!.Copy().Get<SpecialAbilityCommandImageController>()!;
        // One letter per icon: '-' is inactive, 'W' has a white first picture, 'g' another colour.
        // Four commands on five icons therefore end in '-'.
        string Shown()
        {
            string shown = "";
            foreach (var icon in strip.Node.Children)
                shown +=
                    !icon.Active ? '-'
                    : icon.Children[0].Get<Picture>()!.Color == TextColors.White ? 'W'
                    : 'g';
            return shown;
        }

        strip.SetImageListByCommandIdList([
            SpecialAbilityCommandId.LeftArrow,
            SpecialAbilityCommandId.UpArrow,
            SpecialAbilityCommandId.RightUpArrow,
            SpecialAbilityCommandId.RightArrow,
        ]);
        strip.SetSectionImageDisplay(0, 10);
        Assert.Equal("Wggg-", Shown());
        strip.SetSectionImageDisplay(2, 10);
        Assert.Equal("--Wg-", Shown());
        strip.SetSectionImageDisplay(4, 10);
        Assert.Equal("-----", Shown());
        // A shorter list after a longer one must leave no icon of the old list standing.
        strip.SetImageListByCommandIdList([SpecialAbilityCommandId.LeftArrow]);
        strip.SetSectionImageDisplay(0, 10);
        Assert.Equal("W----", Shown());
    }

    [Fact]
    public void A_text_that_is_too_long_for_its_paper_is_told_page_by_page()
    {
        using var host = new Host(new() { Hidden = true });
        var library = new TemplateLibrary(static _ => "+ Canvas KeyInput.BattleTale\ndescriptionText Label\nwhomText Label");
        var tale = library.Find("tale")!.Copy().Get<BattleTale>()!;
        string Shown() => tale.Node.Children[0].Get<Label>()!.Text;
        tale.Tell("one\ntwo\nthree");
        Assert.Equal("one\ntwo", Shown());
        host.Until(() => Shown() == "three", 3);
        host.Until(() => Shown() == "one\ntwo", 3);
        // New text replaces the old pages at once, with no frame run in between.
        tale.Tell("four");
        Assert.Equal("four", Shown());
    }
}
