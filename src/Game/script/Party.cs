/*
 * Script instructions that act on the party between fights. Table maps each instruction's name to
 * a handler that reads its operands from the core, does all its work in one call and returns Next,
 * so that no handler here waits over several clocks; bad operands end in an ErrorFactorBase. Those
 * that touch single characters go through ForEach, which turns an operand into character ids. The
 * instruction that shows a price and the one that takes it share GetPrice, so both name the same
 * sum for the same group.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What happens to the party outside of fights: it rests, suffers, pays, and stands in another order.</summary>
static class Party
{
    /// <summary>
    /// These two values are taken, so no status of -1 or 0 can be addressed through ForEach.
    /// </summary>
    const int Everybody = -1,
        Members = 0;
    static readonly MasterIndex<Product, int> products = new(r => r.GroupId);

    static UserDataManager Data => UserDataManager.Instance;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["RecoveryHP"] = c =>
        {
            bool fallen = c.Int(1) == 1;
            return ForEach(c.Int(4), id =>
            {
                if (Health.CanRecovery(id, fallen, c.Int(2) == 1))
                    Health.RecoveryHp(id, c.Int(0));
                // Stands outside the check above: with operand 1 set, the condition goes even from
                // those whom CanRecovery turned down.
                if (fallen)
                    Health.RemoveCondition(id, (int)ConditionType.UnableFight);
            });
        },
        ["RecoveryMP"] = c => ForEach(c.Int(4), id =>
            {
                // Operand 3 is inverted on its way to RecoveryMp: 0 passes true.
                if (Health.CanRecovery(id, c.Int(1) == 1, c.Int(2) == 1))
                    Health.RecoveryMp(id, c.Int(0), c.Int(3) == 0);
            }),
        ["SubtractionHP"] = SubtractionHP,
        ["AddCondition"] = c =>
            c.Int(0) == 0
                ? throw new ErrorFactorBase("Can't Execute Add All Coondition")
                : ForEach(c.Int(1), id => Health.AddCondition(id, c.Int(0))),
        ["RemoveCondition"] = c => ForEach(c.Int(1), id => Health.RemoveCondition(id, c.Int(0))),
        ["RemoveGil"] = RemoveGil,
        ["SetGilTag"] = c =>
        {
            MessageManager.Instance!.SetValue("KINGAKU", $"{GetPrice(c.Int(0))}");
            return Next;
        },
        ["OrganizePartySlot"] = OrganizePartySlot,
        ["ChangePartySlot"] = c =>
        {
            CorpsClient.Instance.SwitchSlot(GetSlot(c));
            if (c.Int(1) != 0)
                Refresh();
            return Next;
        },
    };

    static void Refresh() => Integrator.Instance!.mapAccessor?.ChangeAssetPartyCharacter(true);

    /// <summary>All who may be in the party, those who are, or somebody by his status.</summary>
    static Result ForEach(int who, Action<int> deed)
    {
        // The ids are copied into an array before the first deed, so a deed may change the lists
        // they came from. An unknown status throws before anything is done.
        int[] targets = who switch
        {
            Everybody => [.. Data.OwnedCharacterList.Where(c => c.IsEnableCorps).Select(c => c.Id)],
            Members => [.. Data.GetMemberIndexList().Select(i => Data.corpsList[i].CharacterId)],
            _ =>
            [
                Membership.Find(who)?.Id
                    ?? throw new ErrorFactorBase($"Character not found in OwnedCharacter.  [characterSatusId] : {who}"),
            ],
        };
        foreach (int id in targets)
            deed(id);
        return Next;
    }

    /// <summary>So many points, or a part of the highest or the present ones. Nobody falls.</summary>
    static Result SubtractionHP(MainCore c) => ForEach(Members, id =>
        {
            var parameter = Data.OwnedCharacterList.Find(m => m.Id == id)!.Parameter;
            // Worked out for each member on his own. With 25 and mode 2, a member with 50 HP left
            // loses 12, as the cast drops the half of 12.5; an unknown mode takes 0.
            float value = (float)c.Real(0),
                amount = c.Int(1) switch
                {
                    0 => value,
                    1 => value * .01f * parameter.AddtionalMaxHp,
                    2 => value * .01f * parameter.CurrentHP,
                    _ => 0,
                };
            new OwnedCharacterClient().SubtractionHp(id, (int)amount, false);
        });

    /// <summary>
    /// The operand is a product group, and the price is the Coefficient of the first product in it.
    /// </summary>
    static int GetPrice(int group) =>
        products.First(group)?.Coefficient ?? throw new ErrorFactorBase($"There is no product in the group {group}");

    /// <summary>Tells the script whether there was enough.</summary>
    static Result RemoveGil(MainCore c)
    {
        int price = GetPrice(c.Int(0));
        bool canPay = Data.OwendGil >= price;
        // Overwrites map-local variable 0 on each call: 1 when paid, 0 when not, and then no gil
        // is taken. Exactly the price is enough.
        DataStorage.Instance.Set(DataStorage.Category.kMapLocalVariable, 0, canPay ? 1 : 0);
        if (canPay)
            new OwnedItemClient().RemoveGil(price);
        return Next;
    }

    /// <summary>
    /// Scripts count slots from 1, the enum from 0: 3 becomes 2.
    /// </summary>
    static UserDataManager.CorpsSlot GetSlot(MainCore c) =>
        c.Int(0) is >= 1 and <= 3 and var slot
            ? (UserDataManager.CorpsSlot)(slot - 1)
            : throw new ErrorFactorBase("Invalid slot number selected");

    /// <summary>Nothing changes when one of them does not exist.</summary>
    static Result OrganizePartySlot(MainCore c)
    {
        var slot = GetSlot(c);
        // All ids are looked up before the first write, because the lookup throws. Operands 1 to 4
        // fill positions 0 to 3, and 0 or less empties one: 7, 0, 9, 0 sets positions 0 and 2 and
        // clears 1 and 3.
        int[] members =
        [
            .. Enumerable.Range(1, 4).Select(i => c.Int(i) is > 0 and var status ? Membership.GetCharacterIdFromStatusId(status) : 0),
        ];
        for (int i = 0; i < members.Length; i++)
            if (members[i] == 0)
                CorpsClient.Instance.RemoveSlot(slot, i);
            else
                CorpsClient.Instance.SetSlot(slot, i, members[i], CorpsId.Front);
        Refresh();
        return Next;
    }
}
