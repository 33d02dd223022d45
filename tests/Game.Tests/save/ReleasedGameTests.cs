/*
 * Puts saved games that are embedded in the test assembly into the save folder, one slot each, and
 * loads them one after the other in a single running field. The slot list is built only after the
 * files are written, because the loads take their entries from it. What each loaded game holds is
 * gathered into a Kept and compared with its row in games.
 */
using Engine;
using Systems.Files;
using Vorn.Management;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Players keep their games: those that a release has saved ("games") go on in every later one.</summary>
[Trait("Speed", "Slow")]
public sealed class ReleasedGameTests
{
    sealed record Kept(string File, string Map, int Members, int Coins, int Things, int Minutes);

    static readonly Kept[] games =
    [
        new("party_on_the_quay", "saltmouth", 4, 1280, 40, 767),
        new("after_the_ending", "quay", 4, 1280, 40, 767),
        new("lamp_ness", "lamp_ness", 3, 300, 8, 0),
    ];

    [Fact]
    public async Task All_saved_games_of_former_releases_go_on()
    {
        using var field = new PlayedField();
        for (int i = 0; i < games.Length; i++)
        {
            using var file = typeof(ReleasedGameTests).Assembly.GetManifestResourceStream($"{games[i].File}.sav")!;
            byte[] bytes = new byte[file.Length];
            file.ReadExactly(bytes);
            Files.Write("Save/" + FileOperationUtility.ConvertSha256($"slot{i + 1}.sav"), bytes);
        }
        var slots = SaveSlotManager.Instance;
        await slots.CreateSlotListTask();
        for (int i = 0; i < games.Length; i++)
        {
            Assert.True(await slots.GotoLoadSaveData(slots.SaveSlotDataList[i]));
            // From the second game on, the field is still in State.Player from the one before, so
            // waiting for Player alone could end at once. ChangeMap shows that the new load has
            // begun.
            field.Until(State.ChangeMap);
            field.Until(State.Player, 20);
            var user = UserDataManager.Instance;
            // Records compare by value, and File is copied from the row so that it matches.
            // Minutes drops the rest: a PlayTime of 46079 gives 767, 46080 gives 768.
            Assert.Equal(
                games[i],
                new(
                    games[i].File,
                    Data.Master.MasterManager.GetData<Data.Master.Map>(SaveMapManager.Instance.SaveData.MapId)!.MapName,
                    user.OwnedCharacterList.Count,
                    user.OwendGil,
                    user.NormalOwnedItems.Count,
                    (int)user.PlayTime / 60
                )
            );
        }
    }
}
