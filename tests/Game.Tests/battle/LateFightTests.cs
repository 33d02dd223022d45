/*
 * Plays fights against late monster parties and waits, each time with a limit, until the fight
 * reaches the state a test asks about. A prepare step makes the members strong enough to last;
 * then the test steers by auto play, by felling enemies or by writing to a unit's parameters.
 * Results are read from the static members of PlayedBattle and from the log in BattleActLog.
 * Because these are shared, each battle is held by a using declaration.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>What monsters and gear of the last chapters do to a fight.</summary>
[Trait("Speed", "Slow")]
public sealed class LateFightTests
{
    const int foldouts = 35,
        notes = 39,
        horn = 31,
        pencil = 42;

    static void Strong(List<OwnedCharacterData> party)
    {
        // Current values are set beside the maxima, so every member starts with 5000 HP and 50 MP,
        // whatever he had before.
        foreach (var member in party)
        {
            (member.Parameter.AddtionalMaxHp, member.Parameter.CurrentHP) = (5000, 5000);
            (member.Parameter.AddtionalMaxMp, member.Parameter.CurrentMP) = (50, 50);
        }
    }

    static void Wear(OwnedCharacterData member, int content)
    {
        // The item must be owned before it is equipped. Each call adds one more, so two members
        // can wear one each.
        var thing = MasterManager.GetData<Content>(content)!;
        new OwnedItemClient().AddOwnedItem(thing, 1);
        new OwnedCharacterClient().SetEquip(member, EquipSlotType.Slot5, thing, false);
    }

    static int Hp(BattleUnitData unit) => Skirmish.Of(unit).CurrentHP;

    static string Name(BattleEnemyData enemy) => enemy.MonsterMaster!.MesIdName;

    /// <summary>Only its wounds stay.</summary>
    [Fact]
    public void The_last_foldout_was_a_stag_all_the_time()
    {
        using var battle = new PlayedBattle(foldouts, members: [1, 2, 3, 4], prepare: Strong);
        BattleUIManager.SetIsAuto(true);
        var last = PlayedBattle.Enemies[0];
        PlayedBattle.Fell(PlayedBattle.Enemies.Skip(1));
        Skirmish.Of(last).CurrentHP = 200;
        // The same unit object is asked for its name again, so the change has to happen within it
        // and not by a new enemy.
        battle.Until(() => Name(last) == "MONSTER_THIN_STAG", 40);
        // The upper bound is the HP set above: a change that healed the monster would fail here.
        // The room down to 100 is for blows that land meanwhile.
        Assert.InRange(Hp(last), 100, 200);
        battle.Until(() => BattleActLog.battleActLogDataList.Exists(l => l.BattleActData.Ability?.Id == Rows.Ability.canter), 60);
    }

    /// <summary>What is on the other side can be beaten like anything else.</summary>
    [Fact]
    public void A_page_turns_and_the_fight_goes_on()
    {
        using var battle = new PlayedBattle(notes, members: [1, 2, 3, 4], prepare: Strong);
        BattleUIManager.SetIsAuto(true);
        PlayedBattle.Fell(PlayedBattle.Enemies.Where(e => Name(e) != "MONSTER_SEE_BELOW"));
        // The pattern wants exactly one enemy, so the old one must be gone and not merely joined
        // by the hare.
        battle.Until(() => PlayedBattle.Enemies is [var hare] && Name(hare) == "MONSTER_SCRAP_HARE", 60);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 90);
        Assert.Equal(BattleEndJugment.ResultType.Win, PlayedBattle.Parts.EventCommand.GetPrevBattleEndType());
    }

    /// <summary>And is there again for the next fight.</summary>
    [Fact]
    public void Whoever_follows_the_horn_comes_back_after_the_fight()
    {
        using var battle = new PlayedBattle(horn, members: [1, 2, 3, 4], prepare: Strong);
        var lost = PlayedBattle.Players[1];
        BattleUtility.AddCondition(Skirmish.Of(lost), ConditionType.Confusion, false);
        BattleUIManager.SetIsAuto(true);
        battle.Until(() => lost.HasCondition(ConditionType.Circle), 60);
        // Acts logged so far are skipped below, so only an enemy's act after the member went into
        // the circle shows that the fight goes on.
        int acts = BattleActLog.battleActLogDataList.Count;
        battle.Until(() => BattleActLog.battleActLogDataList.Skip(acts).Any(l => l.BattleActData.AttackUnitData is BattleEnemyData), 40);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 20);
        battle.LeaveResult();
        battle.Begin(horn);
        battle.Until(BattleState.Play, 10);
        Assert.Equal(4, PlayedBattle.Players.Count(p => p.IsActable() && !p.IsRemove));
    }

    /// <summary>Two who wear one pair strike together, and both pay; one alone has nobody to take by the hand.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Mittens_go_by_two(bool hasPartner)
    {
        using var battle = new PlayedBattle(pencil, members: [1, 2], prepare: party =>
        {
            Strong(party);
            Wear(party[0], Rows.Content.mitten);
            if (hasPartner)
                Wear(party[1], Rows.Content.mitten);
        });
        // With the enemy held still, the members' blow is what takes its HP.
        PlayedBattle.Enemies[0].SetActNotPossible(true);
        battle.Until(() => BattleUIManager.GetSelectedTarget() == PlayedBattle.Players[0], 20);
        battle.Pass(.4f);
        Assert.Equal(hasPartner, PlayedBattle.Players[0].HasCondition(ConditionType.Pair));
        if (!hasPartner)
            return;
        int before = Hp(PlayedBattle.Enemies[0]);
        battle.Press(Key.UpArrow, Key.Z, Key.Z);
        battle.Until(() => Hp(PlayedBattle.Enemies[0]) < before, 20);
        // Each began with 50 MP, so 38 means that both paid 12, not only the one who chose the
        // skill.
        battle.Until(() => Array.TrueForAll(PlayedBattle.Players, p => Skirmish.Of(p).CurrentMP == 38), 10);
        battle.Until(() => Array.TrueForAll(PlayedBattle.Players, p => p.IsActable() && !p.HasCondition(ConditionType.PairSkill)), 10);
    }
}
