using System.Globalization;
using Engine;
using Vorn.Data.User;

namespace Vorn.Management;

/// <summary>One saved game: the texts of all who remember something, and what the lists of saved games show of it.</summary>
[JsonRecord]
public sealed partial class SaveSlotData
{
    public int Id { get; set; }

    /// <summary>What was seen then.</summary>
    public string PictureData { get; set; } = "";
    public string UserData { get; set; } = "";
    public string ConfigData { get; set; } = "";
    public string DataStorage { get; set; } = "";
    public string MapData { get; set; } = "";

    /// <summary>The same everywhere, so that the newest is found after the player's language has changed.</summary>
    public string TimeStamp { get; set; } = "";
    public double PlayTime { get; set; }
    public int ClearFlag { get; set; }
    public int IsCompleteFlag { get; set; }

    /// <summary>There is a game in it that can be gone on with.</summary>
    [JsonSkip]
    public bool IsSuccess { get; private set; }

    [JsonSkip]
    public string CurrentArea { get; private set; } = "";

    [JsonSkip]
    public string CurrentLocation { get; private set; } = "";

    /// <summary>By their places; null where nobody stands.</summary>
    [JsonSkip]
    public IReadOnlyList<OwnedCharacterData?> PartyList { get; private set; } = [];

    public DateTime Time =>
        DateTime.TryParse(TimeStamp, CultureInfo.InvariantCulture, out var time) || DateTime.TryParse(TimeStamp, out time)
            ? time
            : DateTime.MinValue;
    public bool IsClearFlag => ClearFlag == 1;
    public bool IsComplete => IsCompleteFlag == 1;

    public string ToJSON() => Json.Write(this);

    /// <summary>Reads what lists show. A game that can't be read stays unsuccessful.</summary>
    public void CreateSlotListData()
    {
        IsSuccess = false;
        if (UserData == "")
            return;
        try
        {
            new Interpreter.DataStorage().Deserialize(DataStorage);
            new Map.SaveMapManager().FromJson(MapData);
            var game = UserDataManager.Read(UserData, IsClearFlag);
            (PlayTime, CurrentArea, CurrentLocation) = (game.PlayTime, game.CurrentArea, game.CurrentLocation);
            PartyList = game.GetCorpsListClone().ConvertAll(c => game.OwnedCharacterList.Find(o => o.Id == c.CharacterId));
            IsSuccess = true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            Log.Error($"The saved game {Id} can't be read: {e.Message}");
        }
    }
}
