using System.Globalization;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Where the story goes on, for whoever comes back after a week.</summary>
static class Goal
{
    const string next = "NEXT_",
        beside = "BESIDE_",
        part = "PART_",
        room = "NEXT_MAP_",
        sightings = "NEXT_GOAL_SIGHTINGS";

    static GameConstantInt? Row =>
        MasterManager
            .GetList<GameConstantInt>()
            .LastOrDefault(r => r.KeyName.StartsWith(next, StringComparison.Ordinal) && StoryFlag.IsSet(r.Value1));

    /// <summary>The map where it goes on, and the area around it; 0 where nobody is to know.</summary>
    public static (int Map, int Area) Place =>
        Row is not { Value2: not 0 and var place } ? default
        : place < 0 ? (0, -place)
        : (place, MasterManager.GetData<Data.Master.Map>(place)?.AreaId ?? 0);

    /// <summary>Who is far from it has to know in which place a room lies.</summary>
    public static string AreaName => NameOf(Place.Area);

    /// <summary>From afar the chart tells to which place to go, and in that place to which part of it.</summary>
    public static string ChartName =>
        Place.Area == UserDataManager.Instance.CurrentAreaId
        && MenuText.Named(MasterManager.GetData<Data.Master.Map>(Place.Map)?.MapTitle) is var part
        && !string.IsNullOrWhiteSpace(part)
            ? part
            : AreaName;

    /// <summary>As the chart of the world calls a place; where the story goes on its name may be gone.</summary>
    public static string NameOf(int area)
    {
        bool isNameless =
            area == Place.Area
            && MasterManager.GetData<Data.Master.Map>(Place.Map) is { } map
            && string.IsNullOrWhiteSpace(MenuText.Named(map.MapTitle));
        return isNameless ? UserDataManager.RubbedOut : MenuText.Named(MasterManager.GetData<Area>(area)?.AreaName);
    }

    /// <summary>What is left of it, where several things are to be done in any order.</summary>
    static IEnumerable<GameConstantInt> Parts(GameConstantInt goal)
    {
        string name = part + goal.KeyName[next.Length..];
        return MasterManager
            .GetList<GameConstantInt>()
            .Where(r => r.KeyName.StartsWith(name, StringComparison.Ordinal) && !StoryFlag.IsSet(r.Value1));
    }

    /// <summary>The maps to which the way is marked: that of the goal, or those of its parts.</summary>
    public static IEnumerable<int> Maps =>
        Row is { } goal && Parts(goal).Select(static r => r.Value2).ToArray() is { Length: > 0 } maps ? maps : [Place.Map];

    /// <summary>The entry of a map beside which the way on begins, where no door leads there; 0 elsewhere.</summary>
    public static int EntryOn(int map)
    {
        if (Row is not { } goal)
            return 0;
        string name = beside + goal.KeyName[next.Length..];
        return MasterManager
            .GetList<GameConstantInt>()
            .FirstOrDefault(r => r.KeyName.StartsWith(name, StringComparison.Ordinal) && r.Value1 == map)
            ?.Value2
            ?? 0;
    }

    /// <summary>Empty before the story and after it, and where it goes on right here.</summary>
    public static string Told
    {
        get
        {
            if (Row is not { } last || last.KeyName == next)
                return "";
            var texts = MessageManager.Instance!;
            int left = PictureBookUtility.CountEntries() - PictureBookUtility.CountReleased(PictureBookSaveManager.Instance.MonsterDefeats);
            if (left == 0 && last.KeyName == sightings)
                return "";
            texts.SetValue("LEFT", left.ToString(CultureInfo.InvariantCulture));
            string parts = "";
            foreach (var open in Parts(last))
            {
                texts.SetValue("PARTS", parts);
                texts.SetValue("PART", texts.GetMessage(open.KeyName[part.Length..]));
                parts = texts.GetMessage(parts == "" ? open.KeyName[part.Length..] : "GOAL_PARTS");
            }
            texts.SetValue("PARTS", parts);
            string goal = texts.GetMessage(last.KeyName[next.Length..]);
            var user = UserDataManager.Instance;
            if (user.GetLocationText().Contains(goal, StringComparison.Ordinal))
                return "";
            if (last.KeyName.StartsWith(room, StringComparison.Ordinal) && Place.Area != user.CurrentAreaId)
            {
                texts.SetValue("PARTS", goal);
                texts.SetValue("PART", AreaName);
                goal = texts.GetMessage("GOAL_PARTS");
            }
            texts.SetValue("GOAL", goal);
            return texts.GetMessage("MENU_TOP_GOAL");
        }
    }
}
