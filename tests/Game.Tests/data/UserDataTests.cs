/*
 * Holds the shared user data to its rules: how screens step through members, what a new game
 * forgets, where play time ends, and how flags, words, magic and vehicles are kept. The tests work
 * on the singleton behind Data, partly straight and partly through clients that write to it. Place
 * builds a party with gaps for the tests that need one. Since the state outlives a test, Dispose
 * empties it before the party is disposed.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Management;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class UserDataTests : IDisposable
{
    readonly Party party = new();

    public void Dispose()
    {
        Data.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>Members 1 and 2 at these positions; 3 waits, 4 is away.</summary>
    void Place(params int[] positions)
    {
        // Place(0, 2) puts member 1 at place 0 and member 2 at place 2, with 1 and 3 left empty.
        // Passing i + 1 as the member relies on the four joins handing out ids 1 to 4 in turn.
        for (int i = 0; i < 4; i++)
            party.Join(1);
        Client.SetEnableCorps(4, false);
        for (int i = 0; i < positions.Length; i++)
            CorpsClient.Instance.Set(positions[i], i + 1, CorpsId.Back);
    }

    [Fact]
    public void Screens_step_through_the_party_and_those_who_wait()
    {
        Place(0, 2);
        Assert.Equal([0, 2], Data.GetMemberIndexList());
        Assert.Equal([0, 2, 3], Data.GetEnableCorpsMemberIndexList());
        // Corps indexes are places, and stepping skips the empty ones: from 0 the next is 2, and
        // from 2 it goes round to 0.
        Assert.Equal(
            [2, 0, 2, 0],
            new[] { Data.GetCorpsNextIndex(0), Data.GetCorpsNextIndex(2), Data.GetCorpsPrevIndex(0), Data.GetCorpsPrevIndex(2) }
        );
        // Member indexes have no gaps: 0 to 2 cover the two who are placed and the one who waits,
        // and both ends wrap round.
        Assert.Equal([1, 2, 0], new[] { 0, 1, 2 }.Select(Data.GetMemberNextIndex));
        Assert.Equal([2, 0, 1], new[] { 0, 1, 2 }.Select(Data.GetMemberPrevIndex));
        Assert.Equal([1, 2, 3, null], Enumerable.Range(0, 4).Select(i => Data.GetAllMemberData(i)?.Id));
        // Here the index is a place again, so gaps give null, and so does 4, one past the last
        // place.
        Assert.Equal([1, null, 2, null, null], Enumerable.Range(0, 5).Select(i => Data.GetMemberData(i)?.Id));
        Assert.Null(Data.GetPartyMemberData()); // two places are empty
        // Empty places carry id 0, yet asking for 0 must not find a member in them.
        Assert.Equal(
            (true, false, false),
            (Data.IsExistCharacterInCorps(2), Data.IsExistCharacterInCorps(3), Data.IsExistCharacterInCorps(0))
        );
        Assert.Equal(3, Data.GetOwnedCharactersClone(false).Count);
    }

    [Fact]
    public void Nobody_is_nowhere()
    {
        // With no members at all, stepping answers 0 instead of failing, and the average below is
        // 0 rather than a division by zero.
        Assert.Equal(
            (0, 0, 0, 0),
            (Data.GetMemberPrevIndex(0), Data.GetMemberNextIndex(0), Data.GetCorpsNextIndex(3), Data.GetCorpsPrevIndex(0))
        );
        Assert.Equal(0, Data.GetAverageExpInPartyCharacter());
        // The array is built first, so the member has joined by the time the list is read.
        Assert.Equal([1], new[] { party.Join(1) }.SelectMany(_ => Data.GetEnableCorpsMemberIndexList()));
        Data.OwnedCharacterList[0].AdditionalExp = 5;
        party.Join(2);
        // 5 points over two members make 2.5, which is cut to 2.
        Assert.Equal(2, Data.GetAverageExpInPartyCharacter());
    }

    [Fact]
    public void A_new_game_knows_nothing_of_the_last()
    {
        Place(0, 1);
        (Data.OwendGil, Data.PlayTime, Data.WonderWandIndex, Data.Steps) = (50, 9, 3, 7);
        Data.OwendCrystalFlags[2] = true;
        Data.CheatSettingsData.ExpRate = 4;
        Data.Config.MessageSpeed = 0;
        Data.Initialize();
        // A reset brings back defaults and not just zeros: the rate returns to 1 and the message
        // speed to 2.
        Assert.Equal(
            (0, 0, 0, 0, 1f, 2),
            (Data.OwendGil, Data.PlayTime, Data.WonderWandIndex, Data.Steps, Data.CheatSettingsData.ExpRate, Data.Config.MessageSpeed)
        );
        Assert.Empty(Data.OwnedCharacterList);
        Assert.Equal([false, false, false, false], Data.OwendCrystalFlags.Values);
        // The stored line-ups and the current one must each have four places with id 0, which
        // means empty.
        Assert.All(Data.CorpsSlots.Values.Append(Data.corpsList), p => Assert.Equal([0, 0, 0, 0], p.Select(c => c.CharacterId)));
    }

    [Fact]
    public void The_play_timer_stops_before_100_hours()
    {
        // 359940 seconds are 99 hours and 59 minutes. Starting a microsecond below, a single frame
        // overshoots, and the time must stop at exactly that figure.
        Data.PlayTime = 359940 - 1e-6;
        Loop.Step();
        Data.Update();
        Assert.Equal(359940, Data.PlayTime);
    }

    /// <summary>
    /// The number splits into blocks of 256. 300 is 256 + 44, so index 44 of the second category;
    /// 1030 is 4 * 256 + 6, and after four blocks the count is back at the first category, index 6.
    /// </summary>
    [Theory]
    [InlineData(300, DataStorage.Category.kScenarioFlag2, 44)]
    [InlineData(1030, DataStorage.Category.kScenarioFlag1, 6)]
    public void The_ending_is_a_flag_of_the_story(int number, DataStorage.Category category, int index)
    {
        Tables.Fill<GameConstantInt>($"id=1 key_name=ENDING_FLAG value1={number}");
        // The storage is shared, so it is emptied before the first answer and again at the end.
        DataStorage.Instance.Initialize();
        Assert.False(Data.GetCompleteFlag());
        DataStorage.Instance.Set(category, index, 1);
        Assert.True(Data.GetCompleteFlag());
        DataStorage.Instance.Initialize();
    }

    [Fact]
    public void The_party_keeps_words_magic_and_stones_once()
    {
        Tables.Fill<Content>("id=1 type_id=6", "id=2 type_id=4", "id=3 type_id=9", "id=4 type_id=2");
        var client = new UserDataClient();
        // The second 1 is already known, 4 is content of another type and 99 has no row; each is
        // refused with false and no exception.
        Assert.Equal([true, false, false, false], new[] { 1, 1, 4, 99 }.Select(client.AddKeyWord));
        client.AddOwnedMagic(2);
        // Adding the same magic twice is passed over quietly, as the joined list below shows.
        client.AddOwnedMagic(2);
        client.AddOwnedMagicStone(3);
        Assert.Equal([1, 2, 3], Data.OwnedKeyWaordList.Concat(Data.OwnedMagicList).Concat(Data.OwnedMagicStoneList));
        client.RemoveKeyword(1);
        // Removing is stricter than adding: a word that is already gone throws. The messages are
        // compared word for word, so changing their text breaks this test.
        Assert.Equal("Keyword is not remember.  [contentId] : 1", Assert.ThrowsAny<Exception>(() => client.RemoveKeyword(1)).Message);
        Assert.Equal(
            "Content type is not MagicStone.  [contentId] : 4",
            Assert.ThrowsAny<Exception>(() => client.AddOwnedMagicStone(4)).Message
        );
        // There are four crystals, 0 to 3, so 4 is the first index out of range.
        Assert.Equal("Crystal index not found: 4", Assert.ThrowsAny<Exception>(() => client.SetCrystalFlag(4, true)).Message);
        Assert.Equal("Job not found : 77", Assert.ThrowsAny<Exception>(() => client.AddReleaseJob(77)).Message);
    }

    [Fact]
    public void A_vehicle_is_left_where_the_party_leaves_it()
    {
        Data.AddOwnedTransportationList([new(2), new(3)]);
        Assert.True(Data.SetTransportationData(new(3) { MapId = 8, Position = new(1, 2, 3) }));
        // A vehicle the party does not own is refused and not added. Number 2 was not touched and
        // keeps the map -1 it began with.
        Assert.False(Data.SetTransportationData(new(4)));
        Assert.Equal([-1, 8], Data.OwnedTransportationList.Select(t => t.MapId));
    }
}
