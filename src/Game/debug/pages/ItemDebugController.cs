/*
 * Adds or removes all contents of a kind at once, for five kinds. Keywords and magic stones are
 * held as ids and go through UserDataClient, while items, weapons and armor go through
 * OwnedItemClient with an amount, so adding, removing and counting each branch by kind. Removal
 * works on what Owned returns, and for weapons and armor RemoveEquip has to run before it.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Management;

namespace Vorn.Debugs;

/// <summary>Everything of a kind comes, or goes.</summary>
public sealed class ItemDebugController : BaseDebugController
{
    const int most = 99;

    static readonly (ContentType Type, string Name)[] kinds =
    [
        (ContentType.Item, "アイテム"),
        (ContentType.Weapon, "武器"),
        (ContentType.Armor, "防具"),
        (ContentType.Keyword, "言葉"),
        (ContentType.MagicStone, "魔石"),
    ];

    static readonly UserDataClient data = new();
    static readonly OwnedItemClient items = new();
    static readonly OwnedCharacterClient characters = new();

    public override string GetViewName() => "アイテム調整";

    public override IEnumerable<DebugPartsBase> Parts()
    {
        foreach (var (type, name) in kinds)
        {
            // Important things count here but are not in Owned, so removal does not reach them:
            // with 40 owned and 3 important of 50 it reads 43 / 50, and 3 / 50 after everything is
            // removed.
            yield return new CommonButton($"{name}全追加", () => AddAll(type))
            {
                Question = $"全{name}追加を実行しますか",
                Value = () => $"{Owned(type).Length + Important(type)} / {All(type).Length}",
            };
            yield return new CommonButton($"{name}全削除", () => RemoveAll(type)) { Question = $"全{name}削除を実行しますか" };
        }
    }

    static Content[] All(ContentType type) => [.. MasterManager.GetList<Content>().Where(c => c.TypeId == (int)type)];

    /// <summary>Without what stands for empty slots.</summary>
    static Content[] Owned(ContentType type)
    {
        var game = UserDataManager.Instance;
        // The id lists are matched against the master rows. The other kinds come from the owned
        // list, where entries with IsRemoveItem have to be skipped, or they would be counted and
        // removed like things.
        return type switch
        {
            ContentType.Keyword => [.. All(type).Where(c => game.OwnedKeyWaordList.Contains(c.Id))],
            ContentType.MagicStone => [.. All(type).Where(c => game.OwnedMagicStoneList.Contains(c.Id))],
            _ => [.. game.NormalOwnedItemList.Where(i => !i.IsRemoveItem && i.TypeId == (int)type).Select(i => i.Content!)],
        };
    }

    /// <summary>What the story needs comes with the rest, but stays.</summary>
    static int Important(ContentType type) => UserDataManager.Instance.ImportantOwendItems.Values.Count(i => i.TypeId == (int)type);

    internal static void AddAll(ContentType type)
    {
        foreach (var content in All(type))
            if (type == ContentType.Keyword)
                data.AddKeyWord(content.Id);
            else if (type == ContentType.MagicStone)
                data.AddOwnedMagicStone(content.Id);
            else
                items.AddOwnedItem(content, most);
    }

    /// <summary>Whoever wears it takes it off before.</summary>
    internal static void RemoveAll(ContentType type)
    {
        // An array made before anything is taken away, so the loop below does not walk a list that
        // it is shrinking.
        var owned = Owned(type);
        // Otherwise members could go on wearing things that are no longer owned.
        if (type is ContentType.Weapon or ContentType.Armor)
            RemoveEquip(type);
        foreach (var content in owned)
            if (type == ContentType.Keyword)
                data.RemoveKeyword(content.Id);
            else if (type == ContentType.MagicStone)
                data.RemoveOwnedMagicStone(content.Id);
            else
                items.RemoveOwnedItem(content.Id, most);
    }

    static void RemoveEquip(ContentType type)
    {
        // ToArray is needed because SetEquip may change the equipment while it is walked. A slot
        // is emptied only if it holds a real thing of this kind and GetNonEquipItem finds the
        // entry that stands for nothing in that slot; without such an entry it stays as it is.
        foreach (var member in UserDataManager.Instance.OwnedCharacterList.Where(c => c.IsEnableCorps))
        foreach (var (slot, thing) in member.EquipmentData.ToArray())
            if (
                !thing.IsRemoveItem
                && thing.TypeId == (int)type
                && ItemFilters.GetNonEquipItem(UserDataManager.Instance.NormalOwnedItemList, slot, member.GetDominantArm(), false)
                    is { } nothing
            )
                characters.SetEquip(member.Id, slot, nothing);
    }
}
