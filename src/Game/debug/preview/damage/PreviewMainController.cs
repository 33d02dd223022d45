/*
 * Builds the page on which a blow is set up, and shows how its results spread over many trials.
 * Parts lists the settings, and their setters go through Change, which drops the results. Beside
 * then calls Strike when it is next read, which copies the member with his level and equipment,
 * runs a DamageTrial and keeps the text. The list of acts depends on who strikes and on the chosen
 * monster, so Offer rebuilds it whenever one of these changes.
 */
using Engine;
using Vorn.Battle.AI;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Debugs;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Damage;

/// <summary>What would this blow do? Somebody strikes a monster, or it strikes him, a thousand times.</summary>
public sealed class PreviewMainController : BaseDebugController
{
    /// <summary>Whatever does something; the rest is only known.</summary>
    static readonly Func<Ability, bool> acts = static a => MasterManager.GetData<FunctionGroup>(a.BattleFunctionGroupId) is not null;

    /// <summary>
    /// Fields hold the settings between two calls of Parts; results being null is the one sign that
    /// text is out of date.
    /// </summary>
    readonly MonsterChoice monsters = new();
    readonly PlayerDataController player = new();
    Ability[] abilities = [];
    string[] abilityNames = [];
    int member,
        ability,
        health = 100,
        countTrials = 1000;
    bool isMonsterActing,
        tellsRules;
    ResultController? results;
    string text = "";

    public PreviewMainController() => ReadTables();

    void ReadTables()
    {
        monsters.Read();
        player.ClearEquip(); // of the old rows
        // Offer sets ability back to 0, so the place is noted before. It is a place in the list
        // and not an id: with 40 chosen and 30 acts left, the last one, 29, is taken.
        int before = ability;
        Offer();
        (ability, results) = (Math.Min(before, abilities.Length - 1), null);
    }

    public override string GetViewName() => "ダメージ計算";

    public override string? Missing => Party.Count == 0 ? "Nobody is there who could strike." : null;

    public override string Word => "damage";

    static List<OwnedCharacterData> Party => Encounter.Party;

    /// <summary>
    /// The party may have shrunk since the choice: with 3 as the choice and three members left, the
    /// last one, 2, is used. It needs at least one member, which Missing reports on.
    /// </summary>
    OwnedCharacterData Member => Party[Math.Min(member, Party.Count - 1)];

    /// <summary>Reckoned when it is asked for after a change.</summary>
    public override string Beside => results is null ? Strike() : text;

    public override IEnumerable<DebugPartsBase> Parts()
    {
        results = null; // the party may have changed meanwhile
        yield return new CommonDropdown(
            "Member",
            [.. Party.Select(c => c.Name)],
            () => Party.IndexOf(Member),
            v => Change(() => member = v)
        );
        yield return new CommonNumber("Level (0: as he is)", () => player.Level, v => Change(() => player.Level = v)) { Most = 99 };
        yield return new CommonNumber("Luck while he grows", () => player.Seed, v => Change(() => player.Seed = v));
        // Slots for which nothing fits get no line. Entry 0 is "as it is", so the things are
        // shifted by one: the thing at place 2 is entry 3, and a slot without a choice gives -1 +
        // 1 = 0.
        foreach (var slot in Enum.GetValues<EquipSlotType>())
            if (PlayerDataController.GetContent(Member, slot) is { Length: > 0 } things)
                yield return new CommonDropdown(
                    $"{slot}",
                    ["as it is", .. things.Select(t => RowNames.Of<Content>(t.Id))],
                    () => Array.IndexOf(things, player.GetEquipData(slot)) + 1,
                    v => Change(() => player.SetEquip(slot, v == 0 ? null : things[v - 1]))
                );
        // The monster choice has already changed by itself, so the action is empty; isOther is
        // needed because the acts of its script head the list.
        yield return monsters.Line(() => Change(static () => { }, isOther: true));
        yield return new CommonDropdown(
            "Who strikes",
            ["the member", "the monster"],
            () => isMonsterActing ? 1 : 0,
            v => Change(() => isMonsterActing = v == 1, isOther: true)
        );
        // Names are fetched by a function, since Offer puts a new array in place of the old one.
        yield return new CommonDropdown("With", () => abilityNames, () => ability, v => Change(() => ability = v));
        yield return new CommonNumber("His HP in per cent", () => health, v => Change(() => health = v)) { Least = 1, Most = 100 };
        yield return new CommonNumber("Times", () => countTrials, v => Change(() => countTrials = v)) { Least = 1, Most = 20_000 };
        // Needs a new reckoning as well, because Strike decides which text is kept.
        yield return new CommonToggle("Tell which rules changed it", () => tellsRules, on => Change(() => tellsRules = on));
        // Dropping the results is enough: the next reading of Beside strikes anew.
        yield return new CommonButton("Once more", () => results = null);
        yield return Workshop.TableLine(ReadTables);
        yield return new CommonButton("Copy for a spreadsheet", () => Device.Clipboard = results?.GetTable() ?? "");
    }

    /// <param name="isOther">Somebody else strikes.</param>
    void Change(Action what, bool isOther = false)
    {
        // Comes before Offer, which reads the isMonsterActing that this may just have set.
        what();
        results = null;
        if (isOther)
            Offer();
    }

    /// <summary>What a monster does by its script comes first.</summary>
    void Offer()
    {
        IEnumerable<Ability> all = MasterManager.GetList<Ability>();
        // Union keeps the order and drops doubles, so an act of the script stands at the top and
        // not a second time below.
        if (isMonsterActing)
            all = new ScriptSource(monsters.Monster).Acts.Union(all);
        abilities = [.. all.Where(acts)];
        abilityNames = [.. abilities.Select(a => RowNames.Ability(a.Id))];
        // The old place would point at some other act in the new list.
        ability = 0;
    }

    string Strike()
    {
        // The copy bears the chosen level and things, and the same copy is both tried and
        // described, so the figures shown belong to the blows.
        var (him, it) = (player.CreateCharacter(Member), monsters.Monster);
        results = new DamageTrial(him, it, abilities[ability], isMonsterActing) { Health = health }.Run(countTrials);
        var (one, other) = (
            Describe(him.Name, him.Parameter),
            Describe(ContentUtitlity.Text(it.MesIdName), new EnemyCharacterParameter(it))
        );
        return text = tellsRules ? results.Rules.GetText() : $"{one}\n{other}\n{results.GetText()}";
    }

    /// <summary>
    /// Takes the base class, so that member and monster are read through the same confirmed values.
    /// </summary>
    static string Describe(string name, CharacterParameterBase p) =>
        $"""
            <color=#43deff>{name}</color>  level {p.ConfirmedLevel()}  HP {p.ConfirmedMaxHp()}  MP {p.ConfirmedMaxMp()}
            power {p.ConfirmedPower()}  vitality {p.ConfirmedVitality()}  weight {p.ConfirmedWeight()}  magic {p.ConfirmedMagic()}  luck {p.ConfirmedLuck()}
            attack {p.ConfirmedAttack()}  defence {p.ConfirmedDefense()} / {p.ConfirmedAbilityDefense()}  hits {p.ConfirmedAccuracyRate(
                false
            )} %
            evades {p.ConfirmedEvasionRate(false)} / {p.ConfirmedAbilityEvasionRate(false)} %  critical {p.ConfirmedCriticalRate()} %

            """;
}
