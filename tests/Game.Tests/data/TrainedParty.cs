using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Data;

/// <summary>The party as it is at some level, in the best that the shops open by then sell.</summary>
static class TrainedParty
{
    /// <summary>Shops that are open at a level; numbers of product_group.</summary>
    static readonly (int Level, int[] Shops)[] shops = [(1, [3]), (8, [5, 6]), (16, [9]), (22, [10])];

    /// <summary>Everybody walks until the coats of the Low Guild are found; then a seawaller and a grinder go in front and craft behind.</summary>
    static int[] Trades(int level) => level <= 12 ? [1, 1, 1, 1] : [7, 8, 6, 13];

    public static OwnedCharacterData[] Make(int level)
    {
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
        var client = new OwnedCharacterClient();
        for (int status = 2; status <= 4; status++)
            client.AddFromMaster(MasterManager.GetData<CharacterStatus>(status), ""); // they join in scenes
        foreach (var p in MasterManager.GetList<Product>().Where(p => shops.Any(s => s.Level <= level && s.Shops.Contains(p.GroupId))))
            new OwnedItemClient().AddOwnedItem(p.ContentId, 4);
        OwnedCharacterData[] party = [.. UserDataManager.Instance.OwnedCharacterList.Take(4)];
        foreach (var (member, trade) in party.Zip(Trades(level)))
        {
            new UserDataClient().AddReleaseJob(trade);
            client.ChangeCommand(member.Id, trade);
            client.SwitchJob(member.Id, trade);
            Raise(member, level);
            client.SetStrongestEquip(member.Id);
        }
        return party;
    }

    /// <summary>As fights do it.</summary>
    public static void Raise(OwnedCharacterData member, int level)
    {
        member.AdditionalExp = ExpUtility.GetLevelExp(level, ExpTableType.LevelExp) - member.CharacterStatus.Exp;
        new StatusUpProvider().Execution(member, 0);
        Serial.ProviderManager.Instance.JobInfomationProvider.UpdateMaxHP(member); // those who joined above the level, too
        Serial.ProviderManager.Instance.JobInfomationProvider.UpdateMaxMP(member);
        (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (member.Parameter.ConfirmedMaxHp(), member.Parameter.ConfirmedMaxMp());
    }
}
