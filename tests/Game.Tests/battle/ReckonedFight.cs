/*
 * Plays a whole battle in numbers, calling Duel.Do for each act and writing the results into HP.
 * Fight builds one instance per battle and Run drives it frame by frame: gauges fill, and whoever
 * reaches 100 goes through Act, where monsters ask their Mind and members go on to MemberActs.
 * Acts that harm or heal end in Apply, which changes the HP that the loop tests for its end.
 * Fighters wrap the party's own parameters, so the characters handed in are restored at the start
 * and keep what the battle did to them.
 */
using System.Runtime.CompilerServices;
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>
/// A fight without pictures: everybody's gauge fills by his agility, monsters do what their minds know, members what the player's way of fighting tells them.
/// Only harm, healing and bracing count.
/// </summary>
sealed class ReckonedFight
{
    /// <summary>
    /// Only Plan braces, heals and spends cordials; Fight does nothing but strike.
    /// </summary>
    public enum Way
    {
        Fight,
        Plan,
    }

    /// <summary>
    /// IsWon tells that a member still stands when the loop ends. Lost is the mean share of HP
    /// missing: members at 50% and 100% give 1 - 0.75 = 0.25.
    /// </summary>
    public readonly record struct Result(bool IsWon, int Acts, double Lost);

    static readonly Ability fight = MasterManager.GetData<Ability>(1)!;
    /// <summary>
    /// Compared with the frame counter in Run, so the loop ends after 1800 frames at the latest.
    /// </summary>
    const int enoughSeconds = 60 * 30;

    readonly List<Fighter> members,
        monsters;
    readonly Way way;
    readonly OwnedItemData cordial;
    int cordials;

    sealed class Fighter(CharacterParameterBase parameter, Monster? monster)
    {
        public readonly CharacterParameterBase Parameter = parameter;
        public readonly Monster? Monster = monster;
        public readonly Mind? Mind = monster is null ? null : Mind.Of(monster);
        /// <summary>
        /// Equally fast fighters seldom act in step: at 2 a frame, one who starts from 60 waits 20
        /// frames, one from 0 waits 50.
        /// </summary>
        public float Gauge = Chance.Play.Float(0, 60);
        /// <summary>
        /// The script line where the current list starts, and how many acts were taken from it.
        /// They are kept here because monsters of the same id share one Mind.
        /// </summary>
        public int Table,
            Turn;

        /// <summary>It has told that something is coming.</summary>
        public bool Announces;

        /// <summary>He has had a turn since then.</summary>
        public bool HasAnswered = true;
        public bool IsUp => Parameter.CurrentHP > 0;
    }

    /// <summary>What a monster does, by its script: lists of acts, and which of them below how many HP.</summary>
    sealed record Mind(string[][] Lines)
    {
        static readonly Dictionary<int, Mind> known = [];

        public static Mind Of(Monster monster) => known.TryGetValue(monster.Id, out var mind) ? mind : known[monster.Id] = Read(monster);

        static Mind Read(Monster monster)
        {
            string name = monster.MesIdName.Replace("MONSTER_", "").ToLowerInvariant();
            string path = Path.Combine(Content(), "battle", "monster_ai", name + ".script");
            // A monster without a script gets a single list that holds nothing but blow.
            string[] lines = File.Exists(path) ? File.ReadAllLines(path) : ["StartTable 1", "Act blow", "EndTable"];
            // Blank lines are dropped, so the other methods may read l[0] without a check.
            return new([.. lines.Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(l => l.Length > 0)]);
        }

