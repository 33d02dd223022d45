using ContentBuilder.Copies;
using ContentBuilder.Fonts;
using ContentBuilder.Maps;
using ContentBuilder.Messages;
using ContentBuilder.Music;
using ContentBuilder.Pictures.Figures;
using ContentBuilder.Pictures.Gallery;
using ContentBuilder.Pictures.Interface;
using ContentBuilder.Pictures.Monsters;
using ContentBuilder.Pictures.Monsters.Effects;
using ContentBuilder.Pictures.Monsters.Grounds;
using ContentBuilder.Pictures.Places;
using ContentBuilder.Pictures.Skies;
using ContentBuilder.Pictures.Title;
using ContentBuilder.Pictures.Water;
using ContentBuilder.Scripts;
using ContentBuilder.Tables;

namespace ContentBuilder;

/// <summary>Turns the sources of one kind into assets.</summary>
public interface IConverter
{
    /// <summary>What there is to do. Called at every build, so it only looks at names; the work itself waits in the jobs.</summary>
    IEnumerable<Work> Plan(Sources sources);
}

/// <summary>A piece of work. It is done anew when one of its sources changed, or the code in the folders of its converter.</summary>
public sealed record Work(string Name, IReadOnlyList<Source> Sources, Action<Output> Make)
{
    /// <summary>From one file to one asset in the same place.</summary>
    public static Work Of(Source source, string ending, Func<Source, byte[]> make) =>
        new(source.Path, [source], output => output.Write(source.Place + ending, make(source)));
}

public static class Converters
{
    public static readonly IConverter[] All =
    [
        new CopyConverter(),
        new TextConverter(),
        new FontConverter(),
        new TableConverter(),
        new MessageConverter(),
        new ScriptConverter(),
        new MapConverter(new Outdoors(), new Rooms(), Caves.Natural, Caves.Drowned, Caves.Paper, new Country(), new Seabed()),
        new InterfaceConverter(),
        new MonsterConverter(),
        new MaskConverter(),
        new GroundConverter(),
        new EffectConverter(),
        new SignConverter(),
        new FigureConverter(),
        new ThingConverter(),
        new TitleConverter(),
        new WaterConverter(),
        new SkyConverter(),
        new PlateConverter(),
        new MusicConverter(),
    ];
}
