using System.Globalization;
using Engine;
using Vorn.Data.User;

namespace Vorn.Management;

/// <summary>One saved game: the texts of all who remember something, and what the lists of saved games show of it.</summary>
[JsonRecord]
public partial class SaveSlotData
{
    /// <summary>The same everywhere and at every hour, so that the newest is found after the player has travelled.</summary>
    const string timeForm = "yyyy-MM-dd'T'HH:mm:ss'Z'";

    public int Id { get; set; }

    /// <summary>What was seen then.</summary>
    public string PictureData { get; set; } = "";
    public string UserData { get; set; } = "";
    public string ConfigData { get; set; } = "";
    public string DataStorage { get; set; } = "";
    public string MapData { get; set; } = "";
    public string TimeStamp { get; set; } = "";
    public double PlayTime { get; set; }
    public int ClearFlag { get; set; }
    public int IsCompleteFlag { get; set; }

    /// <summary>There is a game in it that can be gone on with.</summary>
    [JsonSkip]
    public bool IsSuccess { get; private set; }

    /// <summary>In place of a game that can't be read: the whole one that was saved there before.</summary>
    [JsonSkip]
    public SaveSlotData? Former { get; set; }

    [JsonSkip]
    public string CurrentArea { get; private set; } = "";

    [JsonSkip]
    public string CurrentLocation { get; private set; } = "";

    /// <summary>By their places; null where nobody stands.</summary>
    [JsonSkip]
    public IReadOnlyList<OwnedCharacterData?> PartyList { get; private set; } = [];

    /// <summary>In universal time. Older games have the time of the player's clock.</summary>
    public DateTime Time =>
        DateTime.TryParse(
            TimeStamp,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal,
            out var time
        )
            ? time
            : DateTime.MinValue;
    public bool IsClearFlag => ClearFlag == 1;
    public bool IsComplete => IsCompleteFlag == 1;

    public static string Stamp(DateTime time) => time.ToUniversalTime().ToString(timeForm, CultureInfo.InvariantCulture);

    public string ToJSON() => Json.Write(this);

    /// <summary>Reads what lists show. A game that can't be read stays unsuccessful.</summary>
    public virtual void CreateSlotListData()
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

/// <summary>A saved game as it lies in its file. One of a later program stays closed: this one would drop what it doesn't know, and save that.</summary>
[JsonRecord]
public sealed partial class SavedGame : SaveSlotData
{
    public const int Latest = 2;

    /// <summary>Of a game in which no scene begins again: a program of that version loses nothing of it.</summary>
    public const int WithoutScene = 1;

    public int Version { get; set; }

    /// <summary>What follows a fight that was won begins again on loading; and the groups of the map that are there for it.</summary>
    public string Scene { get; set; } = "";
    public string[] SceneGroups { get; set; } = [];
    public bool IsLater => Version > Latest;

    public override void CreateSlotListData()
    {
        if (IsLater)
            Log.Error($"The saved game {Id} is of a later version ({Version})");
        else
            base.CreateSlotListData();
    }
}
