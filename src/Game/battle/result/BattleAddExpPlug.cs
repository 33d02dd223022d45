using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Sums up what a victory teaches and pays.</summary>
public sealed class BattleAddExpPlug
{
    readonly List<Monster> expeditionMonsters = [];

    /// <summary>What the beaten had taken from the party.</summary>
    int stealGil;

    /// <summary>What was thrown in this battle, or taken from the beaten already.</summary>
    public int lostGil { get; private set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void SetExpditionMonsters(Monster monster, int gil, int lostGil)
    {
        expeditionMonsters.Add(monster);
        stealGil += Math.Max(gil, 0);
        this.lostGil += Math.Max(lostGil, 0);
    }

    public int GetExp() => expeditionMonsters.Sum(m => m.Exp);

    /// <summary>Of the monsters alone, or with what they give back.</summary>
    public int GetGil(bool isOnlyGil) =>
        Battle.IsMatchBattleFlagTypes(BattleFlagType.NoGil)
            ? 0
            : Math.Max(0, expeditionMonsters.Sum(m => m.Gill) + (isOnlyGil ? 0 : stealGil));

    public int GetAp() => Battle.InstantiateManager?.GetMonsterParty()?.GetAp ?? 0;

    public int GetMagicValue() => Battle.InstantiateManager?.GetMonsterParty()?.GetValue ?? 0;

    public void SetLostGil(int amount) => lostGil += amount;

    public int GetLostGil() => lostGil;

    /// <summary>What was thrown in this fight is gone already.</summary>
    public bool CanPay(int amount) => UserDataManager.Instance.OwendGil - lostGil >= amount;
}
