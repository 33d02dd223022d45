using Vorn.Data.Master;
using Vorn.Data.User;
namespace Vorn.Battle;

/// <summary>One act as it was decided: by which command, with which abilities or items.</summary>
public sealed partial class BattleActData
{
    public enum TargetType { Non, SingleMember, AllMember, SingleEnemy, AllEnemy, All, Self, RandomEnemy, Other }

    public Command? Command { get; set; }
    public List<Ability> abilityList = [];
    public List<OwnedItemData> itemList = [];
    public bool isCopiedAct;
    /// <summary>The name of the thing that was used, to be told.</summary>
    public string useItemMessageId = "";
}
