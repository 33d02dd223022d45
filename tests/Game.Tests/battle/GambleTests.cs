/*
 * Plays two kinds of command through the real battle screen, by keys and by touch: reels that draw
 * an ability, and abilities that want a sequence of steps. Reels and Steps supply the rules, and
 * Begin hands one of them to the provider, leaves the first member a single command and opens the
 * choice through Ask. Whatever is decided there lands in act, which the tests then inspect. A test
 * has to create its PlayedBattle first, since the helpers and Dispose work on it. Change alters
 * shared master rows and notes how to restore them, which Dispose does before closing the battle.
 */
using Engine;
using Serial;
using Serial.Template.Management;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using static Vorn.Defaine.SlotDesignPattern;
using static Vorn.Defaine.SpecialAbilityCommandId;

namespace Game.Tests.Battle;

/// <summary>What the tables of this title don't ask for, but could: reels that draw what is done, and abilities whose steps have to be entered.</summary>
[Trait("Speed", "Slow")]
public sealed class GambleTests : IDisposable
{
    const int patience = 20; // frames in which a new list does not listen yet

    /// <summary>Bells find together, however rare they are.</summary>
    sealed class Reels : SlotInfomationData
    {
        public override List<SlotDesignPattern> GetFirstReelDesign() => [Kelpar];

        public override List<SlotDesignPattern> GetSecondReelDesign() => [Kelpar, Airship, Seven];

        public override List<SlotDesignPattern> GetThirdReelDesign() => [BAR, Summon, Diamond, Kelpar];

        /// <summary>
        /// With both draws won, the second and third reel follow the first to Kelpar, although they
        /// hold three and four designs. That gives the test one certain outcome.
        /// </summary>
        public override bool IsHitSecondDesignLottery(SlotDesignPattern first) => true;

        public override bool IsHitThirdDesignLottery(SlotDesignPattern first, SlotDesignPattern second) => true;

        /// <summary>
        /// Only three Kelpars yield an ability; any other combination gives null.
        /// </summary>
        public override Ability? GetHitAbility(SlotDesignPattern first, SlotDesignPattern second, SlotDesignPattern third) =>
            (first, second, third) == (Kelpar, Kelpar, Kelpar) ? MasterManager.GetData<Ability>(Rows.Ability.brace) : null;
    }

    sealed class Steps : JobInfomationData
    {
        /// <summary>
        /// The same three steps for whatever ability is chosen. The last one is entered with Z, or
        /// with the attack button on a touch screen.
        /// </summary>
        public override List<SpecialAbilityCommandId> GetSpecialAbilityCommandList(int abilityId) => [LeftArrow, RightDownArrow, ActionKey];
    }

    readonly List<System.Action> undo = [];
    PlayedBattle fight = null!;
    BattleActData? act;

    static BattlePlayerData Actor => PlayedBattle.Players[0];

    public void Dispose()
    {
        // Runs from first to last, so a column of a row should be changed only once within a test
        // to get its old value back.
        undo.ForEach(static u => u());
        fight.Dispose();
    }

    /// <summary>Rows never change in the game.</summary>
    void Change(MasterBase row, string column, int value)
    {
        var member = row.GetType().GetProperty(column)!;
        object? before = member.GetValue(row);
        // Keeps the old value in the closure; the rows are shared, and later tests would otherwise
        // read the changed one.
        undo.Add(() => member.SetValue(row, before));
        member.SetValue(row, value);
    }

    void Begin(object rules, int command)
    {
        ProviderManager.Instance.SetupProvider(rules);
        // Nobody else acts meanwhile, so the choice on the screen is not disturbed.
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        // With a single command in the list, the first press of Z is bound to pick it.
        Actor.ownedCharacterData!.CommandList.Clear();
        Actor.ownedCharacterData.CommandList.Add(MasterManager.GetData<Command>(command)!);
        Ask();
    }

    void Ask()
    {
        // Forgets the last decision, so that an old act cannot pass for a new one, and closes any
        // choice still open before asking again.
        act = null;
        BattleUIManager.ForceExit();
        BattleUIManager.SetCommandSelectTarget(Actor, decided => act = decided[0], false);
        fight.Host.Step(patience);
    }

