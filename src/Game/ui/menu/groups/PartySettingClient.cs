using Engine;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Scene;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Groups for scenes: what the player decides becomes the party's saved formations.</summary>
public sealed class PartySettingClient
{
    static readonly Kept<PartySettingClient> own = new(static () => new());
    public static PartySettingClient Instance => own.Value;

    readonly ScreenHost<GroupsScreen> host = new(static () => UIResourceLoader.GroupName.PartySetting, "party_setting");

    public bool IsOpen => host.IsOpen;

    /// <param name="given">Who is in each group already and stays there.</param>
    public void Open(int groups, params IReadOnlyList<IReadOnlyList<int>> given)
    {
        if (Scenes.Any<MessageWindow>()?.Place is { } place)
            host.Open(place, screen => screen.Open(groups, given, Store));
        else
            Log.Error("There is no place for the groups");
    }

    /// <summary>Four walk, and one stays behind with the lamp.</summary>
    /// <param name="answer">Hears who that is from now on; nobody when the player leaves it as it was.</param>
    public void AskWhoStays(Action<OwnedCharacterData> answer)
    {
        var data = UserDataManager.Instance;
        if (Scenes.Any<MessageWindow>()?.Place is { } place)
            host.Open(place, screen => screen.OpenForParty(data.OwnedCharacterList[0].Id, Choose));
        else
            Log.Error("There is no place for the party");

        void Choose(int[][] groups)
        {
            var walked = data.corpsList.ConvertAll(static c => c.CharacterId);
            if (data.OwnedCharacterList.Find(c => walked.Contains(c.Id) && !groups[0].Contains(c.Id)) is { } stays)
                answer(stays);
        }
    }

    static void Store(int[][] groups)
    {
        for (int group = 0; group < groups.Length; group++)
        for (int i = 0; i < groups[group].Length; i++)
            CorpsClient.Instance.SetSlot((UserDataManager.CorpsSlot)group, i, groups[group][i], CorpsId.Front);
    }

    public void Close() => host.Close();

    /// <summary>Once a frame.</summary>
    public void Update() => host.Update();
}
