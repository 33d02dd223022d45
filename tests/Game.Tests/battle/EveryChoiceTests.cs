/*
 * Chooses each command of a running fight, and each item or ability that its list holds, and
 * checks that the matching act comes out. Try opens the windows with Ask and repeats Choose until
 * the callback given by Ask has filled acts. Keys and pads confirm what the cursor memory holds,
 * so the wanted id is written to the command history beforehand; mouse and fingers look for the
 * row that shows thing or spell. The second test walks the cursor over a list with gaps.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Game.Tests.Battle;

/// <summary>Every command, and everything that its lists hold, is chosen in the windows of a real fight: by keys, by a pad, by the mouse and by fingers.</summary>
[Trait("Speed", "Slow")]
public sealed class EveryChoiceTests : IDisposable
{
    /// <summary>
    /// Mouse and Fingers take the same branches below; what tells them apart is the isTouch with
    /// which the fight is made.
    /// </summary>
    public enum Device
    {
        Keys,
        Pad,
        Mouse,
        Fingers,
    }

    const int patience = 18; // frames in which a new list does not listen yet
    /// <summary>
    /// Wrong choices are gathered and reported at the end, so that one run names them all instead
    /// of stopping at the first.
    /// </summary>
    readonly List<string> faults = [];
    PlayedBattle fight = null!;
    Device device;
    /// <summary>
    /// Null means that nothing is decided yet: Ask clears it, the callback fills it, and the loops
    /// around Choose run until it is set.
    /// </summary>
    BattleActData[]? acts;
    /// <summary>
    /// Ids of the item and the ability whose rows a click looks for. Where no list is open, neither
    /// is found and Row falls through to the command itself.
    /// </summary>
    int thing,
        spell;

    static BattleInfomationController Menu => Scenes.Any<BattleInfomationController>()!;
    static BattlePlayerData Actor => PlayedBattle.Players[0];
    static OwnedCharacterData Member => Actor.ownedCharacterData!;

    public void Dispose() => fight.Dispose();

    [Theory]
    [InlineData(Device.Keys), InlineData(Device.Pad), InlineData(Device.Mouse), InlineData(Device.Fingers)]
    public void All_of_them_become_acts(Device device)
    {
        this.device = device;
        fight = new(1, [1, 2, 3, 4], Prepare, isTouch: device == Device.Fingers);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        UserDataManager.Instance.Config.IsCursorMemory = true; // lists begin where the test wants it
        // This has to wait until the fight is made, because it writes into the players of the
        // running fight.
        NeedEverything();
        if (device == Device.Pad)
            Input.Put(InputEvent.Found(new(4, "pad", "", 0, 0, PadFamily.Xbox)));

        int chosen = 0;
        foreach (
            var command in MasterManager.GetList<Command>().Where(c => c.CommandType is (int)CommandType.Default or (int)CommandType.Change)
        )
        {
            // Alone in the list, the command is what the cursor stands on and the first row that
            // Row finds.
            Member.CommandList.Clear();
            Member.CommandList.Add(command);
            Member.Parameter.CurrentConditionList.Clear();
            if (command.ReleaseType == (int)CommandReleaseType.HaveConditionType) // there must be something to undo
                Member.Parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(command.ReleaseValue1)!);
            // NeedEverything took this partner's MP away, so he gets 50 of 50 here besides the
            // condition.
            if (command.Id == Rows.Command.together)
                Partner(PlayedBattle.Players[1].BattleUnitDataInfo.Parameter!);
            // The other command goes behind let_out, which thereby keeps the first row.
            if (command.Id == Rows.Command.let_out)
                Member.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.coop)!);
            // Without a list there is nothing to compare, so any act of the Actor is right.
            if (command.ExecutionType != (int)ExecutionType.ToList)
                Try(command, $"{command.MesIdName}", () => true, ref chosen);
            else if (command.ListType == (int)CommandListType.Item)
                foreach (var thing in Things(command))
                {
                    // The history puts the cursor on this item, and the field leads a click to it.
                    // The local variable hides the field; the check below reads the local one,
                    // which Try does not change.
                    Member.BattleCommandHistory.CommandItemIds[command.Id] = this.thing = thing.ContentId;
                    Try(
                        command,
                        $"{command.MesIdName}: {thing.Name}",
                        () => acts![0].itemList.Any(i => i.ContentId == thing.ContentId),
                        ref chosen
                    );
                }
            else
                foreach (var ability in Spells(command))
                {
                    Member.BattleCommandHistory.CommandAbilityIds[command.Id] = spell = ability.Id;
                    Try(command, $"{command.MesIdName}: {ability.Id}", () => acts![0].abilityList.Contains(ability), ref chosen);
                }
        }
        Assert.True(faults.Count == 0, $"{chosen} chosen, not so:\n{string.Join('\n', faults)}");
        // If Things and Spells found nothing, there would be no faults either; this floor catches
        // that.
        Assert.True(chosen > 150, $"{chosen}");
    }

    static void Partner(Vorn.Data.CharacterParameterBase friend)
    {
        friend.CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.one_of_two)!);
        (friend.BaseMaxMp, friend.CurrentMP) = (50, 50);
    }

    [Theory]
    [InlineData(Device.Keys), InlineData(Device.Pad), InlineData(Device.Mouse), InlineData(Device.Fingers)]
    public void Places_of_what_is_not_learned_are_passed(Device device)
    {
        this.device = device;
        int[] known = [Rows.Ability.muffle, Rows.Ability.hearth, Rows.Ability.signpost]; // the places 3, 6 and 8, three in a line
        fight = new(1, [1, 2, 3, 4], party => Learn(party[0], known), isTouch: device == Device.Fingers);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        if (device == Device.Pad)
            Input.Put(InputEvent.Found(new(4, "pad", "", 0, 0, PadFamily.Xbox)));
        var command = MasterManager.GetData<Command>(Rows.Command.lamp_6)!;
        Member.CommandList.Clear();
        Member.CommandList.Add(command);
        Ask();
        // Nothing but the command is on show yet, so this opens its list of abilities.
        Choose();
        fight.Host.Step(patience);
        int UnderCursor() => Member.BattleCommandHistory.CommandAbilityIds[command.Id];
        Assert.Equal(known[0], UnderCursor());

        if (device is Device.Mouse or Device.Fingers)
        {
            // rinse is not among the learned ones, so choosing it must leave the cursor on the
            // first. Afterwards spell names the third, which the last loop chooses.
            spell = Rows.Ability.rinse;
            Choose();
            fight.Host.Step(patience);
            Assert.Equal(known[0], UnderCursor());
            spell = known[2];
        }
        else
        {
            (Key Key, PadAction Button, int To)[] ways =
            [
                (Key.UpArrow, PadAction.Up, 0),
                (Key.DownArrow, PadAction.Down, 1),
                (Key.RightArrow, PadAction.Right, 2),
                (Key.DownArrow, PadAction.Down, 2),
                (Key.LeftArrow, PadAction.Left, 1),
                (Key.LeftArrow, PadAction.Left, 0),
                (Key.RightArrow, PadAction.Right, 1),
                (Key.RightArrow, PadAction.Right, 2),
            ];
            // From place 3, up stays, down goes to 6, right skips 7 and reaches 8, down stays,
            // left returns to 6, left skips 5 and 4 back to 3, and two steps right lead to 8
            // again. The walk has to end there, since the last check expects the third ability.
            foreach (var (key, button, to) in ways)
            {
                if (device == Device.Keys)
                    fight.Host.Tap(key);
                else
                    fight.Host.Tap(button);
                fight.Host.Step(4);
                Assert.Equal(known[to], UnderCursor());
            }
        }
        for (int i = 0; i < 4 && acts is null; i++)
        {
            Choose();
            fight.Host.Step(acts is null ? patience : 1);
        }
        Assert.Equal(known[2], acts![0].Ability!.Id);
    }

    /// <summary>
    /// The old abilities are removed first, so that the list has gaps around the given ones.
    /// </summary>
    static void Learn(OwnedCharacterData member, int[] abilities)
    {
        member.OwnedAbilityList.Clear();
        foreach (int id in abilities)
            new OwnedCharacterClient().AddAbility(member.Id, id);
        Data.TrainedParty.Raise(member, 50);
        member.Parameter.CurrentMP = 900;
    }

    /// <summary>He has everything and can do everything.</summary>
    static void Prepare(List<OwnedCharacterData> party)
    {
        UserDataManager.Instance.OwendGil = 10_000;
        UserDataManager.Instance.Config.BattleSpeed = 0; // troubles last until everything was tried
        foreach (var content in MasterManager.GetList<Content>().Where(c => c.TypeId is (int)ContentType.Item or (int)ContentType.Weapon))
            new OwnedItemClient().AddOwnedItem(content.Id, 9);
        foreach (var ability in MasterManager.GetList<Ability>())
            new OwnedCharacterClient().AddAbility(party[0].Id, ability.Id);
        Data.TrainedParty.Raise(party[0], 50);
        // The maximum is raised first, so that 900 current MP stay within it.
        party[0].Parameter.AddtionalMaxMp = 900;
        party[0].Parameter.CurrentMP = 900;
    }

    /// <summary>Else nobody would be given anything.</summary>
    static void NeedEverything()
    {
        var body = Skirmish.Of(PlayedBattle.Players[1]);
        (body.CurrentHP, body.CurrentMP) = (1, 0);
        int[] troubles =
        [
            Rows.Condition.queasy,
            Rows.Condition.fogged,
            Rows.Condition.muffled,
            Rows.Condition.nodding,
            Rows.Condition.crossed_name,
        ];
        // The troubles are spread over three companions; the Actor's own conditions are cleared
        // for each command.
        body.CurrentConditionList.AddRange(troubles.Select(t => MasterManager.GetData<Condition>(t)!));
        Skirmish.Of(PlayedBattle.Players[2]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.monument)!);
        Skirmish.Of(PlayedBattle.Players[3]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.frog)!);
    }

    /// <summary>
    /// Starts from the items the game's own filter allows for this command and drops weapons that
    /// neither have a function in battle nor can be thrown. The array is complete before the first
    /// Try, so choosing does not disturb the loop over it.
    /// </summary>
    static OwnedItemData[] Things(Command command) =>
        [
            .. ItemFilters
                .GetBattleUseItems(Member, command, Menu.itemList)
                .Where(i => i.Weapon is null || i.BattleFunctionGroupId != 0 || i.IsThrowing),
        ];

    /// <summary>
    /// A command of level 1 tries all usable abilities of its group, a higher one just those of its
    /// own level: at level 3, levels 1 and 2 are left out.
    /// </summary>
    static Ability[] Spells(Command command) =>
        [
            .. Member
                .OwnedAbilityList.Where(a =>
                    a.Ability.AbilityGroupId == command.AbilityGroupId
                    && Serial.Qelt.UI.KeyInput.BattleQuantityAbilityInfomationController.CanUseAbility(Member, command, a)
                    && (command.CommandLv == 1 || a.Ability.AbilityLv == command.CommandLv) // what lower ones had is tried with them
                )
                .Select(a => a.Ability),
        ];

    void Try(Command command, string what, Func<bool> isRight, ref int chosen)
    {
        Ask();
        if (command.CommandType == (int)CommandType.Change)
            Aside();
        // More things to select need more confirmations: a NumberSelect of 0 allows 5 steps, one
        // of 2 allows 11.
        for (int step = 0; step < 5 + 3 * command.NumberSelect && acts is null; step++)
        {
            if (command.ListType == (int)CommandListType.Item)
                thing = Member.BattleCommandHistory.CommandItemIds[command.Id]; // what goes into a brew second is offered
            Choose();
            fight.Host.Step(acts is null ? patience : 1);
        }
        // isRight reads the first act, so it is asked last, once the pattern has shown that there
        // is one and that it belongs to the Actor.
        if (acts is [{ AttackUnitData: var who }, ..] && who == Actor && isRight())
            chosen++;
        else
            faults.Add($"{what} ({(acts is null ? "no act" : "another act")})");
    }

    /// <summary>The commands open for him.</summary>
    void Ask()
    {
        // Cleared before the windows open, so that the act of the last choice can't pass for the
        // new one.
        acts = null;
        BattleUIManager.ForceExit();
        // The callback just keeps a copy of the decided acts and carries none of them out.
        BattleUIManager.SetCommandSelectTarget(Actor, decided => acts = [.. decided], false);
        fight.Host.Step(patience);
    }

    /// <summary>Changes of place lie on the left of the commands.</summary>
    void Aside()
    {
        if (device is Device.Mouse or Device.Fingers)
        {
            var commands = Menu.Node.Gather<BattleCommandSelectController>()[0]!.Node;
            Click((commands.Find("leftArrow") ?? commands.Find("arrows/leftArrow"))!);
        }
        else if (device == Device.Pad)
            fight.Host.Tap(PadAction.Left);
        else
            fight.Host.Tap(Key.LeftArrow);
        fight.Host.Step(patience);
    }

    /// <summary>What is under the cursor, or who is pointed at.</summary>
    void Choose()
    {
        // For a click, targets come before rows: while BattleDeedController runs, somebody has to
        // be pointed at. If no row fits, nothing is clicked and the step passes.
        if (device == Device.Keys)
            fight.Host.Tap(Key.Z);
        else if (device == Device.Pad)
            fight.Host.Tap(PadAction.Enter);
        else if (Scenes.Any<BattleDeedController>() is { IsRunning: true })
            ClickTarget();
        else if (Row() is { } row)
            Click(row);
    }

    /// <summary>The row of what is wanted, or the only command.</summary>
    Node? Row() =>
        Menu.Node.Gather<BattleItemInfomationContentController>()
            .Living()
            .FirstOrDefault(r => r.IsRunning && r.Entry.Item?.ContentId == thing)
            ?.clickController.Node
        ?? Menu.Node.Gather<BattleAbilityInfomationContentController>()
            .Living()
            .FirstOrDefault(r => r.IsRunning && r.Entry.Ability?.Id == spell)
            ?.clickController.Node
        ?? Menu.Node.Gather<BattleCommandSelectContentController>().Living().FirstOrDefault(r => r.IsRunning)?.clickController.Node;

    void ClickTarget()
    {
        var targets = Menu.Node.Gather<BattleTargetSelectController>()[0]!;
        if (targets.IsWhole)
        {
            Click(new Vector2(PlayedSize.X * .45f, PlayedSize.Y * .9f)); // the sky
            return;
        }
        // The first enemy is taken if there is one, else the first of the players; one of the two
        // lists must hold somebody.
        BattleUnitData meant = targets.GetEnemyTarget() is [var enemy, ..] ? enemy : targets.GetPlayerTarget()[0];
        var bounds = BattleCursorUtility.BoundsOf(meant);
        // Bounds at 100, 20 that are 40 wide and 100 high give the point 120, 90: the middle
        // across, 70% of the height. It is turned into a place on the canvas, then into one in the
        // window.
        Click(Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(bounds.X + bounds.Width / 2, bounds.Y + bounds.Height * .7f))));
    }

    static Vector2 PlayedSize => new(Window.Size.Width, Window.Size.Height);

    void Click(Node node)
    {
        // An area at 10, 20 that measures 100 by 40 is clicked in its middle, at 60, 40.
        var box = Box.Of(node);
        Click(box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2)));
    }

    void Click(Vector2 place) => fight.Host.Click(place.X, place.Y);
}
