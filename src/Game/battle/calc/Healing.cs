using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
namespace Vorn.Systems;

/// <summary>What healing does to a member outside battle, where it never fails to arrive. The key of an ability or item chooses the rule.</summary>
readonly record struct Healing(int Hp, int Mp, IReadOnlyList<Condition> Cured)
{
    const int halvedForAll = 6;

    static readonly MasterIndex<Condition, int> kinds = new(r => r.ConditionType);

    public static Healing? Of(CharacterParameterBase user, CharacterParameterBase target, Ability? ability, OwnedItemData? item, bool isAll)
    {
        var (key, a, b, c) = ability is { ProcessProg: not ("" or MasterManager.NoneData) } ? (ability.ProcessProg, ability.DataA, ability.DataB, ability.DataC)
            : item?.Item is { } thing && Battle.BattleExtraDesc.Current.GetItemProg(thing.Id) is { } entry ? (entry.item_prog, entry.data_a, entry.data_b, entry.data_c) : ("", 0, 0, 0);
        var (hp, mp) = (target.ConfirmedMaxHp(), target.ConfirmedMaxMp());
        Condition[] falls = target.CurrentHP < 1 || key == "CURE_DEAD_MP" ? [.. kinds[(int)ConditionType.UnableFight].Where(target.CurrentConditionList.Contains)] : [];
        return key switch
        {
            "HEAL_ALL" when !isAll => new(hp, 0, []),
            "HEAL" or "HEAL_AND_CURE" or "HEAL_ALL" => new(Halve(Magic(user, b)), 0, []),
            "HEALING_POTION" => new(Halve(a * b), 0, []),
            "ETHER" => new(0, Halve(a * b), []),
            "ELIXIR" => a switch { 1 => new(hp, 0, []), 2 => new(0, mp, []), 3 => new(hp / 2, mp / 2, []), 4 => new(hp, mp, []), _ => null },
            "CURE_DEAD" or "CURE_DEAD_MP" when falls.Length > 0 => new(c * hp / 16, key == "CURE_DEAD_MP" ? mp : 0, falls),
            _ => null,
        };
        int Halve(int value) => isAll && ability?.RengeId == halvedForAll ? value / 2 : value;
    }

    /// <summary>The strength of the spell, more or less, times what level and magic make of it.</summary>
    static int Magic(CharacterParameterBase user, int strength) => (strength + CommonUtility.GetRandPlus(strength / 8)) * (user.ConfirmedLevel() * user.ConfirmedProgMagic() / 256 + 4);
}
