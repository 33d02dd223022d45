using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Data.User;

/// <summary>What a member did in its last turn.</summary>
public sealed class CommandHistoryData
{
    public List<IAct> ActDataList { get; set; } = [];
    public List<IAct> dualcastActDataList { get; set; } = [];

    /// <summary>The two items picked for mixing.</summary>
    public List<OwnedItemData> formulationItemDataList { get; set; } = [];

    public void SetActData(List<IAct> acts)
    {
        if (IsUpdateActDataList(acts))
            ActDataList = acts;
    }

    /// <summary>A turn of nothing but copied acts does not replace the act that copied them.</summary>
    public bool IsUpdateActDataList(List<IAct> acts) =>
        !ActDataList.Exists(a => a.abilityList is [{ Id: Rows.Ability.likewise }, ..]) || !acts.TrueForAll(a => a.isCopiedAct);

    public void ClearActDataHistoryList() => ActDataList.Clear();

    /// <summary>The name of what was done: of the command itself, of the thing that was used, or of the ability.</summary>
    public string GetActionMessage()
    {
        if (ActDataList.Count == 0)
            return "";
        var act = ActDataList[0];
        if (act.Command is { ExecutionType: (int)ExecutionType.Execution } command)
            return ContentUtitlity.Text(command.MesIdName2);
        bool isByThing = act.Command?.AbilityId == 0 || act.abilityList.Count == 0;
        if (isByThing && act.itemList.Count > 0)
            return act.itemList[0].NaturalName;
        if (act.abilityList.Count > 0)
            return ContentUtitlity.WithoutIcon(ContentUtitlity.GetAbilityName(act.abilityList[0]));
        return "";
    }
}
