/*
 * Plays fights far enough to choose an item or a spell and checks what comes of it. Three tests
 * use a BattleMenuStage: they fill the bag or the spell list, call Ask for the first of the party,
 * press keys, and read the decision in stage.Acts or the state of the list. Items are kept in the
 * shared UserDataManager and are handed to the stage's menu through SetItemData before Ask. The
 * last test plays a whole PlayedBattle, from the menu to the return to the field.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>Things and spells, chosen in a fight.</summary>
[Trait("Speed", "Slow")]
public sealed class BattleListTests
{
    [Fact]
    public void A_thing_is_used_on_a_friend_and_stays_under_the_cursor_when_he_is_not_meant()
    {
        using var stage = new BattleMenuStage("TING");
        foreach (int content in (int[])[3, 4, 5, 6, 7])
            new OwnedItemClient().AddOwnedItem(content, 2);
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        var friend = stage.Party[1].ownedCharacterData!.Parameter;
        friend.CurrentHP = 0;
        friend.CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.lamp_out)!);
        stage.Refresh();
        stage.Ask(0);
        stage.Step(2);
        stage.Press(Key.UpArrow, Key.Z, Key.RightArrow, Key.Z); // the second thing is a Name Tag
        // X leaves the choice of a friend and Z takes the thing under the cursor again, which must
        // still be the second.
        stage.Press(Key.X, Key.Z); // back, and once more
        stage.Step(20);
        stage.Press(Key.Z); // the friend who lies down
        var act = Assert.Single(stage.Acts!);
        Assert.Same(stage.Party[1], Assert.Single(act.TargetUnitDatas));
        // Filtered for use in battle and sorted by the order of the bag, index 1 is where one
        // RightArrow leads.
        var things = ItemUtility.GetSortedDataList(
            [
                .. ItemFilters.GetBattleUseItems(
                    stage.Party[0].ownedCharacterData!,
                    act.Command!,
                    UserDataManager.Instance.NormalOwnedItems.Values
                ),
            ],
            UserDataManager.Instance.NormalOwnedItemSortIdList
        );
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
        // The second spell of the group is left out, which leaves a gap between the two that are
        // known.
        foreach (var spell in (Ability[])[spells[0], spells[2]])
            hero.OwnedAbilityList.Add(new(spell, ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Ability, spell.Id), 0));
        void Cast(int mp, params Key[] keys)
        {
            hero.Parameter.CurrentMP = mp;
            stage.Ask(0);
            stage.Step(2);
            stage.Press(Key.UpArrow, Key.Z);
            stage.Step(20);
            stage.Press(keys);
        }
        // Without MP the two presses decide nothing and the list stays open, so MP can be raised
        // and the next keys go on in it.
        Cast(0, Key.Z, Key.Z);
        Assert.Null(stage.Acts);
        hero.Parameter.CurrentMP = 99;
        stage.Press(Key.RightArrow, Key.Z, Key.Z); // over the place of the second
        Assert.Same(spells[2], Assert.Single(Assert.Single(stage.Acts!).abilityList));
    }

    [Fact]
    public void The_mouse_finds_what_lies_beyond_the_list()
    {
        using var stage = new BattleMenuStage("TING");
        // 27 kinds, 3 to 29, are more than the list can show at once.
        for (int content = 3; content < 30; content++)
            new OwnedItemClient().AddOwnedItem(content, 2);
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        stage.Refresh();
        stage.Ask(0);
        stage.Step(2);
        stage.Press(Key.UpArrow, Key.Z);
        stage.Step(12); // it comes up
        var view = Scenes.Any<UI.KeyInput.BattleItemInfomationController>()!.Node.Below<CustomScrollView>()!;
        void Click(string arrow)
        {
            var at = view.Node.Find(arrow)!.WorldPlace;
            // WorldPlace has to be turned into a place in the window before it can be clicked.
            var place = Canvas.ToWindow(new(at.X, at.Y));
            stage.Click(place.X, place.Y);
        }
        Click("underArrow");
        Assert.True(view.Scrolled > 100);
        Click("upperArrow");
        Assert.Equal(0, view.Scrolled);
        Assert.True(view.IsScroll);
        Assert.False(view.HasMoreAbove); // what he holds is of no use as a thing
    }

    [Fact]
    public void A_cordial_heals_in_a_fight_and_is_gone_after_it()
    {
        const int cordial = 3;
        using var fight = new PlayedBattle(1, [1, 2, 3, 4], party =>
        {
            party[0].Parameter.CurrentHP = 5;
            new OwnedItemClient().AddOwnedItem(cordial, 1);
        });
        // No entry counts as 0, so that a bag without cordials can be counted too.
        static int Count() => UserDataManager.Instance.NormalOwnedItems.Values.FirstOrDefault(i => i.ContentId == cordial)?.Count ?? 0;
        // Counted after the set-up has added one, so the end is measured against what is really
        // there.
        int before = Count();
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        fight.Pass(.5f);
        fight.Press(Key.UpArrow, Key.Z);
        fight.Pass(.5f);
        fight.Press(Key.Z);
        fight.Pass(.5f);
        fight.Press(Key.Z);
        fight.Until(() => PlayedBattle.Players[0].BattleUnitDataInfo.Parameter!.CurrentHP > 5, 10);
        // The enemies are put out by a condition and not fought down, so that the end comes soon.
        foreach (var enemy in PlayedBattle.Enemies)
            BattleUtility.AddCondition(enemy.BattleUnitDataInfo.Parameter!, Vorn.Defaine.ConditionType.UnableFight, false);
        // Z goes through what follows the fight until the player is back in the field, for at most
        // 40 rounds.
        for (int i = 0; i < 40 && PlayedBattle.Now != SubSceneManagerMainGame.State.Player; i++)
        {
            fight.Pass(.5f);
            fight.Press(Key.Z);
        }
        Assert.Equal(before - 1, Count());
    }
}
