using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>
/// System calls that explain the menu and the left luggage. From the lesson about trades to the last one somebody stands in for Ilse, so that nothing of it is left to her.
/// </summary>
static class LessonCalls
{
    /// <summary>
    /// tradesOpen is the index of a scenario flag, and the three k names are indexes of scenario
    /// variables. The undo reads them from the storage, not from fields of this class.
    /// </summary>
    const int hero = Rows.CharacterStatus.ilse,
        standIn = Rows.CharacterStatus.ilse_learning,
        tradesOpen = 16,
        kPlace = 1,
        kWalker = 2,
        kLent = 3; // for the lessons only: what the party has by then stays

    /// <summary>Free during the lessons, whether the party has them by then or not.</summary>
    static readonly int[] trades =
    [
        Rows.Job.seawaller,
        Rows.Job.docker,
        Rows.Job.beachcomber,
        Rows.Job.lamplighter,
        Rows.Job.inkwright,
        Rows.Job.diarist,
    ];

    static readonly OwnedCharacterClient characters = new();
    static readonly OwnedItemClient items = new();
    static readonly UserDataClient released = new();

    static DataStorage Store => DataStorage.Instance;
    static List<Corps> Party => UserDataManager.Instance.corpsList;
    static SaveMapData Walking => SaveMapManager.Instance.SaveData;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["チュートリアル：隊列"] = static c => Teach(c, TutorialUIClient.Type.Corps),
        ["チュートリアル：ジョブ"] = static c =>
        {
            // Only on the first clock, as a second exchange would overwrite what was saved for the
            // undo.
            if (c.IsFirstClock)
                ReplaceTutorialHero();
            return Teach(c, TutorialUIClient.Type.Job);
        },
        ["チュートリアル：装備"] = static c => Teach(c, TutorialUIClient.Type.Equipment),
        ["チュートリアル：アビリティ"] = static c => Teach(c, TutorialUIClient.Type.Ability),
        ["チュートリアル：白魔法ナイト①"] = static c => Teach(c, TutorialUIClient.Type.WhiteMagic1),
        ["チュートリアル：白魔法ナイト②"] = static c =>
        {
            var result = Teach(c, TutorialUIClient.Type.WhiteMagic2);
            // Next comes once, on the clock in which the lesson has closed, so the undo also runs
            // once.
            if (result == Next)
                UndoTutorialHero();
            return result;
        },
        // Whoever has something on the shelf knows how it comes there.
        ["OpenTutorialLuggage"] = static c => c.IsFirstClock && Parcel.OnShelf().Count > 0 ? Next : Teach(c, TutorialUIClient.Type.Luggage),
    };

    static Result Teach(MainCore c, TutorialUIClient.Type lesson)
    {
        var menu = TutorialUIClient.Instance;
        if (c.IsFirstClock)
            menu.Play(lesson);
        // Also runs on the first clock, right after Play.
        menu.Update();
        return menu.IsPlay() ? Blank : Next;
    }

    /// <summary>She grows as far as the one whose place she takes, and wears the same.</summary>
    static void ReplaceTutorialHero()
    {
        var original = Membership.Find(hero)!;
        // Unlocked first, because her id and her data are looked up just below.
        Membership.UnlockCharacter(standIn);
        int id = Membership.GetCharacterIdFromStatusId(standIn);
        characters.SetEnableCorps(id, true);
        // One for each of the two, even where the bags hold no more.
        foreach (var worn in original.EquipmentData.Values.Where(static w => !w.IsRemoveItem))
            UserDataManager.Instance.SearchOwnedItem(worn.ContentId)?.Count += 1;
        items.FiexedEquipCount();

        var grown = new OwnedCharacterData(Membership.Find(standIn)!) { AdditionalExp = original.CurrentExp };
        grown.OwnedJobDataList.Clear();
        grown.OwnedJobDataList.AddRange(original.OwnedJobDataList.Select(j => j.Clone()));
        characters.SetOwnedCharacter(new StatusUpProvider().Execution(grown, 0));
        characters.SetTutorialData(id);
        characters.UpdateName(id, original.Name);
        characters.ChangeCommand(id, Rows.Job.walker);
        characters.SwitchJob(id, Rows.Job.walker);
        // Walks over a copy, so the loop can't be upset if equipping changes the original's list.
        foreach (var (slot, item) in original.EquipmentData.ToArray())
            if (!item.IsRemoveItem)
                characters.SetEquip(id, slot, item);
        Health.RecoveryHp(id, 0);
        Health.RecoveryMp(id, 0, false);

        // Bit 0 keeps the old flag, and bit i + 1 marks trade i as lent. With the flag at 1 and
        // docker and inkwright missing, this becomes 1 + 4 + 32 = 37. The flag has to be 0 or 1,
        // or it would run into the trade bits.
        int lent = Store.Get(DataStorage.Category.kScenarioFlag1, tradesOpen);
        for (int i = 0; i < trades.Length; i++)
        {
            // Trades the party already has get no mark, and so the undo leaves them alone.
            if (UserDataManager.Instance.ReleasedJobs.Exists(j => j.Id == trades[i]))
                continue;
            lent |= 2 << i;
            released.AddReleaseJob(trades[i]);
        }
        Store.Set(DataStorage.Category.kScenarioVariable, kLent, lent);
        Store.Set(DataStorage.Category.kScenarioFlag1, tradesOpen, 1);

        // Must be saved before it is set to 0 below.
        Store.Set(DataStorage.Category.kScenarioVariable, kWalker, Walking.PlayableCharacterCorpsId);
        int place = Party.FindIndex(c => c.CharacterId == original.Id);
        if (place >= 0)
        {
            Store.Set(DataStorage.Category.kScenarioVariable, kPlace, place);
            CorpsClient.Instance.SortByIndex(place, 0, isChangeId: true);
            CorpsClient.Instance.Set(0, id, Party[0].Id);
        }
        Walking.PlayableCharacterCorpsId = 0;
        Integrator.Instance!.mapAccessor?.ChangeAssetPartyCharacter(true);
    }

    /// <summary>
    /// Takes everything back from the stored values, roughly in the order in which it was set up.
    /// </summary>
    static void UndoTutorialHero()
    {
        int id = Membership.GetCharacterIdFromStatusId(standIn),
            original = Membership.GetCharacterIdFromStatusId(hero),
            place = Store.Get(DataStorage.Category.kScenarioVariable, kPlace);
        characters.RemoveAllEquip(id);
        characters.SetEnableCorps(id, false);
        // Her seat is looked up anew, as it need not be the front one any more.
        if (Party.FindIndex(c => c.CharacterId == id) is >= 0 and var taken)
        {
            CorpsClient.Instance.Set(taken, original, Party[taken].Id);
            CorpsClient.Instance.SortByIndex(taken, place, isChangeId: true);
        }
        items.RemoveEquipmentsItems(original);
        items.FiexedEquipCount();
        characters.UpdateNameTag(hero);
        Walking.PlayableCharacterCorpsId = Store.Get(DataStorage.Category.kScenarioVariable, kWalker);
        Integrator.Instance!.mapAccessor?.ChangeAssetPartyCharacter(true);
        int lent = Store.Get(DataStorage.Category.kScenarioVariable, kLent);
        // Unpacks what was stored: 37 gives back flag 1, and its bits 4 and 32 release docker and
        // inkwright again.
        Store.Set(DataStorage.Category.kScenarioFlag1, tradesOpen, lent & 1);
        for (int i = 0; i < trades.Length; i++)
            if ((lent & (2 << i)) != 0)
                released.RemoveReleaseJob(trades[i]);
    }
}
