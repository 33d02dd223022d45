using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Interpreter.Instructions;

/// <summary>Heals people of the party, and gives and takes their conditions.</summary>
static class Health
{
    static readonly OwnedCharacterClient client = new();

    static OwnedCharacterData Find(int id) =>
        UserDataManager.Instance.OwnedCharacterList.Find(c => c.Id == id) ?? throw new ErrorFactorBase($"There is no character {id}");

    static bool Has(OwnedCharacterData character, ConditionType type) => ConditionUtility.IsHavingCondition(character.Parameter, type);

    /// <summary>The fallen and the petrified only when that is asked for.</summary>
    public static bool CanRecovery(int id, bool unableFight, bool mineralization) =>
        (unableFight || !Has(Find(id), ConditionType.UnableFight)) && (mineralization || !Has(Find(id), ConditionType.Mineralization));

    /// <summary>0 for all.</summary>
    public static void RecoveryHp(int id, int value)
    {
        client.AddHp(id, value != 0 ? value : Find(id).Parameter.ConfirmedMaxHp());
        BattleUtility.IfNeededDying(Find(id).Parameter);
    }

    /// <summary>0 for all; the uses of each level in place of points when those are counted.</summary>
    public static void RecoveryMp(int id, int value, bool mpCount)
    {
        var parameter = Find(id).Parameter;
        if (!mpCount)
            client.AddMp(id, value != 0 ? value : parameter.ConfirmedMaxMp());
        else
            foreach (int level in parameter.CurrentMpCountList.Keys.ToArray())
                client.AddMpCount(id, level, value != 0 ? value : parameter.ConfirmedMaxMpCount(level));
    }

    public static void AddCondition(int id, int type)
    {
        var before = LeaderLook;
        var condition = ConditionUtility.First((ConditionType)type) ?? throw new ErrorFactorBase($"Invalid ConditionType( {type})");
        client.AddCondition(id, condition.Id);
        if (type == (int)ConditionType.UnableFight)
            client.SubtractionHp(id, Find(id).Parameter.CurrentHP, true);
        Refresh(before);
    }

    /// <summary>Type 0 takes all but those that stay for the story.</summary>
    public static void RemoveCondition(int id, int type)
    {
        var before = LeaderLook;
        var worn = Find(id)
            .Parameter.CurrentConditionList.FindAll(c => type == 0 ? !ConditionUtility.OutlastsSleep(c.Id) : c.ConditionType == type);
        if (type != 0 && worn.Count == 0)
            return;
        foreach (var condition in worn)
        {
            client.RemoveCondition(id, condition.Id, true);
            if (condition.ConditionType == (int)ConditionType.UnableFight)
                client.AddHp(id, 1);
        }
        Refresh(before);
    }

    static FieldEntity? LeaderLook =>
        Integrator.Instance!.entityAccessor?.GetFieldEntity((int)FieldController.PuppetClones.kPlayerPuppetClone);

    /// <summary>A scene that shows what ails the leader goes on with the new look at the same place.</summary>
    static void Refresh(FieldEntity? before)
    {
        var machine = Integrator.Instance!;
        machine.mapAccessor?.ChangeAssetPartyCharacter(false);
        if (!machine.KeepsBadStatusVisual || before is not { Node.Active: true } || LeaderLook is not { } now)
            return;
        string pose = before.GetCurrentAnimKey();
        before.Hide(0);
        now.Show(0);
        (now.Node.WorldPlace, now.Node.Layer) = (before.Node.WorldPlace, before.Node.Layer);
        now.CueAnimation(pose, -1);
    }
}