        /// <summary>
        /// The compiler fills in the path of this source, and three steps up from its folder lies
        /// the root with the content. The source tree must therefore exist at run time.
        /// </summary>
        static string Content([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../content");

        /// <summary>
        /// Maps the name in the first column to the id in the second. Rows whose second column is
        /// no number fall out; a name that occurs twice makes ToDictionary throw.
        /// </summary>
        static readonly Dictionary<string, int> Ids = Directory
            .GetFiles(Path.Combine(Content(), "master"), "ability.*.csv")
            .SelectMany(File.ReadAllLines)
            .Select(l => l.Split(',', StringSplitOptions.TrimEntries))
            .Where(w => w.Length > 2 && int.TryParse(w[1], out _))
            .ToDictionary(w => w[0], w => int.Parse(w[1]));

        /// <summary>One act after the other; another list begins with its first. Of several in one turn only the first of those that end in an announcement counts: its answer is known.</summary>
        public Ability Choose(Fighter self)
        {
            int table = TableAt(self.Parameter.CurrentHP);
            if (table != self.Table)
                (self.Table, self.Turn) = (table, 0);
            // A LoopAct counts only if it ends in ",draw_breath". Of "a,b" the first name, a, is
            // taken.
            string[] acts =
            [
                .. Lines
                    .Skip(table)
                    .TakeWhile(l => l[0] != "EndTable")
                    .Where(l => l[0] == "Act" || l[0] == "LoopAct" && l[1].EndsWith(",draw_breath"))
                    .Select(l => l[1].Split(',')[0]),
            ];
            // The remainder wraps the list: three acts give 0, 1, 2, 0. A list needs at least one
            // act, or the division by zero throws.
            return MasterManager.GetData<Ability>(Ids[acts[self.Turn++ % acts.Length]])!;
        }

        /// <summary>
        /// Walks from the top to the StartTable that holds now, following jumps. With "IsCheckHp
        /// 500 low", 499 HP lead to the line "low:", 500 HP to the next line. Lines of other kinds
        /// are stepped over; a label that doesn't exist gives -1, and the next look-up throws.
        /// </summary>
        int TableAt(int hp)
        {
            int line = 0;
            while (Lines[line][0] != "StartTable")
                line = Lines[line] switch
                {
                    ["goto", var label] => LineOf(label),
                    ["IsPlayerUnitCount" or "IsModeSelecting", "1", var label, ..] => LineOf(label), // it is its turn, and it has begun
                    ["IsCheckHp", var mark, var label, ..] when hp < int.Parse(mark) => LineOf(label),
                    _ => line + 1,
                };
            return line;
        }

        int LineOf(string label) => Array.FindIndex(Lines, l => l[0] == label + ":");
    }

    ReckonedFight(IEnumerable<OwnedCharacterData> party, MonsterParty monsterParty, Way way, int cordials)
    {
        foreach (var member in party)
        {
            member.Parameter.CurrentConditionList.Clear();
            (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (
                member.Parameter.ConfirmedMaxHp(),
                member.Parameter.ConfirmedMaxMp()
            );
        }
        members = [.. party.Select(m => new Fighter(m.Parameter, null))];
        // Places that yield no monster are dropped by OfType. A monster that occurs twice gets two
        // parameters, hence HP of its own each time.
        monsters =
        [
            .. Places(monsterParty)
                .Select(MasterManager.GetData<Monster>)
                .OfType<Monster>()
                .Select(m => new Fighter(new EnemyCharacterParameter(m), m)),
        ];
        (this.way, this.cordials) = (way, cordials);
        const int red = 3,
            plum = 4,
            plumLevel = 8;
        // Level 7 gets content 3, level 8 content 4. The first member decides, so the party must
        // not be empty. This one item serves every healing; cordials counts the uses left.
        cordial = new OwnedItemClient().CreateOwnedItem(
            MasterManager.GetData<Content>(members[0].Parameter.ConfirmedLevel() < plumLevel ? red : plum)!,
            1
        )!;
    }

    static int[] Places(MonsterParty p) =>
        [p.Monster1, p.Monster2, p.Monster3, p.Monster4, p.Monster5, p.Monster6, p.Monster7, p.Monster8, p.Monster9];

    public static Result Fight(IEnumerable<OwnedCharacterData> party, MonsterParty monsters, Way way, int cordials = 0) =>
        new ReckonedFight(party, monsters, way, cordials).Run();

    Result Run()
    {
        int acts = 0;
        for (int frame = 0; frame < enoughSeconds && members.Exists(m => m.IsUp) && monsters.Exists(m => m.IsUp); frame++)
            foreach (var fighter in members.Concat(monsters).Where(f => f.IsUp).ToArray())
            {
                // The array holds who stood when the frame began, and a fighter may have fallen
                // since. What exceeds 100 is lost at the reset: 98 + 5 goes back to 0, not 3.
                if (!fighter.IsUp || (fighter.Gauge += Speed(fighter)) < 100)
                    continue;
                // After an announcement the monster holds back until each living member has had a
                // turn; its gauge keeps growing, so it needn't fill again.
                if (fighter.Announces && members.Exists(m => m.IsUp && !m.HasAnswered))
                    continue;
                fighter.Gauge = 0;
                // Bracing lasts until the fighter's own next turn.
                fighter.Parameter.CurrentConditionList.RemoveAll(c => c.ConditionType == (int)ConditionType.Defend);
                if (fighter.Monster is null)
                    acts++;
                // An earlier act in this frame may have ended the battle, and choosing a target
                // needs somebody who stands.
                if (members.Exists(m => m.IsUp) && monsters.Exists(m => m.IsUp))
                    Act(fighter);
            }
        return new(
            members.Exists(m => m.IsUp),
            acts,
            1 - members.Average(m => (double)m.Parameter.CurrentHP / m.Parameter.ConfirmedMaxHp())
        );
    }

    /// <summary>
    /// Agility 30, weight 10 and a coefficient of 20 give 20 / 20 + 1 = 2 a frame. A monster's
    /// constant is a percentage: 50 would halve that to 1.
    /// </summary>
    static float Speed(Fighter f) =>
        ((f.Parameter.ConfirmedAgility() - f.Parameter.ConfirmedWeight()) / (float)Constant("ATP_COEFFICIENT") + 1)
        * (f.Monster is null ? 1 : 0.01f * Constant(f.Monster.IsBoss() ? "ENEMY_ATP_COEFFICIENT_BOSS" : "ENEMY_ATP_COEFFICIENT"));

    static int Constant(string key) => GameConstantIntUtility.GetValue1ByKey(key);

    /// <summary>
    /// The pattern always matches and merely names the array. Somebody on the side must stand, for
    /// an empty array has no element to pick.
    /// </summary>
    static Fighter Any(List<Fighter> side) => side.Where(f => f.IsUp).ToArray() is var up ? up[Chance.Play.Int(0, up.Length)] : null!;

    void Act(Fighter user)
    {
        if (user.Monster is null)
        {
            MemberActs(user);
            return;
        }
        var ability = user.Mind!.Choose(user);
        // Set anew on each turn, so the act after the announcement clears it unless that one
        // announces too.
        user.Announces = Vorn.Battle.Warning.IsAnnouncement(ability);
        if (user.Announces)
            members.ForEach(m => m.HasAnswered = false);
        // Both tests must hold: an ability of another system goes against the members even if its
        // range speaks of members.
        bool helps =
            ability.SystemId is 1 or 2
            && (AbilityRangeType)ability.RengeId is AbilityRangeType.Self or AbilityRangeType.SingleMember or AbilityRangeType.AllMember;
        var side = helps ? monsters : members;
        Fighter[] targets = (AbilityRangeType)ability.RengeId switch
        {
            AbilityRangeType.Self => [user],
            AbilityRangeType.AllEnemy or AbilityRangeType.AllMember => [.. side.Where(f => f.IsUp)],
            _ => [Any(side)],
        };
        foreach (var target in targets)
            Apply(Duel.Do(user.Parameter, target.Parameter, ability, null, targets.Length), user, target);
    }

    /// <summary>Whoever has a plan strikes the weakest first, braces when something is announced, and heals who is low.</summary>
    void MemberActs(Fighter user)
    {
        user.HasAnswered = true;
        var weakest = monsters.Where(m => m.IsUp).MinBy(m => m.Parameter.CurrentHP)!;
        if (way == Way.Plan && monsters.Exists(m => m.Announces))
        {
            user.Parameter.CurrentConditionList.Add(ConditionUtility.First(ConditionType.Defend)!);
            return;
        }
        // The lowest share of HP counts, not the lowest HP: 59 of 100 is healed, 60 of 100 is not.
        if (way == Way.Plan && cordials > 0 && members.Where(m => m.IsUp).MinBy(Health) is { } hurt && Health(hurt) < 0.6)
        {
            cordials--;
            Apply(Duel.Do(user.Parameter, hurt.Parameter, null, cordial), user, hurt);
            return;
        }
        Apply(
            Duel.Do(user.Parameter, (way == Way.Plan ? weakest : Any(monsters)).Parameter, fight),
            user,
            way == Way.Plan ? weakest : Any(monsters)
        );
    }

    static double Health(Fighter f) => (double)f.Parameter.CurrentHP / f.Parameter.ConfirmedMaxHp();

    /// <summary>
    /// Hit types not listed leave the target's HP alone. HpAbs comes on top of the main result and
    /// gives the sub value to the user.
    /// </summary>
    static void Apply(ICalcResult result, Fighter user, Fighter target)
    {
        int value = result.GetValue(true);
        switch (result.GetHitType())
        {
            case HitType.Hit or HitType.Critical:
                target.Parameter.CurrentHP -= value;
                break;
            case HitType.Recovery:
                target.Parameter.CurrentHP += value;
                break;
        }
        if (result.GetSubHitType() == HitType.HpAbs)
            user.Parameter.CurrentHP += result.GetSubValue(true);
    }
}
