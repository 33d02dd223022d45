/*
 * Builds a page of controls for scenes: two switches over FieldFlag, launchers for the map's
 * scripts and for the sandbox, an event begun by a word on a chosen figure, the scenario
 * variables, and a button for each figure with an action name. Parts takes one snapshot of scripts
 * and figures, which its dropdowns and buttons share through their closures. The fields hold the
 * chosen positions and outlive that snapshot, so the conditions of the buttons compare script and
 * figure with the new lengths.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Event;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using VornDebug;
using static Vorn.Interpreter.DataStorage;

namespace Vorn.Debugs;

/// <summary>Scenes: how they pass, those of this map, what they count with, and who begins them.</summary>
public sealed class EventDebugController : BaseDebugController
{
    const int variables = 16;

    /// <summary>
    /// Positions, not names: script counts in the sorted scripts, figure in the living figures,
    /// deed in the keys of EventKeyDic. With script at 5 on a map of three scripts, 5 &lt; 3 fails
    /// and "Play it" is not possible.
    /// </summary>
    int script,
        figure,
        deed;

    public override string GetViewName() => "イベント";

    public override IEnumerable<DebugPartsBase> Parts()
    {
        // Without a map the list is empty, and 0 < 0 keeps the play button shut. Ordinal order
        // does not depend on the culture.
        string[] scripts = Field is { Ground.Map: { } map } ? [.. map.AssetData.ScriptList.Keys.Order(StringComparer.Ordinal)] : [];
        FieldEntity[] figures = [.. Figures()];
        return
        [
            new CommonToggle("Scenes pass fast", static () => FieldFlag.EventFastForward, static on => FieldFlag.EventFastForward = on),
            new CommonToggle(
                "Cells that begin scenes do nothing",
                static () => FieldFlag.IgnoreEventTrigger,
                static on => FieldFlag.IgnoreEventTrigger = on
            ),
            new CommonDropdown("Scene of this map", scripts, () => script, v => script = v),
            new CommonButton("Play it", () => ScriptSandbox.Play(scripts[script]).Forget())
            {
                ClosesMenu = true,
                IsPossible = () => script < scripts.Length && IsWalking(),
            },
            new CommonButton("Play the sandbox", static () => ScriptSandbox.Play(null).Forget())
            {
                ClosesMenu = true,
                IsPossible = IsWalking,
            },
            new CommonDropdown(
                "Figure",
                [.. figures.Select(static f => $"{f.Property?.EntityId}: {f.Node.Name}")],
                () => figure,
                v => figure = v
            ),
            new CommonDropdown("Its deed", [.. EventConstants.EventKeyDic.Keys], () => deed, v => deed = v),
            new CommonButton("Let it happen", () => Begin(figures[figure]))
            {
                ClosesMenu = true,
                IsPossible = () => figure < figures.Length && IsWalking(),
            },
            .. Enumerable.Range(0, variables).Select(Variable),
            .. figures.Select(Deed).OfType<DebugPartsBase>(),
        ];
    }

    /// <summary>
    /// Parts copies this into an array, so the dropdown, "Let it happen" and the deed buttons count
    /// the same figures even if entities come or go meanwhile.
    /// </summary>
    static IEnumerable<FieldEntity> Figures() => EntityManager.Instance.GetRegisterEntityList().Living().OfType<FieldEntity>();

    /// <summary>Without a scene, by a word.</summary>
    void Begin(FieldEntity entity)
    {
        // Word and scene object are both set before StartEvent. ElementAt counts the keys in the
        // order in which the dropdown lists them.
        var script = new EventScript();
        script.SetScript(EventConstants.EventKeyDic.Keys.ElementAt(deed));
        script.SetSceneObject(entity.Node);
        script.StartEvent();
    }

    /// <summary>
    /// Reads and writes the storage directly, so a change counts at once. Least lets negative
    /// values in.
    /// </summary>
    static CommonNumber Variable(int index) =>
        new(
            FlagNames.Of("ScenarioVariable", index, $"Variable {index}"),
            () => Instance.Get(Category.kScenarioVariable, index),
            v => Instance.Set(Category.kScenarioVariable, index, v)
        )
        {
            Least = int.MinValue,
        };

    /// <summary>Who does something when the player acts on him, and what; chosen, he does it.</summary>
    static CommonButton? Deed(FieldEntity entity) =>
        entity.Property is PropertyEvent { ActionName: { Length: > 0 } deed } property
            ? new($"{property.EntityId}: {property.Name}", () => Events!.RequestEntityAction(entity))
            {
                Value = () => $"{deed} {MasterManager.GetData<Script>(property.ScriptId)?.ScriptName}",
                ClosesMenu = true,
                IsPossible = IsWalking,
            }
            : null;
}
