using Engine;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls whose screens and vehicles are still to come: scenes go on without them. Whoever makes one takes its name from here.</summary>
static class ComingCalls
{
    static readonly string[] names =
    [
        // Vehicles.
        "乗り物に乗る：船",
        "GetOnCompanionKelpar",
        "乗り物に乗る：飛竜",
        "GetOnBlackKelpar",
        "乗り物に乗る：飛空艇",
        "乗り物に乗る：飛空艇（第3世界）",
        "乗り物に乗る：潜水艇",
        "GetOnKelpar",
        "乗り物に乗る：火力船",
        "GetOnAirShipRise",
        "乗り物に乗る：飛空艇（空中要塞専用）",
        "乗り物に乗る：潜水艇（第3世界）",
        "乗り物に乗る：船（飛空艇）",
        "GetOnShipRise",
        "乗り物に乗る：船（潜水艇）",
        "乗り物に乗る：船（第3世界）",
        "乗り物に乗る：船（飛空艇、潜水艇）",
        "乗り物に乗る：飛空艇（船、潜水艇）",
        "乗り物に乗る：飛空艇（0076）",
        "乗り物に乗る：飛空艇【アニメ・BGMなし】",
        "乗り物に乗る：飛空艇（第3世界）【アニメ・BGMなし】",
        "GetOnAirShipRiseBackground",
        "乗り物に乗る：飛空艇（船、潜水艇）【アニメ・BGMなし】",
        "乗り物に乗る：飛空艇（0076）【アニメ・BGMなし】",
        "乗り物から降りる",
        "乗り物から降りる【アニメ・BGMなし】",
        "飛空艇潜水",
        "乗り換え：船から飛空艇（第一世界）",
        "TransfarShipOfAerialFortress",
        "乗り換え：船から飛空艇（第三世界）",
        "乗り換え：船から飛空艇（潜航可）",
        "乗り換え：飛空艇から船（第一世界）",
        "TransfarAirShipOfAerialFortress",
        "乗り換え：飛空艇から船（第三世界）",
        "乗り換え：飛空艇から船（潜航可）",
        "RepositionKelpar",
        // Screens.
        "物知り爺さん表示",
        "EnterNameHero",
    ];

    public static readonly InstructionTable<MainCore> Table = Create();

    static InstructionTable<MainCore> Create()
    {
        var table = new InstructionTable<MainCore>();
        foreach (string name in names)
            table.Add(name, _ =>
            {
                Log.Info($"{name} is not there yet: the scene goes on without");
                return Next;
            });
        return table;
    }
}
