/*
 * Exercises small helpers for nodes and screens: stepped routines, the instance log, animator
 * calls on null, anchoring of boxes, and a drop-down that scrolls to its choice. xUnit builds a
 * new instance for each test, so the host is created, stepped once and disposed around every one
 * of them. Where a result needs time to pass, the test calls host.Step, and the expected numbers
 * depend on how many frames it has asked for.
 */
using System.Logger;
using System.UIHelper.Components;
using Engine;
using Systems;
using Vorn.Management;
using static RectTransformExtension;

namespace Vorn.Tests;

/// <summary>Small tools for nodes and screens.</summary>
[Trait("Speed", "Slow")]
public sealed class ComponentToolTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });

    public ComponentToolTests() => host.Step();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_routine_is_stepped_until_somebody_ends_it()
    {
        int steps = 0;
        IEnumerator<Tick> Count()
        {
            while (true)
            {
                steps++;
                yield return Tick.Next;
            }
        }
        var runner = new Node("runner").Add<RoutineProcedure>();
        RoutineElement idle = new(),
            counting = new(Count());
        // A second enumerator over the same captured counter. Once counting is stopped, only this
        // one can take steps from 3 to 4, so a stopped routine that kept running would show as 5.
        var other = Count();
        runner.AddElement(idle);
        runner.AddElement(counting);
        host.Step(3);
        Assert.Equal(3, steps);
        counting.Stop();
        idle.SetTask(other);
        host.Step();
        Assert.Equal((4, true), (steps, runner.ContainsTask(other)));
        idle.Finish();
        host.Step();
        Assert.Equal((4, false), (steps, runner.ContainsTask(other)));
    }

    [Fact]
    public void New_objects_are_numbered_by_their_type()
    {
        var lines = new List<string>();
        // The sink is static and outlives this test, so the finally block puts the old one back
        // even when an assertion fails.
        var before = Log.Sink;
        Log.Sink = lines.Add;
        try
        {
            var log = InstanceLog.Instance;
            log.SetCurrentTag("map");
            Node first = new("tree"),
                second = new("house");
            log.PutNew(first, this);
            log.PutNew(second, null, () => " at dawn");
            log.PutDel(first, this);
            Assert.Equal("map", log.SetCurrentTag(""));
            Assert.Equal(("tree<map:ComponentToolTests>#0", "house<map:>#1"), (first.Name, second.Name));
            // Compares just the text before the first space. The entry for a deletion ends at the
            // # and carries no number.
            Assert.Equal(["INSTANCE:new:Node#0", "INSTANCE:new:Node#1", "INSTANCE:del:Node#"], lines.Select(l => l[..l.IndexOf(' ')]));
            Assert.EndsWith(" in [(unknown)] at dawn", lines[1]);
        }
        finally
        {
            Log.Sink = before;
        }
    }

    [Fact]
    public void A_missing_controller_plays_nothing_and_has_not_ended()
    {
        Animator? none = null;
        none.SafePlay("walk");
        none.SafeSetTrigger("jump");
        // Extension methods can be called on null. The time is 0 without a state but 1 when a
        // state is asked for.
        Assert.Equal(
            (false, 0, 1),
            (none.IsEnd(), none.GetAnimationNormalizedTime(), none.GetAnimationNormalizedTime(Animator.Hash("walk")))
        );
    }

    [Fact]
    public void Rectangles_are_tied_to_their_parent_in_one_word()
    {
        var screen = new Node("screen");
        screen.Add<Canvas>();
        var box = new Node("box", screen).Add<Box>();
        box.SetAnchor(AnchorPresets.StretchAll);
        Assert.Equal((Anchor.Fill.Min, Anchor.Fill.Max), (box.AnchorMin, box.AnchorMax));
        box.SetAnchor(AnchorPresets.BottomStretch, 3, 4);
        Assert.Equal((Anchor.Fill.Max, new(3, 4)), (box.AnchorMax, box.Offset));
    }

    [Fact]
    public void A_long_list_opens_where_the_choice_is()
    {
        var screen = new Node("screen");
        screen.Add<Canvas>();
        var choice = new Node("choice", screen).Add<DropDown>();
        choice.Options.AddRange(Enumerable.Range(0, 20).Select(i => $"{i}"));
        choice.Value = 10;
        Box Make(string name, Node parent, float height)
        {
            var box = new Node(name, parent).Add<Box>();
            box.Size = new(100, height);
            return box;
        }
        var template = Make("Template", choice.Node, 100);
        Make("Item", Make("Content", Make("Viewport", template.Node, 100).Node, 400).Node, 20);
        template.Node.Add<ScrollArea>();
        template.Node.Add<DropdownEnhancer>();
        template.Node.Active = false;
        host.Step();
        choice.Open();
        host.Step(2);
        var list = choice.Node.Find("Dropdown List")!.Get<ScrollArea>()!;
        // Twenty items of 20 make 400, of which the viewport shows 100, so 300 can be scrolled.
        // Item 10 begins at 200, and with 1 as the top the position is 1 - 200 / 300, about 0.333.
        Assert.Equal(1 - 20 * 10 / 300f, list.Position.Y, .001f);
        Assert.Equal(20, list.Sensitivity);
    }
}
