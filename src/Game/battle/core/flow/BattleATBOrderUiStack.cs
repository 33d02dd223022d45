/*
 * Keeps the members in the order in which they are to be asked, with the one at index 0 being
 * asked now. Add puts a member at the end, Update drops those who can no longer act, and Swap
 * changes who comes first.
 */
using Vorn.Defaine.Master;

namespace Vorn.Battle;

/// <summary>Members who wait for the player's command. The first one is asked; the player can let others go first.</summary>
public sealed partial class BattleATBOrderUiStack
{
    readonly List<BattlePlayerData> orderUiStack = [];
    bool isUsedReverseOrder;

    public int Count => orderUiStack.Count;

    public void Add(BattlePlayerData member)
    {
        // A member waits in one place only, and adding him again does not cost him that place.
        if (!orderUiStack.Contains(member))
            orderUiStack.Add(member);
    }

    public void Remove(BattlePlayerData member) => orderUiStack.Remove(member);

    public bool IsFirst(BattlePlayerData member) => orderUiStack.Count > 0 && orderUiStack[0] == member;

    public void Update() => orderUiStack.RemoveAll(static m => !m.IsActable());

    public void Swap(AbilityType value, BattleUnitData? nextUnitData)
    {
        switch (value)
        {
            // A place of 0 or more also proves that the list is not empty, so index 0 can be read.
            // A target who is not waiting changes nothing.
            case AbilityType.TargetCharacterSkip
                when nextUnitData is BattlePlayerData next && orderUiStack.LastIndexOf(next) is >= 0 and var place:
                (orderUiStack[0], orderUiStack[place]) = (orderUiStack[place], orderUiStack[0]);
                break;
            // Changing direction turns the whole list round; going on in the same direction moves
            // the first member to the end. From A, B, C a ReverseSkip gives C, B, A, a second one
            // B, A, C, and a Skip then turns that into C, A, B.
            case AbilityType.ReverseSkip when !isUsedReverseOrder:
            case AbilityType.Skip when isUsedReverseOrder:
                orderUiStack.Reverse();
                isUsedReverseOrder = !isUsedReverseOrder;
                break;
            // Reached only when the direction stays the same; the count is checked because index 0
            // is read next.
            case AbilityType.ReverseSkip or AbilityType.Skip when orderUiStack.Count > 0:
                orderUiStack.Add(orderUiStack[0]);
                orderUiStack.RemoveAt(0);
                break;
        }
    }
}
