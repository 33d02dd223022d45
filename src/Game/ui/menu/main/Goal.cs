using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Where the story goes on, for whoever comes back after a week.</summary>
static class Goal
{
    const string next = "NEXT_";

    /// <summary>Empty before the story and after it, and where it goes on right here.</summary>
    public static string Told
    {
        get
        {
            var last = MasterManager
                .GetList<GameConstantInt>()
                .LastOrDefault(r => r.KeyName.StartsWith(next, StringComparison.Ordinal) && StoryFlag.IsSet(r.Value1));
            if (last is null || last.KeyName == next)
                return "";
            var texts = MessageManager.Instance!;
            string goal = texts.GetMessage(last.KeyName[next.Length..]);
            if (UserDataManager.Instance.GetLocationText().Contains(goal, StringComparison.Ordinal))
                return "";
            texts.SetValue("GOAL", goal);
            return texts.GetMessage("MENU_TOP_GOAL");
        }
    }
}
