using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
namespace Vorn.Tests;

/// <summary>The battle's menus over the quay: the party of four against some monsters, without a battle that runs.</summary>
sealed class BattleMenuStage : IDisposable
{
    readonly PlayedField field;
    public BattlePlayerData[] Party { get; }
    public List<BattleEnemyData> Enemies { get; } = [];
    /// <summary>What was decided last.</summary>
    public BattleActData[]? Acts { get; private set; }

    public BattleMenuStage(params string[] monsters)
    {
        field = new();
        Party = [.. UserDataManager.Instance.OwnedCharacterList.Take(4).Select((c, i) => Join(c, i))];
        foreach (string name in monsters) Enemies.Add(Add(MasterManager.GetList<Monster>().First(m => m.MesIdName.EndsWith(name, StringComparison.OrdinalIgnoreCase)), Enemies.Count + 1));
        BattlePlugManager.Instance.isBattle = true;
        Scenes.Any<BattleMenu>()!.SetEnable(true);
        BattleUIManager.Initialize();
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        Refresh();
    }
    public void Dispose()
    {
        BattlePlugManager.Instance.isBattle = false;
        field.Dispose();
    }

    static BattlePlayerData Join(OwnedCharacterData owner, int index)
    {
        var unit = new BattlePlayerData { ownedCharacterData = owner, corpsIndex = index };
        unit.BattleUnitDataInfo.Parameter = owner.Parameter;
        return unit;
    }
    static BattleEnemyData Add(Monster monster, int place)
    {
        var unit = new BattleEnemyData { MonsterMaster = monster, UniqueId = place };
        unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(monster);
        return unit;
    }

    public void Refresh()
    {
        BattleUIManager.SetData(Party, Enemies, Enemies);
        BattleUIManager.isViewUpdate = true;
    }
    public void Ask(int member) => BattleUIManager.SetCommandSelectTarget(Party[member], acts => Acts = [.. acts], false);
    public void Step(int frames = 1)
    {
        while (frames-- > 0)
        {
            field.Host.Step();
            BattleUIManager.UpdateView();
            BattleUIManager.UpdateController();
        }
    }
    public void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Put(InputEvent.Press(key));
            Step();
            Input.Put(InputEvent.Release(key));
            Step();
        }
    }
    public void Save(string name) => field.Host.Save(name);
}

public sealed class BattleMenuTests
{
    [Fact]
    public void A_member_strikes_whom_the_player_points_at()
    {
        using var stage = new BattleMenuStage("TING", "WICKLING", "TING");
        stage.Ask(1);
        stage.Step(2);
        Assert.False(BattleUIManager.IsWaiting());
        stage.Press(Key.Z, Key.DownArrow);
        Assert.True(BattleUIManager.IsWaiting());
        stage.Press(Key.X, Key.Z, Key.DownArrow, Key.Z);
        var act = Assert.Single(stage.Acts!);
        Assert.Same(stage.Party[1], act.AttackUnitData);
        Assert.Same(stage.Enemies[1], Assert.Single(act.TargetUnitDatas));
        Assert.Null(BattleUIManager.GetSelectedTarget());
    }

    [Fact]
    public void A_thing_is_used_on_a_friend_and_stays_under_the_cursor_when_he_is_not_meant()
    {
        using var stage = new BattleMenuStage("TING");
        foreach (int content in (int[])[3, 4, 5, 6, 7]) new OwnedItemClient().AddOwnedItem(content, 2);
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        stage.Refresh();
        stage.Ask(0);
        stage.Step(2);
        stage.Press(Key.DownArrow, Key.Z, Key.RightArrow, Key.Z); // the second thing
        stage.Press(Key.X, Key.Z, Key.DownArrow, Key.Z);          // back, once more, and the friend below
        var act = Assert.Single(stage.Acts!);
        Assert.Same(stage.Party[1], Assert.Single(act.TargetUnitDatas));
        var things = ItemUtility.GetSortedDataList([.. ItemFilters.GetBattleUseItems(stage.Party[0].ownedCharacterData!, act.Command!, UserDataManager.Instance.NormalOwnedItems.Values)], UserDataManager.Instance.NormalOwnedItemSortIdList);
        Assert.Equal(things[1].ContentId, Assert.Single(act.itemList).ContentId);
    }

    [Fact]
    public void Only_what_is_learned_and_can_be_paid_is_cast()
    {
        using var stage = new BattleMenuStage("TING");
        var hero = stage.Party[0].ownedCharacterData!;
        var command = MasterManager.GetList<Command>().First(c => c is { AbilityGroupId: 4, CommandLv: 2 });
        var spells = MasterManager.GetList<Ability>().Where(a => a.AbilityGroupId == 4).Take(3).ToList();
        hero.CommandList.Add(command);
        foreach (var spell in (Ability[])[spells[0], spells[2]]) hero.OwnedAbilityList.Add(new(spell, ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Ability, spell.Id), 0));
        void Cast(int mp, params Key[] keys)
        {
            hero.Parameter.CurrentMP = mp;
            stage.Ask(0);
            stage.Step(2);
            stage.Press(Key.UpArrow, Key.Z);
            stage.Step(20);
            stage.Press(keys);
        }
        Cast(0, Key.Z, Key.Z);
        Assert.Null(stage.Acts);
        hero.Parameter.CurrentMP = 99;
        stage.Press(Key.RightArrow, Key.Z, Key.Z);
        Assert.Null(stage.Acts);
        stage.Press(Key.RightArrow, Key.Z, Key.Z);
        Assert.Same(spells[2], Assert.Single(Assert.Single(stage.Acts!).abilityList));
    }
}
