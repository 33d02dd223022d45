using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Who comes into the ring for a stake, and what he puts up: the dearer the one, the stronger and dearer the other.</summary>
public sealed class ColosseumInfomationData : Template.Management.ColosseumInfomationData, IQeltProvider
{
    /// <summary>From this price on.</summary>
    static readonly (int Price, int Party, ContentType Type, int Prize)[] duels =
    [
        (600, Rows.MonsterParty.ring_stag, ContentType.Weapon, Rows.Weapon.pair_of_oars),
        (150, Rows.MonsterParty.ring_dog_ear, ContentType.Item, Rows.Item.picnic),
        (0, Rows.MonsterParty.ring_hare, ContentType.Item, Rows.Item.plum_cordial),
    ];

    static (int Price, int Party, ContentType Type, int Prize) DuelFor(int content)
    {
        int price = UserDataManager.Instance.GetOwnedItemsClone().Find(i => i.ContentId == content)?.Buy ?? 0;
        return Array.Find(duels, d => price >= d.Price);
    }

    public override int GetMonsterId(int selectItemContentId) => DuelFor(selectItemContentId).Party;

    public override int GetRewardItemId(int selectItemContentId)
    {
        var duel = DuelFor(selectItemContentId);
        return ContentUtitlity.GetContentOfTypeValue(duel.Type, duel.Prize)?.Id ?? 0;
    }
}
