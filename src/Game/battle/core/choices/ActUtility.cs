using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>What all who decide have in common: how a player is asked, how monsters act and how blows are answered.</summary>
public static partial class ActUtility
{
    const int blackBeltAnswers = 75;

    public static bool IsFight(Ability? ability) => (AbilityType?)ability?.TypeId is AbilityType.Fight or AbilityType.MagicFight;

    /// <summary>The answer of one who wears the black belt; null if there is none.</summary>
    public static BattleActData? GetBlackBeltCounterAct(BattleUnitData? attack, BattleUnitData target) =>
        attack != null
        && attack is BattlePlayerData != target is BattlePlayerData
        && target.HasCondition(ConditionType.BlackBelt)
        && CommonUtility.GetBoolRand(blackBeltAnswers, 100)
            ? BattleProvider.CreateFightActData(target, attack, BattleActData.ActType.Interrupt)
            : null;

    /// <summary>It is this member's turn to be asked, and nobody else is.</summary>
    public static bool IsUiCommand(BattleUnitData unit)
    {
        if (unit is not BattlePlayerData member || !BattleUIManager.IsAvailable)
            return false;
        var progress = BattlePlugManager.Instance.BattleProgress;
        progress.PrePlayerOrder(member);
        return progress.IsOrder(member) && BattleUIManager.GetSelectedTarget() is null;
    }

    /// <summary>Opens the commands of a member when it is his turn.</summary>
    public static void AskPlayer(BattleUnitData unit, Action<List<BattleActData>> decided)
    {
        if (IsUiCommand(unit))
            BattleUIManager.SetCommandSelectTarget(
                (BattlePlayerData)unit,
                decided,
                BattlePlugManager.Instance.BattlePopPlug.fixedPreeMptiveState == BattlePopPlug.PreeMptiveState.BackAttack
            );
    }

    /// <summary>The member can give this command now.</summary>
    public static bool IsUsableCommand(BattleUnitData unit, Command command)
    {
        var battle = BattlePlugManager.Instance;
        return unit.GetOwnedCharacterData() is { } owner
            && CanPay(owner, command)
            && CommandUtility.IsAvailable(
                owner,
                command,
                [.. battle.GetPlayerUnits().Select(u => u.ownedCharacterData).OfType<OwnedCharacterData>()],
                battle.FixedStatusInfo.haveItems
            );
    }

    /// <summary>Coins that aren't there harm nobody.</summary>
    public static bool CanPay(OwnedCharacterData member, Command command) =>
        MasterManager.GetData<Ability>(command.AbilityId) is not { Traits.IsCoins: true } coins
        || BattlePlugManager.Instance.BattleAddExpPlug.CanPay(member.Parameter.ConfirmedLevel() * coins.DataA);

    /// <summary>What a monster's script decides; null for an ability that there isn't.</summary>
    public static BattleActData? CreateEnemyAiBattleActData(
        int abilityId,
        BattleUnitData attack,
        BattleUnitData[]? target,
        BattleActData.ActType actType,
        bool isCounter
    )
    {
        if (MasterManager.GetData<Ability>(abilityId) is not { } ability)
        {
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                $"{attack.GetMonster()?.MesIdName} wants to use ability {abilityId}, which does not exist"
            );
            return null;
        }
        var act = new BattleActData(attack, target ?? [], null, [ability], actType) { isCounter = isCounter };
        if (act.TargetUnitDatas.Length == 0)
            act.ChangeTargetUnits(GetDefaultTarget(act, true, true));
        return act;
    }
}