    void Tap(Node node)
    {
        var box = Box.Of(node);
        // Takes the middle of the box in its own units and turns it into window coordinates, which
        // Click expects. An area from 10 with a width of 40 is hit at 30.
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        fight.Host.Click(place.X, place.Y);
        fight.Host.Step(4);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Reels_are_stopped_one_by_one_and_decide_what_is_done(bool isTouch)
    {
        fight = new(1, [1, 2], isTouch: isTouch);
        // Turns the ability behind this command into one of the Slot type, which is what brings up
        // the reels.
        Change(MasterManager.GetData<Ability>(Rows.Ability.hush)!, nameof(Ability.TypeId), (int)AbilityType.Slot);
        Begin(new Reels(), Rows.Command.hush);
        fight.Press(Key.Z);
        var reels = Scenes.Any<BattleSlotController>()!;
        Assert.True(reels.IsRunning);
        fight.Press(Key.X); // nobody has to gamble
        Assert.False(reels.IsRunning);
        fight.Host.Step(patience);
        fight.Press(Key.Z);
        // Each reel runs for a moment and is then stopped by its own tap or key press, so three
        // inputs are needed.
        foreach (var reel in reels.Node.Gather<BattleSlotReelController>().Living())
        {
            fight.Pass(.3f);
            if (isTouch)
                Tap(reel.Node);
            else
                fight.Press(Key.Z);
        }
        Assert.True(reels.IsDecided);
        fight.Press(Key.X); // too late
        // Once all reels are stopped, X no longer leaves them. With touch it opens the question
        // whether to quit, which has to be declined before going on.
        Assert.Equal(isTouch, QuitQuestion.Instance!.IsOpen);
        if (isTouch)
        {
            fight.Host.Step(patience);
            fight.Press(Key.Z); // no
        }
        Assert.False(QuitQuestion.Instance.IsOpen);
        Assert.True(reels.IsRunning);
        // Gives the reels time to roll to rest before their places are read.
        fight.Pass(1);
        // Exactly one design of each reel may lie within 1 of the stopping height, and it must be
        // Kelpar.
        Assert.All(reels.Node.Gather<BattleSlotReelController>().Living(), static r =>
            Assert.Equal(
                Kelpar,
                r.Node.Gather<BattleSlotReelContentController>()
                    .Living()
                    .Single(c => Math.Abs(c.Height - r.StopContentLocalPositionY) < 1)
                    .DesignPattern
            )
        );
        fight.Press(Key.Z);
        // The act holds the ability that the reels drew, not the one behind the command.
        Assert.Equal(Rows.Ability.brace, act?.Ability?.Id);
        Assert.False(reels.IsRunning);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Steps_have_to_be_entered_before_it_is_done(bool isTouch)
    {
        fight = new(
            1,
            [1, 2],
            party =>
            {
                // Knowing every ability and having 900 MP, the member cannot be kept from the
                // choice by lack of either.
                foreach (var ability in MasterManager.GetList<Ability>())
                    new OwnedCharacterClient().AddAbility(party[0].Id, ability.Id);
                (party[0].Parameter.AddtionalMaxMp, party[0].Parameter.CurrentMP) = (900, 900);
            },
            isTouch: isTouch
        );
        var craft = MasterManager.GetList<Chanting>().First(static c => c.AbilityTypeId == (int)AbilityType.White);
        // The abilities and their chanting row change type together, so that the two still match.
        foreach (var ability in MasterManager.GetList<Ability>().Where(static a => a.TypeId == (int)AbilityType.White))
            Change(ability, nameof(Ability.TypeId), (int)AbilityType.SpecialAbility);
        Change(craft, nameof(Chanting.AbilityTypeId), (int)AbilityType.SpecialAbility);
        Begin(new Steps(), Rows.Command.lamp_1);
        void Enter(params Key[] keys)
        {
            fight.Press(Key.Z);
            fight.Host.Step(patience);
            fight.Press(Key.Z);
            fight.Host.Step(patience);
            // Two choices lead to the input of steps, and the battle has to wait while it is open.
            Assert.True(BattleUIManager.IsForceWaiting());
            if (!isTouch)
                fight.Press(keys);
            else
                foreach (var key in keys)
                {
                    // The pad has no keys, so each key is translated to the arrow shown there. The
                    // last arm serves DownArrow, which stands for RightDownArrow.
                    var step = key switch
                    {
                        Key.LeftArrow => LeftArrow,
                        Key.UpArrow => UpArrow,
                        _ => RightDownArrow,
                    };
                    Tap(
                        Scenes
                            .Any<BattleCommandInputController>()!
                            .Node.Gather<CommandVirtualPadArrowContentController>()
                            .Living()
                            .First(a => a.InputCommandId == step)
                            .Node
                    );
                }
            if (isTouch)
                Tap(Scenes.Any<BattleCommandInputController>()!.Node.Find("sheet/attackButton")!);
            else
                fight.Press(Key.Z);
            Assert.NotNull(act);
        }

        Enter(Key.LeftArrow, Key.UpArrow); // a wrong one begins anew
        // Up is wrong as the second step. An act is still decided, but it is aimed at the member
        // himself.
        Assert.Equal([Actor], act!.TargetUnitDatas);
        Ask();
        Enter(Key.LeftArrow, Key.DownArrow);
        // Entered correctly, the sequence gives the ability itself, with no targets settled yet.
        Assert.Equal((int)AbilityType.SpecialAbility, act!.Ability?.TypeId);
        Assert.Empty(act.TargetUnitDatas);
    }
}
