using Engine;
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Abilities outside battle: their menu functions run on members of the party, and the user pays.</summary>
public static partial class AbilityUse
{
    static UserDataManager Data => UserDataManager.Instance;

    static OwnedCharacterData? Find(int id) => Data.OwnedCharacterList.Find(c => c.Id == id);

    /// <summary>The functions of an ability that does something; of its first two at least one must exist.</summary>
    static FunctionGroup? MenuFunctions(Ability? ability) =>
        ability != null
        && MasterManager.GetData<FunctionGroup>(ability.MenuFunctionGroupId) is { } group
        && (group.First.Function ?? group.Second.Function) != null
            ? group
            : null;

    /// <summary>Whether it would do anything for this member. All is tried out on copies.</summary>
    public static bool IsUseAbility(this OwnedCharacterClient _, int abilityId, int useId, int targetId, bool isAll)
    {
        if (MasterManager.GetData<Ability>(abilityId) is not { } ability || MenuFunctions(ability) is not { } group)
            return false;
        var members = Data.GetOwnedCharactersClone(false);
        if (members.Find(m => m.Id == targetId) is not { } target || members.Find(m => m.Id == useId) is not { } user)
            return false;

        if ((FixesHp(group.First) || FixesHp(group.Second)) && target.Parameter.CurrentHP == target.Parameter.ConfirmedMaxHp())
            return false;
        bool firstHelps = !MenuFunction.IsFull(group.First, target.Parameter);
        if (group.Second.Function is { } second)
        {
            if (
                !firstHelps
                && (
                    MenuFunction.IsFull(group.Second, target.Parameter)
                    || !IsRestoring(second) && !Hits(MenuFunction.GetList(group.Id, isAll).LastOrDefault(), ability, user, target, 1)
                )
            )
                return false;
        }
        else if (!firstHelps)
            return false;
        else if (group.First.Function?.TypeId == (int)FunctionType.DifferentRange && !IsHitFunction(ability, user, target, isAll))
            return members.FindAll(m => IsHitFunction(ability, user, m, false)) is [var only] && only == target; // it reaches one, and this is the one
        return IsHitFunction(ability, user, target, isAll);
    }

    static bool FixesHp(FunctionUse use) => use.Function?.TypeId == (int)FunctionType.ResultValueFixedHPRecovery;

    static bool IsRestoring(Function function) =>
        (FunctionType)function.TypeId is FunctionType.Recovery or FunctionType.ResultValueFixedHPRecovery;

    /// <summary>Whether the first function works on the target; nothing is changed.</summary>
    static bool IsHitFunction(Ability ability, OwnedCharacterData user, OwnedCharacterData target, bool isAll) =>
        Hits(MenuFunction.GetList(ability.MenuFunctionGroupId, isAll).FirstOrDefault(), ability, user, target, isAll ? 2 : 1);

    static bool Hits(IBattleFunction? function, Ability ability, OwnedCharacterData user, OwnedCharacterData target, int targetCount)
    {
        if (function is null)
            return false;
        BattleControllerManagement.currentProvider.SetCalcInfo(new() { targetSum = targetCount });
        return MenuFunction.Run(function, user.Parameter, target.Parameter, ability, null, false);
    }

    /// <summary>Runs the functions on one of so many members; the caller pays.</summary>
    static bool FixedUseAbility(int abilityId, int useId, int targetId, int targetCount, bool isAll)
    {
        var ability = MasterManager.GetData<Ability>(abilityId);
        if (MenuFunctions(ability) is not { } group || Find(targetId) is not { } target || Find(useId) is not { } user)
            return false;
        var functions = MenuFunction.GetList(group.Id, isAll);
        BattleControllerManagement.currentProvider.SetCalcInfo(new() { targetSum = targetCount });
        foreach (var function in functions)
            MenuFunction.Run(function, user.Parameter, target.Parameter, ability, null, true);
        return functions.Count > 0;
    }

    /// <summary>Uses an ability that costs MP.</summary>
    public static bool UseAbilityByValue(this OwnedCharacterClient client, int characterId, int abilityId, int[] targetIds, bool isAll) =>
        Use(client, characterId, abilityId, targetIds, isAll, (user, ability) => user.Parameter.CurrentMP);

    static bool Use(
        OwnedCharacterClient client,
        int characterId,
        int abilityId,
        int[] targetIds,
        bool isAll,
        Func<OwnedCharacterData, Ability, int> left
    )
    {
        const string error = "OwnedCharacterClient UseAbility Error : ";
        string? complaint = null;
        OwnedAbility? owned = null;
        if (Find(characterId) is not { } user)
            complaint = $"characterId not found  = {characterId}";
        else if (targetIds.Where(id => Find(id) is null).Select(id => (int?)id).FirstOrDefault() is { } missing)
            complaint = $"targetId not found  = {missing}";
        else if ((owned = user.OwnedAbilityList.Find(a => a.Ability.Id == abilityId)) is null)
            complaint = $"characterId {characterId} Ability not found  = {abilityId}";
        else if (left(user, owned.Ability) < owned.Ability.UseValue)
            complaint = $"characterId {characterId} Ability count Shortage";
        else
        {
            bool isUsed = false;
            int count = BattleUtility.GetTargetSum(targetIds);
            foreach (int id in targetIds)
                isUsed |= FixedUseAbility(abilityId, characterId, id, count, isAll);
            if (isUsed)
                client.ConsumptionExecution(user, owned);
            return isUsed;
        }
        Log.Error(error + complaint);
        return false;
    }
}
