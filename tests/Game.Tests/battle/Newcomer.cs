using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Tests;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Somebody who plays for the first time, by keys alone: he strikes, drinks when he is hurt, and does what the screen tells him.</summary>
sealed class Newcomer(Host host)
{
    const int fightCommand = 1,
        items = 3,
        brace = 110,
        cordial = 3,
        better = 4,
        patience = 18; // frames in which a new list does not listen yet

    /// <summary>Below this part of his HP somebody counts as hurt.</summary>
    const float hurt = .45f;
    const float enough = 600;

    /// <summary>Else he strikes, whatever the screen tells.</summary>
    public bool Listens { get; init; } = true;

    /// <summary>To the end of the fight; how long it took, in seconds of the game.</summary>
    public (bool Won, float Seconds) Play()
    {
        float seconds = 0;
        for (; PlayedBattle.Controller.State == BattleState.Play && seconds < enough; seconds += 1 / 60f)
        {
            host.Step();
            if (MessageWindowClient.Instance is { } talk && talk.IsPlaying() && talk.IsEndWaiting())
                Tap(Key.Z);
            else if (BattleUIManager.GetSelectedTarget() is { } member && !BattleUIManager.IsWaiting())
                Choose(member);
            else if (BattleUIManager.IsWaiting())
                Tap(Key.X); // nobody had any use for it
        }
        return (PlayedBattle.Controller.State is BattleState.WinWait, seconds);
    }

    void Choose(BattlePlayerData member)
    {
        var body = Skirmish.Of(member);
        if (Answers(member)) { }
        else if (Reads("Brace"))
            Press(brace);
        else if (body.CurrentHP < hurt * body.ConfirmedMaxHp() && (Give(better) || Give(cordial))) { }
        else if (Reads("Nobody attack"))
            Press(brace);
        else if (Listens && OwnCraft(member) is { } own && Press(own.Id))
            Take(Told(member, own));
        else if (Press(fightCommand))
            Tap(Key.Z);
        else if (!Listens || !Give(Rows.Content.name_tag)) // the screen tells that it brings a command back
            Press(brace);
        host.Step(2);
    }

    /// <summary>Some warnings ask for something else than a brace.</summary>
    bool Answers(BattlePlayerData member)
    {
        if (Reads("Stand behind") && member.corps?.Id == CorpsId.Front)
        {
            Tap(Key.LeftArrow);
            host.Step(patience);
            return Press(Rows.Command.swap_rows);
        }
        if (Reads("Wake the guest") && Array.Exists(PlayedBattle.Players, p => p.HasCondition(ConditionType.Sleep)))
            return Give(Rows.Content.black_tea);
        if (!Reads("Three ring it"))
            return false;
        if (member == Array.FindLast(PlayedBattle.Players, p => Skirmish.Of(p).CurrentHP > 0))
            return Press(brace);
        if (!Press(fightCommand))
            return false;
        Tap(Key.Z);
        return true;
    }

    /// <summary>What writes weather goes for the enemy, a lamp for friends who are hurt; the others he has not understood yet.</summary>
    static Command? OwnCraft(BattlePlayerData member)
    {
        var (ink, lamp) = (MasterManager.GetData<Command>(Rows.Command.ink_1)!, MasterManager.GetData<Command>(Rows.Command.lamp_1)!);
        var wanted = PlayedBattle.Players.Any(p => Needs.Health(p) is > 0 and < hurt) ? lamp : ink;
        var owner = member.GetOwnedCharacterData()!;
        bool isOutgrown = wanted == ink && owner.Parameter.ConfirmedLevel() > 9 && Told(member, ink) < 0; // by then blows do more
        return
            !isOutgrown
            && owner.CommandList.Contains(wanted)
            && owner.OwnedAbilityList.Exists(a =>
                a.Ability.AbilityGroupId == wanted.AbilityGroupId && a.Ability.UseValue <= Skirmish.Of(member).CurrentMP
            )
            ? wanted
            : null;
    }

    /// <summary>The place in his list of what a large one can't stand, as somebody has said before the fight; -1 for none.</summary>
    static int Told(BattlePlayerData member, Command command)
    {
        var owner = member.GetOwnedCharacterData()!;
        Ability[] known =
        [
            .. owner.OwnedAbilityList.Select(a => a.Ability).Where(a => a.AbilityGroupId == command.AbilityGroupId).OrderBy(owner.PlaceOf),
        ];
        var large = PlayedBattle.Enemies.FirstOrDefault(e => e.GetMonster()!.IsBoss());
        return large is null
            ? -1
            : Array.FindLastIndex(known, a =>
                a.UseValue <= Skirmish.Of(member).CurrentMP
                && GroupMasterUtility
                    .GetActiveAttributeList(a.AttributeGroupId)
                    .Any(e =>
                        Skirmish.Of(large).ConfirmedResistanceAttributeList().GetValueOrDefault(e) == (int)ResistanceAttributeType.Weak
                    )
            );
    }

    /// <summary>To whoever is pointed at: that is who needs it most.</summary>
    bool Give(int content)
    {
        int place = Shown().FindIndex(i => i.ContentId == content && i.Count > 0);
        if (place < 0 || !Press(items))
            return false;
        Take(place);
        return true;
    }

    /// <summary>The things of use in a fight, in the order of the list on the screen.</summary>
    static List<OwnedItemData> Shown() =>
        [
            .. ItemUtility.GetSortedDataList(
                [
                    .. ItemFilters.GetBattleUseItems(
                        BattleUIManager.GetSelectedTarget()!.GetOwnedCharacterData()!,
                        MasterManager.GetData<Command>(Rows.Command.items)!,
                        Scenes.Any<BattleInfomationController>()!.itemList
                    ),
                ],
                UserDataManager.Instance.NormalOwnedItemSortIdList
            ),
        ];

    /// <summary>What stands at this place of a list, for whoever is pointed at.</summary>
    void Take(int place)
    {
        host.Step(patience);
        for (int i = 0; i < place; i++)
            Tap(Key.RightArrow);
        for (int i = 0; i < 2; i++)
        {
            host.Step(patience);
            Tap(Key.Z);
        }
    }

    void Tap(Key key)
    {
        host.Tap(key);
        host.Step(4);
    }

    /// <summary>What was said before a stroke stays in sight until it comes, even if his own key has shut the window.</summary>
    bool Reads(string words) => Listens && Warning.Told() is not "" and var told && MenuText.Named(told).Contains(words);

    bool Press(int command)
    {
        var rows = Scenes.Any<BattleCommandSelectController>()!.Node.Gather<BattleCommandSelectContentController>().Living().ToList();
        int row = rows.FindIndex(r => r is { Node.Active: true, TargetCommand: { } c, IsEnable: true } && c.Id == command);
        if (row < 0)
            return false;
        for (int i = 0; i < row; i++)
            Tap(Key.DownArrow);
        Tap(Key.Z);
        return true;
    }
}
