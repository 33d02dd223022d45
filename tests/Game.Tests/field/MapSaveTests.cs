/*
 * Checks the text that SaveMapManager writes and reads, and the pile of return places in
 * TelepoCache. ToJson first calls DelegateSetupParameters, which copies the running game's values
 * into SaveData, and then writes; FromJson puts them back. The save manager and the timer manager
 * are singletons shared by the tests, so the state is wiped before and after each one.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Field;

public sealed class MapSaveTests : IDisposable
{
    static SaveMapManager Saved => SaveMapManager.Instance;

    /// <summary>
    /// Another test may have left values in the singletons, so the cleaning runs before a test as
    /// well.
    /// </summary>
    public MapSaveTests() => Dispose();

    public void Dispose()
    {
        Saved.InitializeSaveData();
        Saved.DelegateSetupParameters = null;
        TimerInstanceManager.Instance.Clear();
    }

    /// <summary>
    /// The order of keys counts, since the text is compared whole. Entities and GPS data are JSON
    /// inside JSON strings, which is why their quotes are escaped. The literal is broken over two
    /// lines just for reading, and ReplaceLineEndings joins them.
    /// </summary>
    [Fact]
    public void A_fresh_game_is_written_in_this_form() =>
        Assert.Equal(
            """"
            {"mapId":0,"pointIn":-1,"transportationId":0,"carryingHoverShip":false,"playerEntity":"{\"position\":{\"x\":0,\"y\":0,\"z\":0},\"direction\":0}",
            "companionEntity":"","gpsData":"{\"mapId\":0,\"areaId\":0,\"gpsId\":0,\"width\":0,\"height\":0}","moveCount":0,"subtractSteps":0,"telepoCacheData":"",
            "playableCharacterCorpsId":-1,"timerData":"","viewType":0,"encountEnable":true,"tapMode":false}
            """".ReplaceLineEndings(""),
            Saved.ToJson(false)
        );

    [Fact]
    public void Everything_comes_back()
    {
        Saved.DelegateSetupParameters = isClear => Saved.SaveData.MapId = 7;
        Saved.SetPlayerEntity(new(3, 5, 249), 4);
        Saved.SetCompanionEntity(12, 34);
        Saved.AddCompanionEntityConditionType(5);
        // Adding the same condition twice keeps one.
        Saved.AddCompanionEntityConditionType(5);
        Saved.SaveData.ScriptId = 9;
        TimerInstanceManager.Instance.SetGrobalTimer(60, [State.Player, State.Event], ["boom"], true);
        string text = Saved.ToJson(false);
        // Wiping first makes sure that the values below come from the text. ScriptId isn't
        // written, so it comes back as 0.
        Saved.InitializeSaveData();
        Saved.FromJson(text);

        Assert.Equal(
            (7, 0, new(3, 5, 249), 4),
            (Saved.SaveData.MapId, Saved.SaveData.ScriptId, Saved.PlayerEntity.Position, Saved.PlayerEntity.Direction)
        );
        Assert.Equal((12, 34), (Saved.CompanionEntity!.FieldCharacterAssetId, Saved.CompanionEntity.ScriptId));
        Assert.Equal([5], Saved.CompanionEntity.ConditionTypeList);
        Assert.Equal(
            (60, true, "boom"),
            (Saved.TimerData!.RequiredSeconds, Saved.TimerData.IsDisplayUI, Saved.TimerData.ScriptNameList[0])
        );
        Assert.Equal([State.Player, State.Event], Saved.TimerData.GetConvertUpdateStateList());
        Assert.Equal(Layer.GroundLayer, SaveMapManager.ParseEntityLayer(Saved.PlayerEntity.Position));
    }

    [Fact]
    public void The_game_after_the_ending_begins_elsewhere()
    {
        Tables.Fill<GameConstantInt>(
            "id=1 key_name=AFTER_ENDING_START_MAP_ID value1=40",
            "id=2 key_name=AFTER_ENDING_MAP_POINTIN value1=3"
        );
        // The delegate sets 7 and -1, but with isClear the two constants win, and they are stored
        // in SaveData itself.
        Saved.DelegateSetupParameters = _ => (Saved.SaveData.MapId, Saved.SaveData.PointIn) = (7, -1);
        Saved.ToJson(isClear: true);
        Assert.Equal((40, 3), (Saved.SaveData.MapId, Saved.SaveData.PointIn));
    }

    [Fact]
    public void Nothing_of_another_game_stays()
    {
        string alone = Saved.ToJson(false);
        Saved.SetCompanionEntity(12, 34);
        // Reading is all or nothing: the broken playerEntity also keeps mapId 5 from being taken
        // over, and the companion set before stays.
        Assert.Throws<FormatException>(() => Saved.FromJson("""{"mapId":5,"playerEntity":"{"}"""));
        Assert.Throws<FormatException>(() => Saved.FromJson(""));
        Assert.Equal((0, 12), (Saved.SaveData.MapId, Saved.CompanionEntity?.FieldCharacterAssetId));
        // A text without the key clears the companion instead of leaving the old one.
        Saved.FromJson(alone.Replace("\"companionEntity\":\"\",", ""));
        Assert.Null(Saved.CompanionEntity);
    }

    [Fact]
    public void The_way_back_is_a_pile()
    {
        var cache = new TelepoCache();
        cache.Add(12, 3);
        cache.Add(40, 7);
        Assert.Equal("12-3/40-7", cache.GetDataFormat());
        // The tuple is evaluated from left to right, so Peek and GetCacheItem see the pile after
        // Pop.
        Assert.Equal((new(40, 7), new(12, 3), new(12, 3)), (cache.Pop(), cache.Peek(), cache.GetCacheItem(0)));
        // Reading stops at the broken entry, so the sound 50-7 after it is dropped too.
        cache.Restore("12-3/40/50-7"); // the second one is broken
        Assert.Equal("12-3", cache.GetDataFormat());
        cache.Restore("");
        Assert.Equal((0, null, null, ""), (cache.GetCacheSize(), cache.Pop(), cache.GetCacheItem(-1), cache.GetDataFormat()));
    }
}
