/*
 * Builds the process-wide state that battle formulas read, so that they can be run without a
 * scene. The constructor loads the master tables, then the user data, and marks the plugs as in
 * battle; Dispose puts renewed or empty state in their place. Member and Do read that shared
 * state, so a Duel has to be set up first. Do passes two fighters to the current calc controller
 * and hands back its result, while Range repeats a draw to find its bounds.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>Two who fight, reckoned with the game's own tables but without figures or screens.</summary>
sealed class Duel : IDisposable
{
    public Duel()
    {
        Data.Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        BattleExtraDesc.Current = Json.Read<BattleExtraDesc>(File.ReadAllText(Path.Combine(Assets.Folder, "battle_extra", "desc.json")))!;
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
        BattlePlugManager.Renew();
        BattlePlugManager.Instance.isBattle = true;
        // The fixed seed makes the draws of a test repeat from run to run.
        Chance.Play = new(7);
    }

    public void Dispose()
    {
        BattlePlugManager.Renew();
        BattleExtraDesc.Current = new();
        UserDataManager.Instance.Initialize();
        ProviderManager.Instance = new();
    }

    public static OwnedCharacterData Member => UserDataManager.Instance.OwnedCharacterList[0];

    public static EnemyCharacterParameter Enemy(Monster monster) => new(monster);

    /// <summary>What comes of an act.</summary>
    public static ICalcResult Do(
        CharacterParameterBase user,
        CharacterParameterBase target,
        Ability? ability,
        OwnedItemData? item = null,
        int targetSum = 1
    )
    {
        var controller = BattleControllerManagement.currentProvider;
        controller.SetCalcInfo(
            new()
            {
                isDominantArm = true,
                targetSum = targetSum,
                userCorpsId = Vorn.Defaine.User.CorpsId.Front,
                targetCorpsId = Vorn.Defaine.User.CorpsId.Front,
            }
        );
        controller.SetStatus(user, target, ability, item);
        return controller.GetUniqueStatus();
    }

    /// <summary>The least and the most of many throws.</summary>
    public static (int Least, int Most) Range(Func<int> draw)
    {
        int least = int.MaxValue,
            most = int.MinValue;
        // Both bounds are only what 3000 draws have shown. A first draw of 7 sets both to 7,
        // because the starting values lie at the wrong ends.
        for (int i = 0; i < 3000; i++)
            if (draw() is var value)
                (least, most) = (Math.Min(least, value), Math.Max(most, value));
        return (least, most);
    }
}
