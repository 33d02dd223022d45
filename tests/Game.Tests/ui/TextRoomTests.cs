using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>No text is larger than its place, in any language and with both kinds of letters.</summary>
[Trait("Speed", "Slow")]
public sealed class TextRoomTests
{
    public static TheoryData<Language> Languages => [.. Enum.GetValues<Language>()];

    [Fact]
    public void Every_text_has_room_in_a_large_window()
    {
        var usual = PlayedField.Size;
        PlayedField.Size = (1920, 1080);
        try
        {
            Every_text_has_room(Language.En);
        }
        finally
        {
            PlayedField.Size = usual;
        }
    }

    [Theory, MemberData(nameof(Languages))]
    public void Every_text_has_room(Language language)
    {
        var faults = new SortedSet<string>();
        ScreenTour.Go(language, (_, screen) =>
        {
            foreach (var label in All<Label>().Where(l => l.IsRunning && l.Text != ""))
                if (!HasRoom(label, label.Text))
                    faults.Add($"{screen}: {label.Node.Name} '{label.Text}'");
            if (screen.EndsWith("things"))
                foreach (var (label, text) in Names())
                    if (!HasRoom(label, text))
                        faults.Add($"{screen}: {label.Node.Name} could be '{text}'");
        });
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static IEnumerable<T> All<T>()
        where T : Component
    {
        var all = new LiveList<T>();
        Scenes.Gather(all);
        return all.Living();
    }

    /// <summary>All that lists of a fight may have to show.</summary>
    static IEnumerable<(Label, string)> Names()
    {
        static Label Text<T>(string name)
            where T : Component => All<T>().SelectMany(r => r.Node.Gather<Label>().Living()).First(l => l.Node.Name == name);
        static IEnumerable<string> Say(IEnumerable<string> keys) =>
            keys.Distinct().Select(k => IconTextUtility.GetRepraceIconText(MessageManager.Instance!.GetMessage(k))).Where(t => t != "");

        var (thing, about) = (Text<BattleItemInfomationContentController>("text"), Text<BattleItemInfomationController>("descriptionText"));
        var contents = MasterManager.GetList<Content>();
        return Say(MasterManager.GetList<Monster>().Select(m => m.MesIdName))
            .Select(t => (Text<BattleEnemyInfomationContentController>("nameText"), t))
            .Concat(
                Say(MasterManager.GetList<Command>().Select(c => c.MesIdName))
                    .Select(t => (Text<BattleCommandSelectContentController>("text"), t))
            )
            .Concat(Say(contents.Select(c => c.MesIdName)).Select(t => (thing, t)))
            .Concat(Say(contents.Select(c => c.MesIdDescription)).Select(t => (about, t)));
    }

    static bool HasRoom(Label label, string text)
    {
        const float hair = 1;
        Vector2 size = label.Lay(text).Size,
            room = label.Box.Measured;
        float air = label.Size / 4; // between letters and the edges of their lines
        return (room.X < hair || size.X <= room.X + hair)
            && (room.Y < hair || size.Y <= room.Y + air || label.Node.Above<ScrollArea>() != null);
    }
}
