using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;
using static Game.Tests.Battle.StagedFight;
using ActType = Vorn.Battle.BattleActData.ActType;

namespace Game.Tests.Battle;

/// <summary>From a full gauge over the decision to what comes of it.</summary>
[Trait("Speed", "Slow")]
public sealed class ActTests : IDisposable
{
    const int fight = 1;

    readonly StagedFight staged = new();

    public void Dispose() => staged.Dispose();

    BattlePlayerData Hero => staged.Skirmish.Hero;
    BattlePlayerData Friend => staged.Skirmish.Friend;
    BattleEnemyData Enemy => staged.Skirmish.Enemies[0];

    [Fact]
    public void A_blow_is_prepared_struck_and_paid_for_with_the_gauge()
    {
        staged.Until(() => staged.Progress.IsActSelectCheck(Hero));
        staged.Progress.SetActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        Assert.False(staged.Progress.IsActSelectCheck(Hero)); // decided
        staged.Until(() => staged.Execution.GetStatingAct());
        float others = staged.Progress.GetAtbGaugeByUnitData(Friend);
        Assert.InRange(staged.Finish(), 30, 400);
        Assert.True(Of(Enemy).CurrentHP < 500);
        Assert.Equal(
            (1, Hero),
            (BattleActLog.battleActLogDataList.Count, BattleActLog.battleActLogDataList[0].BattleActData.AttackUnitData)
        );
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Hero), 0, 5);
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Friend), others, others + 5); // everybody else waited
    }

    /// <summary>Whoever waits for a command can let others go first: forwards, backwards, or one by name.</summary>
    [Theory]
    [InlineData("s", "B C A")]
    [InlineData("r", "C B A")]
    [InlineData("rr", "B A C")]
    [InlineData("rs", "A B C")]
    [InlineData("t", "C B A")]
    public void Skipping(string skips, string order)
    {
        BattlePlayerData[] members = [new(), new(), new()];
        var stack = new BattleATBOrderUiStack();
        foreach (var member in (BattlePlayerData[])[.. members, members[0]])
            stack.Add(member);
        foreach (char skip in skips)
            stack.Swap(
                skip switch
                {
                    's' => AbilityType.Skip,
                    'r' => AbilityType.ReverseSkip,
                    _ => AbilityType.TargetCharacterSkip,
                },
                members[2]
            );
        Assert.Equal(order, string.Join(' ', stack.Order.Select(m => "ABC"[Array.IndexOf(members, m)])));
    }

    [Fact]
    public void What_comes_before_everybodys_turn_happens_first_and_the_fallen_keep_only_their_last_act()
    {
        var execution = staged.Execution;
        execution.SetBattleActData([
            Act(Hero, fight, ActType.Normal, Enemy),
            Act(Friend, fight, ActType.Interrupt, Enemy),
            Act(staged.Skirmish.Enemies[1], fight, ActType.Interrupt, Hero),
            Act(Enemy, fight, ActType.Final, Hero),
        ]);
        Enemy.SetActNotPossible(true);
        staged.Skirmish.Enemies[1].SetActNotPossible(true);
        staged.Finish();
        Assert.Equal([Friend, Enemy, Hero], BattleActLog.battleActLogDataList.Select(l => l.BattleActData.AttackUnitData));
    }

    [Fact]
    public void An_act_that_breaks_does_not_end_the_battle()
    {
        var broken = new BattleActData(
            Hero,
            [Enemy],
            null,
            [
                new Ability
                {
                    Id = 77777,
                    TypeId = (int)AbilityType.White,
                    BattleFunctionGroupId = -1,
                },
            ],
            ActType.Interrupt
        );
        staged.Execution.SetBattleActData([broken, Act(Friend, fight, ActType.Interrupt, Enemy)]);
        staged.Finish();
        Assert.True(Of(Enemy).CurrentHP < 500);
    }

    [Fact]
    public void A_spell_costs_its_points()
    {
        const int spell = 126;
        int before = Of(Hero).CurrentMP;
        staged.Execution.SetBattleActData(Act(Hero, spell, ActType.Interrupt, Enemy));
        staged.Finish();
        Assert.Equal(before - MasterManager.GetData<Ability>(spell)!.UseValue, Of(Hero).CurrentMP);
    }

    /// <summary>Bronze fells who fears its element, and a gravestone whomever it can.</summary>
    [Theory]
    [InlineData(Rows.Ability.live_bronze), InlineData(Rows.Ability.gravestone)]
    public void Some_casts_fell_with_one_blow(int cast)
    {
        Hold(Rows.Content.gut_knife);
        (Of(Hero).BaseMaxMp, Of(Hero).CurrentMP) = (99, 99);
        staged.Execution.SetBattleActData(Act(Hero, cast, ActType.Interrupt, Hero));
        staged.Finish();
        BattlePlugManager.Instance.BattleConditionController.CheckAddCondition();
        ((EnemyCharacterParameter)Of(Enemy)).ChangeResistanceAttributeList((int)AttributeType.Thunder, (int)ResistanceAttributeType.Weak);
        staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        staged.Finish();
        Assert.True(ConditionUtility.IsGameOverByUnit(Of(Enemy)));
    }

    /// <summary>They strike like spells, but no harder than they are.</summary>
    [Fact]
    public void A_quill_is_a_weak_weapon()
    {
        Hold(Rows.Content.goose_quill);
        int attack = Hero.ownedCharacterData!.EquipmentData[EquipSlotType.Slot1].Weapon!.Attack,
            multiply = Of(Hero).ConfirmedLevel() * Of(Hero).ConfirmedProgMagic() / 256 + 2;
        for (int i = 0; i < 5; i++)
        {
            staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
            staged.Finish();
        }
        Assert.InRange(500 - Of(Enemy).CurrentHP, 1, 5 * 2 * attack * multiply);
    }

    [Theory]
    [InlineData(Rows.Ability.tip_out_the_pouch, Rows.Ability.tip_it_out)]
    [InlineData(Rows.Ability.as_stated_above, Rows.Ability.see_above)]
    public void Whoever_takes_notes_learns_what_hits_him(int suffered, int learned)
    {
        var owner = Hero.ownedCharacterData!;
        owner.OwnedAbilityList.Add(new(MasterManager.GetData<Ability>(Rows.Ability.take_notes)!, null, 0));
        staged.Execution.SetBattleActData(Act(Enemy, suffered, ActType.Interrupt, Hero));
        staged.Finish();
        var (growth, fight) = (new StatusUpProvider(), new BattleSkillUpInformation(BattleActLog.battleActLogDataList, 0, 0, 0));
        Assert.Equal([learned], growth.GetLearningAbility(owner, fight));
        growth.Execution(owner, 0, fight);
        Assert.Contains(learned, UserDataManager.Instance.LearnedAbilityList);
    }

    void Hold(int weapon)
    {
        foreach (
            var (hand, content) in (ReadOnlySpan<(EquipSlotType, int)>)
                [(EquipSlotType.Slot1, weapon), (EquipSlotType.Slot2, Rows.Content.bare_hand)]
        )
            Hero.ownedCharacterData!.SetEquip(hand, new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(content)!, 1)!);
    }
}
