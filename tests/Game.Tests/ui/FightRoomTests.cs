/*
 * Fills the labels of a running fight with the texts the game data can give them and gathers those
 * that do not fit. The test sets up one fight for a language and a way of control, measures the
 * command window first, then opens the list of things and measures that, and ends with the
 * warnings of monsters. Helpers turn message keys into shown texts and look up the live label a
 * text belongs to. All steps write into one sorted set, so a run reports its misfits together
 * instead of stopping at the first.
 */
using System.Text.RegularExpressions;
using Engine;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>Whatever a fight may have to show has room, in wide and in narrow windows and with both kinds of letters.</summary>
[Trait("Speed", "Slow")]
public sealed partial class FightRoomTests
{
    /// <summary>
    /// These are message keys, not texts; Say turns them into words of the language under test.
    /// </summary>
    static readonly string[] hints = ["MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_16", "MENU_BATTLE_AUTO_END"],
        obstacles =
        ["MENU_ABILITY_UNUSABLE", "BATTLE_OTHER_WEAPON", "BATTLE_GIL_THROW_DO_NOT_HAVE", "BATTLE_NOTHING_TO_USE", "BATTLE_NOTHING_LEARNT"];

    public static TheoryData<Language, bool> Screens
    {
        get
        {
            var all = new TheoryData<Language, bool>();
            foreach (var language in Enum.GetValues<Language>())
            {
                all.Add(language, false);
                all.Add(language, true);
            }
            return all;
        }
    }

