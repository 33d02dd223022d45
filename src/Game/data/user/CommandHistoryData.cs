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

    public string GetActionMessage() =>
        ActDataList is not [var act, ..] ? ""
        : act.Command is { ExecutionType: (int)ExecutionType.Execution } command ? ContentUtitlity.Text(command.MesIdName2)
        : act.itemList is [var item, ..] && (act.Command?.AbilityId == 0 || act.abilityList.Count == 0) ? item.NaturalName
        : act.abilityList is [var ability, ..] ? ContentUtitlity.WithoutIcon(ContentUtitlity.GetAbilityName(ability))
        : "";
}
