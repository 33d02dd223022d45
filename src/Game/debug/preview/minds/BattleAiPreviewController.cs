/*
 * Lets one try what a monster's script decides in a chosen situation, and shows the report beside
 * the menu. Each choice in Parts is written to a field and clears text, so that the next reading
 * of Beside runs MindTrial again and has BattleAiLogController write the result. Another monster
 * or a new reading of the tables clears source as well. Beside also keeps watch over the files: a
 * saved script starts a build, and a newly built one clears the text.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Debugs;

namespace Vorn.Battle.AI;

/// <summary>What does this monster do, and which line of its script decides that? A saved script is built and asked anew by itself.</summary>
public sealed class BattleAiPreviewController : BaseDebugController
{
    const int framesBetweenLooks = 20;

    /// <summary>
    /// The row number is cast to Moment, so the order must be that of the enum: row 2, "it is hit",
    /// is WasHit.
    /// </summary>
    static readonly string[] moments = ["it has its turn", "it has its turn and is hit", "it is hit", "it is missed", "it falls"];

    readonly MonsterChoice monsters = new();
    Ability[] abilities = [];
    Condition?[] conditions = [];
    int moment,
        blow,
        own,
        common,
        health = 100,
        trialCount = 60;
    bool isAlone,
        isBuilding;
    ScriptSource? source;
    string? text;

    public BattleAiPreviewController() => ReadTables();

    void ReadTables()
    {
        monsters.Read();
        abilities = [.. MasterManager.GetList<Ability>()];
        // The null in front is the row "nothing". As own and common start at 0, nobody suffers
        // from anything at first.
        conditions = [null, .. MasterManager.GetList<Condition>()];
        (source, text) = (null, null);
    }

    public override string GetViewName() => "モンスターのAI";

    public override string? Missing => Party.Length == 0 ? "Nobody is there to fight with." : null;

    public override string Word => "minds";

    /// <summary>
    /// Picked anew at each access. A trial takes the first of its mock party as the attacker, so
    /// somebody has to be here.
    /// </summary>
    static OwnedCharacterData[] Party => [.. Encounter.Party.Where(c => c.IsEnableCorps)];

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            monsters.Line(() => (source, text) = (null, null)),
            new CommonDropdown("When", moments, () => moment, v => (moment, text) = (v, null)),
            new CommonDropdown("With", [.. abilities.Select(a => RowNames.Ability(a.Id))], () => blow, v => (blow, text) = (v, null)),
            new CommonNumber("HP in per cent", () => health, v => (health, text) = (v, null)) { Least = 1, Most = 100 },
            new CommonDropdown("It suffers from", Sufferings, () => own, v => (own, text) = (v, null)),
            new CommonDropdown("The party suffers from", Sufferings, () => common, v => (common, text) = (v, null)),
            new CommonToggle("Alone", () => isAlone, v => (isAlone, text) = (v, null)),
            new CommonNumber("Times", () => trialCount, v => (trialCount, text) = (v, null)) { Least = 1, Most = 2000 },
            new CommonButton("Fight with it", () => Encounter.Fight(monsters.Monster))
            {
                ClosesMenu = true,
                IsPossible = static () => Encounter.IsPossible,
            },
            Workshop.TableLine(ReadTables),
        ];

    string[] Sufferings => [.. conditions.Select(c => c is null ? "nothing" : RowNames.Of<Condition>(c.Id))];

    public override string Beside
    {
        get
        {
            source ??= new(monsters.Monster);
            // Looking asks the disk for file times, so it is done only at frame numbers that 20
            // divides, and before the text is returned, which may have to be written again.
            if (Clock.Frame % framesBetweenLooks == 0)
                Look(source);
            return text ??= BattleAiLogController.Write(
                source,
                MindTrial.Run(
                    monsters.Monster,
                    source.Program,
                    Party,
                    new((Moment)moment, health, abilities[blow], isAlone, conditions[own], conditions[common]),
                    trialCount
                )
            );
        }
    }

    void Look(ScriptSource script)
    {
        // IsSaved is true only once for each save, so it must not be asked during a build: a save
        // made meanwhile would be used up without being built.
        if (!isBuilding && script.IsSaved())
            Build(script.Name).Forget();
        if (script.Renew())
            text = null;
    }

    async Task Build(string name)
    {
        isBuilding = true;
        var (_, told) = await Workshop.Build(name);
        isBuilding = false;
        // Of all that the build tells, only the first line that mentions this script is shown.
        Say(told.Split('\n').FirstOrDefault(l => l.Contains(name)) ?? $"{name} is new.");
    }
}