    [Theory, MemberData(nameof(Screens))]
    public void A_fight_has_room_for_its_texts(Language language, bool isForFingers)
    {
        // A set, because the same misfit may be found twice and should be told once.
        var faults = new SortedSet<string>();
        using (var stage = new BattleMenuStage(new PlayedField(language, isForFingers), "TING"))
        {
            // The list of things needs an entry before Things looks for its labels, and the
            // fight's windows get the bag handed over here, after the cordial is in it.
            new OwnedItemClient().AddOwnedItem(Rows.Content.red_cordial, 1);
            BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
            // The first member needs something that helps him, so that there is a condition label
            // for Commands to find.
            stage
                .Party[0]
                .ownedCharacterData!.Parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.strong_arm)!);
            stage.Refresh();
            stage.Ask(0);
            stage.Step(12);
            Look(stage, Commands(), faults);
            if (isForFingers)
                LookAtMany(stage, faults);
            if (isForFingers) // with keys its frame grows with it
                Look(stage, [("hint", Find<BattleInfomationController>("messageText"), Say(hints))], faults);
            if (language is not (Language.Ja or Language.Zht or Language.Zhc)) // they may break anywhere
                LookBesideSign(stage, faults);
            // Both ways end in the list of things, but the cursor has to walk differently when the
            // fight is laid out for fingers.
            stage.Press(isForFingers ? [Key.DownArrow, Key.RightArrow, Key.Z] : [Key.UpArrow, Key.Z]);
            stage.Step(12);
            Look(stage, Things(), faults);
            Hear(stage, faults);
        }
        // The choice is static and outlives the stage, so it is set back before the assert: found
        // faults must not leave later tests on touch.
        PlayedField.Choose(isTouch: false);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Tries each text against its live label in a 16:9 and a 4:3 window, with each kind of
    /// letters. Nothing is put back afterwards: the window stays at 960 by 720 with the last
    /// letters, and that is what LookBesideSign and Hear measure in.
    /// </summary>
    static void Look(BattleMenuStage stage, List<(string Place, Label Label, string[] Texts)> places, SortedSet<string> faults)
    {
        foreach (var size in ((int, int)[])[(1280, 720), (960, 720)])
        {
            Window.Show(WindowMode.Window, size.Item1, size.Item2);
            // The labels need some steps to be laid out in the new size before their room is
            // measured.
            stage.Step(6);
            foreach (var letters in ScreenTour.Letters)
            {
                ScreenTour.Write(stage.Field.Host, letters);
                foreach (var (place, label, texts) in places)
                foreach (string text in texts)
                    if (!TextRoomTests.HasRoom(label, text))
                        faults.Add($"{size} {letters} {place}: '{text}'");
            }
        }
    }

    /// <summary>Whoever has more than four commands has lower tiles.</summary>
    static void LookAtMany(BattleMenuStage stage, SortedSet<string> faults)
    {
        // This is the member's own list, not a copy, so what is added here has to be taken out
        // again below.
        var known = stage.Party[0].ownedCharacterData!.CommandList;
        var more = ((int[])[Rows.Command.shove, Rows.Command.breathe]).Select(id => MasterManager.GetData<Command>(id)!).ToList();
        known.AddRange(more);
        Ask();
        // Find accepts only running labels, so one tile is given a reason before whyText is looked
        // up.
        Find<BattleCommandSelectContentController>("text").Node.Above<BattleCommandSelectContentController>()!.Explain(obstacles[0]);
        Look(
            stage,
            [
                (
                    "low command",
                    Find<BattleCommandSelectContentController>("text"),
                    Say(MasterManager.GetList<Command>().Select(static c => c.MesIdName))
                ),
                ("why not", Find<BattleCommandSelectContentController>("whyText"), Say(obstacles)),
            ],
            faults
        );
        // The added commands stand at the end: with four known and two more the count is 6, so two
        // are removed from index 4 on.
        known.RemoveRange(known.Count - more.Count, more.Count);
        // The window is built anew from the shorter list, because the key presses that follow in
        // the test count on the usual tiles.
        Ask();

        void Ask()
        {
            // The open window has to be left first, so that asking again builds its tiles from the
            // changed command list.
            BattleUIManager.ForceExit();
            stage.Ask(0);
            stage.Step(12);
        }
    }

    /// <summary>There is less room for what helps or harms a member beside the sign of a trouble, but no word is broken, and all can be read.</summary>
    static void LookBesideSign(BattleMenuStage stage, SortedSet<string> faults)
    {
        var troubles = stage.Party[0].ownedCharacterData!.Parameter.CurrentConditionList;
        troubles.Add(MasterManager.GetData<Condition>(Rows.Condition.fogged)!);
        stage.Refresh();
        stage.Step(2);
        // A text may shrink to fit beside the sign, but letters lower than this count as a fault
        // even when no word is broken.
        const int smallestRead = 17;
        var name = Find<BattleConditionController>("conditionText");
        foreach (var condition in MasterManager.GetList<Condition>().Where(IsTold))
        {
            // The text is set through the controller that owns the label, so what is measured is
            // what a fight would show.
            name.Node.Above<BattleConditionController>()!.SetConditionText(condition);
            stage.Step();
            var laid = name.Lay(name.Text);
            // A line may end only at a line feed or a zero-width space. A text with one such mark
            // may take two lines; a third means that a word was cut.
            bool isBroken = laid.Lines.Count > name.Text.Count(static c => c is '\n' or '\u200B') + 1;
            if (isBroken || laid.LetterHeight < smallestRead)
                faults.Add($"beside a sign: '{name.Text}' {laid.LetterHeight}");
        }
        // The sign's condition was added last, so removing the last entry leaves the member with
        // what he had before.
        troubles.RemoveAt(troubles.Count - 1);
        stage.Refresh();
    }

    /// <summary>What monsters announce takes three lines at most: a longer warning hides who stands below it.</summary>
    static void Hear(BattleMenuStage stage, SortedSet<string> faults)
    {
        const int most = 3;
        // The message has to be switched on first, because Find passes over labels that are not
        // running.
        BattleUIManager.SetActiveCommadnMessage(true);
        var told = Find<BattleCommandMessageController>("text");
        // The keys come straight from the monsters' files, so a new warning is measured without
        // being listed here. Repeated keys are dropped later by Say.
        string[] keys =
        [
            .. Directory
                .EnumerateFiles(Path.Combine(Assets.Folder, "battle/monster_ai"))
                .SelectMany(static f => Words().Matches(File.ReadAllText(f)))
                .Select(static m => m.Groups[1].Value),
        ];
        // Without this, a moved folder or a changed file format would give no keys, and the loop
        // below would pass without measuring anything.
        Assert.NotEmpty(keys);
        foreach (string text in Say(keys))
        {
            BattleUIManager.SetCommandMessage(text);
            if (told.Lay(told.Text).Lines.Count > most)
                faults.Add($"warning: '{text}'");
        }
    }

    /// <summary>
    /// The option makes the blanks at both ends of the literal count for nothing; they only keep
    /// its quotes apart. In "sValues":["ABC_1" the group catches ABC_1, the first value of the
    /// list.
    /// </summary>
    [GeneratedRegex(""" "sValues":\["(\w+)" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Words();

    static List<(string, Label, string[])> Commands()
    {
        // Taken from all the game data, not only from the monsters and conditions in this fight.
        string[] monsters = Say(MasterManager.GetList<Monster>().Select(static m => m.MesIdName)),
            told = Say(MasterManager.GetList<Condition>().Where(IsTold).Select(static c => c.MesIdName));
        return
        [
            ("foe", Find<BattleEnemyInfomationContentController>("nameText"), monsters),
            (
                "command",
                Find<BattleCommandSelectContentController>("text"),
                Say(MasterManager.GetList<Command>().Select(static c => c.MesIdName))
            ),
            ("condition", Find<BattleConditionController>("conditionText"), told),
            ("member", Find<BattlePlayerInfomationContentController>("nameText"), ["Maximilianus"]),
        ];
    }

    static List<(string, Label, string[])> Things()
    {
        var contents = MasterManager.GetList<Content>();
        return
        [
            ("thing", Find<BattleItemInfomationContentController>("text"), Say(contents.Where(IsThing).Select(static c => c.MesIdName))),
            (
                "tale",
                Find<BattleItemInfomationController>("descriptionText"),
                Say(contents.Where(IsThing).Select(static c => c.MesIdDescription))
            ),
        ];
    }

    static bool IsThing(Content content) => (ContentType)content.TypeId is ContentType.Item or ContentType.Weapon;

    /// <summary>In words, not by a picture.</summary>
    static bool IsTold(Condition condition) =>
        (ConditionSystemType)condition.SystemType is ConditionSystemType.Buff or ConditionSystemType.Debuff
        || condition.SystemType == (int)ConditionSystemType.Default && condition.IconId == 0;

    /// <summary>
    /// Keys that share a name are looked up once, icon marks are replaced as on the screen, and
    /// keys without words are left out because they need no room.
    /// </summary>
    static string[] Say(IEnumerable<string> keys) =>
        [.. keys.Distinct().Select(static k => IconTextUtility.GetRepraceIconText(MenuText.Named(k))).Where(static t => t != "")];

    static Label Find<T>(string name)
        where T : Component
    {
        // Searches the labels below each living T and takes the first that runs and whose node has
        // the name. It throws when there is none, so the window in question must be open before
        // the call.
        var all = new LiveList<T>();
        Scenes.Gather(all);
        return all.Living().SelectMany(r => r.Node.Gather<Label>().Living()).First(l => l.IsRunning && l.Node.Name == name);
    }
}
