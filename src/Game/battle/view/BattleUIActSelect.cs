using Engine;

namespace Vorn.Battle;

/// <summary>Lets members of the party be commanded one after the other while a battle is tried out.</summary>
public sealed partial class BattleUIActSelect : Component
{
    readonly Queue<(BattlePlayerData Member, Action Decide)> stackActSelectDatas = [];
    (BattlePlayerData Member, Action Decide)? selecting;
    Func<bool>? battleCommandedDelegate;

    public partial Node? cursorObj { get; set; }
    public BattlePlayerData? selectBattlePlayerData => selecting?.Member;

    /// <summary>Asked in each frame whether a command has been chosen.</summary>
    public void SetCommandedDelegate(Func<bool> isCommanded) => battleCommandedDelegate = isCommanded;

    public void SetSelectingActPlayerEntity(BattlePlayerData member, Action decide)
    {
        if (selecting?.Member == member || stackActSelectDatas.Any(waiting => waiting.Member == member))
            return;
        if (selecting != null)
            stackActSelectDatas.Enqueue((member, decide));
        else
            Select((member, decide));
    }

    void Select((BattlePlayerData, Action)? next)
    {
        selecting = next;
        cursorObj?.Active = next != null;
    }

    protected override void OnUpdate()
    {
        if (selecting is not { } now || battleCommandedDelegate?.Invoke() != true)
            return;
        now.Decide();
        Select(stackActSelectDatas.TryDequeue(out var next) ? next : null);
    }
}
