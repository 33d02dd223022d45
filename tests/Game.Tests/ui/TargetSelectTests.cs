/*
 * Drives the battle's target window with key events and checks which units it marks or reports.
 * Choice owns the running host, the fight and the window; its Ask gives the window an ability and
 * targets, presses keys, returns the outcome as a short string and resets the window. Most tests
 * compare such strings. The roulette and the falling enemies need the window between frames, so
 * those tests call SetCommandData, SetTargetData and Frame themselves. The window moves only when
 * Frame runs, since Frame steps the host and then updates the controller.
 */
using System.Fade;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using TargetType = Vorn.Battle.BattleActData.TargetType;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed partial class TargetSelectTests
{
    sealed partial class Choice : IDisposable
    {
        /// <summary>
        /// Field initializers run before the constructor's body, so the host is already there when
        /// the constructor asks for scenes and assets.
        /// </summary>
        public readonly Host Host = new(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        public readonly Skirmish Fight;
        public partial BattleTargetSelectController Window { get; private set; }
        /// <summary>
        /// Null until the window reports a choice. Ask clears it at its start and not at its end,
        /// so a test can still read the last outcome afterwards.
        /// </summary>
        public (BattleUnitData[] Units, TargetType Type)? Result;
        /// <summary>
        /// Counts over the whole life of the Choice; Ask does not set it back.
        /// </summary>
        public int Cancelled;

        public Choice()
        {
            // The fade manager is only asked once the title is the active scene, and the fight is
            // made only after the fade has ended.
            Host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
            Scenes.Any<TitleWindowController>()!.Node.Active = false;
            Fight = new();
            var canvas = new Node("battle");
            canvas.Add<Canvas>();
            // The window is a copy of the game's own template, hung under a canvas made here. It
            // is initialised before the callbacks are set and before any ability is given.
            Window = Assets
                .Get<Template>(Assets.Table.Find("key_battle", "target_select")!)!
                .Copy(canvas)
                .Get<BattleTargetSelectController>()!;
            Window.Initalize(isForFingers: false);
            Window.OnTargetSelect = (units, type) => Result = (units, type);
            Window.OnCancel = () => Cancelled++;
        }

        /// <summary>Asks for the targets of an ability and presses keys.</summary>
        public string Ask(AbilityRangeType range, AbilitySystemType system, string keys, int id = 1, bool isBackAttack = false)
        {
            // Without this, keys that choose nothing would be answered with the choice of the call
            // before.
            Result = null;
            Window.SetCommandData(
                new Command { Id = 1 },
                new Ability
                {
                    Id = id,
                    RengeId = (int)range,
                    SystemId = (int)system,
                }
            );
            Window.SetTargetData(Fight.Hero, [Fight.Hero, Fight.Friend], Fight.Enemies, isBackAttack);
            // One frame with the new data before the first key, so that even an empty key string
            // shows where the cursor begins.
            Frame();
            foreach (char key in keys)
            {
                // Any letter not listed counts as Z, so a mistyped key acts as a decision instead
                // of failing.
                var pressed = key switch
                {
                    'l' => Key.LeftArrow,
                    'r' => Key.RightArrow,
                    'u' => Key.UpArrow,
                    'd' => Key.DownArrow,
                    'q' => Key.Q,
                    'w' => Key.W,
                    'x' => Key.X,
                    _ => Key.Z,
                };
                // Press and release get a frame each, so the same letter twice is two presses and
                // not one long one.
                Input.Put(InputEvent.Press(pressed));
                Frame();
                Input.Put(InputEvent.Release(pressed));
                Frame();
            }
            // A choice is told with its type, as in "SingleEnemy 2". With no choice the units
            // marked now are told without a type, party first, as in "hero friend 1 2 3"; nobody
            // marked gives an empty string.
            string told = Result is { } result
                ? $"{result.Type} {string.Join(' ', result.Units.Select(Name))}"
                : string.Join(' ', [.. Window.GetPlayerTarget().Select(Name), .. Window.GetEnemyTarget().Select(Name)]);
            // Comes after the string is built, because the marked units are read from the window
            // itself.
            Window.Reset();
            return told;
        }

        public void Frame()
        {
            Host.Step();
            Window.UpdateController();
        }

        /// <summary>
        /// Whoever is neither hero nor friend must be an enemy, or the cast throws. Enemies are
        /// told by their UniqueId.
        /// </summary>
        string Name(BattleUnitData unit) =>
            unit == Fight.Hero ? "hero"
            : unit == Fight.Friend ? "friend"
            : $"{((BattleEnemyData)unit).UniqueId}";

        public void Dispose()
        {
            // The reverse of the order in which they were made: the fight ends while its host
            // still runs.
            Fight.Dispose();
            Host.Dispose();
        }
    }

    /// <summary>Keys: arrows l r u d, page keys q w, z for action, x to go back.</summary>
    [Fact]
    public void Keys_lead_from_one_to_whole_sides_and_across()
    {
        // One Choice serves the whole table, so each row relies on the reset at the end of Ask.
        // With EnemySide the cursor begins at enemy 1: "d" goes to 2, "u" goes around to 3, "l"
        // widens to the whole side, and "qr" takes the whole side and comes back to 1. The
        // expected text carries range and keys, so a failure names its row.
        using var choice = new Choice();
        foreach (
            var (range, system, keys, expected) in new (AbilityRangeType, AbilitySystemType, string, string)[]
            {
                (AbilityRangeType.EnemySide, AbilitySystemType.Attack, "", "1"),
                (AbilityRangeType.EnemySide, AbilitySystemType.Attack, "dz", "SingleEnemy 2"),
                (AbilityRangeType.EnemySide, AbilitySystemType.Attack, "uz", "SingleEnemy 3"),
                (AbilityRangeType.EnemySide, AbilitySystemType.Attack, "lz", "AllEnemy 1 2 3"),
                (AbilityRangeType.EnemySide, AbilitySystemType.Attack, "qrz", "SingleEnemy 1"),
                (AbilityRangeType.SingleEnemy, AbilitySystemType.Attack, "drz", "SingleEnemy 1"),
                (AbilityRangeType.SingleEnemy, AbilitySystemType.Attack, "qz", "SingleEnemy 1"),
                (AbilityRangeType.OneSide, AbilitySystemType.Attack, "rdz", "SingleMember friend"),
                (AbilityRangeType.OneSide, AbilitySystemType.Recovery, "dwz", "AllMember hero friend"),
                (AbilityRangeType.OneSide, AbilitySystemType.Recovery, "lz", "SingleEnemy 1"),
                (AbilityRangeType.OneSideAll, AbilitySystemType.Attack, "wz", "AllMember hero friend"),
                (AbilityRangeType.SingleMember, AbilitySystemType.Recovery, "lrz", "SingleMember friend"),
                (AbilityRangeType.AllOtherSelf, AbilitySystemType.Support, "z", "SingleMember friend"),
                (AbilityRangeType.Self, AbilitySystemType.Support, "dz", "SingleMember hero"),
                (AbilityRangeType.All, AbilitySystemType.Attack, "z", "hero friend 1 2 3"), // too early
            }
        )
            Assert.Equal($"{range} {keys}: {expected}", $"{range} {keys}: {choice.Ask(range, system, keys)}");
        // In a back attack the left key leads to the party, while the table needs the right key
        // for the same range.
        Assert.Equal("SingleMember hero", choice.Ask(AbilityRangeType.OneSide, AbilitySystemType.Attack, "lz", isBackAttack: true));
        // A tuple is evaluated from left to right, so the count is read before Ask presses X. It
        // must be 0 here and 1 on the next line.
        Assert.Equal((0, ""), (choice.Cancelled, choice.Ask(AbilityRangeType.OneSide, AbilitySystemType.Attack, "x")));
        Assert.Equal(1, choice.Cancelled);
    }

    [Fact]
    public void The_roulette_stops_at_somebody()
    {
        using var choice = new Choice();
        HashSet<BattleUnitData> hit = [];
        for (int i = 0; i < 8; i++)
        {
            choice.Ask(AbilityRangeType.RouletteOfDeath, AbilitySystemType.Attack, ""); // begins, and is left
            // Ask has shown one frame and reset the window; neither may have chosen anybody.
            Assert.Null(choice.Result);
            // Only the command is given again, without new targets and without Ask, since the
            // wheel needs many frames and the key must fall in the middle of them.
            choice.Window.SetCommandData(new Command { Id = 1 }, new Ability { Id = 1, RengeId = (int)AbilityRangeType.RouletteOfDeath });
            // Ends at the first result. If 400 frames bring none, reading Value below throws and
            // the test fails.
            for (int frame = 0; frame < 400 && choice.Result is null; frame++)
            {
                if (frame == 20)
                    Input.Put(InputEvent.Press(Key.Z));
                if (frame == 21)
                    Input.Put(InputEvent.Release(Key.Z));
                choice.Frame();
            }
            Assert.Equal(TargetType.Non, choice.Result!.Value.Type);
            // Assert.Single hands back the only unit, so this also checks that just one was hit.
            hit.Add(Assert.Single(choice.Result.Value.Units));
        }
        // Eight stops on one and the same unit would fail here.
        Assert.True(hit.Count > 1);
    }

    [Fact]
    public void The_same_ability_begins_with_its_last_target()
    {
        using var choice = new Choice();
        UserDataManager.Instance.Config.IsCursorMemory = true;
        // Range and system stay the same and only the id changes, so what is remembered must hang
        // on the ability's id.
        string Again(int id, string keys = "") => choice.Ask(AbilityRangeType.OneSide, AbilitySystemType.Attack, keys, id);
        Assert.Equal("SingleEnemy 2", Again(1, "dz"));
        // No key is pressed, so this is where the cursor begins: on the 2 chosen before, told
        // without a type.
        Assert.Equal("2", Again(1));
        Assert.Equal("1", Again(2));
        // A whole side is remembered as well as a single unit.
        Assert.Equal("AllEnemy 1 2 3", Again(2, "qz"));
        Assert.Equal("1 2 3", Again(2));
        Assert.Equal("SingleMember friend", Again(3, "rdz"));
        Assert.Equal("friend", Again(3));

        Assert.Equal("SingleEnemy 2", Again(4, "dz"));
        Hide(choice.Fight.Enemies[1]);
        Assert.Equal("1", Again(4)); // he has gone
    }

    /// <summary>
    /// Adds a condition that forbids targeting straight to the unit's list. Nothing here takes it
    /// off, so it lasts for the rest of the test.
    /// </summary>
    static void Hide(BattleUnitData unit) =>
        Skirmish.Of(unit).CurrentConditionList.Add(new() { TargetType = (int)AttackTargetType.NotTarget });

    [Fact]
    public void Keys_do_nothing_while_nobody_can_be_meant()
    {
        using var choice = new Choice();
        foreach (var enemy in choice.Fight.Enemies)
            Hide(enemy);
        // An empty answer means two things at once: nobody is marked, and not even "z" brought a
        // result.
        foreach (string keys in (string[])["l", "r", "u", "d", "z"])
            Assert.Equal("", choice.Ask(AbilityRangeType.SingleEnemy, AbilitySystemType.Attack, keys));
    }

    [Fact]
    public void A_thrown_weapon_meets_one_whatever_it_does_in_the_hand()
    {
        using var choice = new Choice();
        var toss = MasterManager.GetData<Command>(Rows.Command.toss);
        foreach (int thing in (int[])[Rows.Content.ferry_sabre, Rows.Content.weathercock])
        {
            // The reach is worked out from the command together with the thing thrown, and the
            // state in which the window would begin follows from it. No window is asked.
            var (range, system) = BattleTargetSelectController.ReachOf(toss, Owned(thing));
            Assert.Equal(BattleTargetSelectController.State.Enemys, BattleTargetSelectController.DefaultState(range, system));
        }
    }

    /// <summary>
    /// Gives the player one of the content and returns the first owned entry with that id. It needs
    /// the running game's data, so a Choice must be alive.
    /// </summary>
    static Vorn.Data.User.OwnedItemData Owned(int content)
    {
        new OwnedItemClient().AddOwnedItem(content, 1);
        return UserDataManager.Instance.NormalOwnedItems.Values.First(i => i.ContentId == content);
    }

    [Fact]
    public void The_cursor_stays_with_its_enemy_while_others_fall()
    {
        using var choice = new Choice();
        var (window, fight) = (choice.Window, choice.Fight);
        window.SetCommandData(
            new Command { Id = 1 },
            new Ability
            {
                Id = 1,
                RengeId = (int)AbilityRangeType.SingleEnemy,
                SystemId = (int)AbilitySystemType.Attack,
            }
        );
        // Changes only the targets. The command is not given again and the window is not reset, so
        // the cursor has to carry over from one list to the next.
        void Show(params BattleEnemyData[] enemies)
        {
            window.SetTargetData(fight.Hero, [fight.Hero, fight.Friend], enemies, false);
            choice.Frame();
        }
        Show(fight.Enemies);
        Input.Put(InputEvent.Press(Key.DownArrow));
        choice.Frame();
        Input.Put(InputEvent.Release(Key.DownArrow));
        // Enemy 2 was marked with the down key and now stands first in a shorter list; the cursor
        // must follow the enemy and not the place.
        Show(fight.Enemies[1], fight.Enemies[2]);
        Assert.Equal([fight.Enemies[1]], window.GetEnemyTarget());
        // Now the marked enemy is missing. The cursor goes on to enemy 3, although enemy 1 stands
        // where the marked one stood.
        Show(fight.Enemies[0], fight.Enemies[2]);
        Assert.Equal([fight.Enemies[2]], window.GetEnemyTarget());
        // No enemies at all: nothing is marked, and the frame must run without an exception.
        Show();
        Assert.Empty(window.GetEnemyTarget());
    }

    [Fact]
    public void Who_has_fallen_can_be_called_back()
    {
        using var choice = new Choice();
        // The friend cannot fight any more, yet a recovery for a single member must still reach
        // him.
        BattleUtility.AddCondition(choice.Fight.Friend, ConditionType.UnableFight);
        Assert.Equal("SingleMember friend", choice.Ask(AbilityRangeType.SingleMember, AbilitySystemType.Recovery, "dz"));
    }
}
