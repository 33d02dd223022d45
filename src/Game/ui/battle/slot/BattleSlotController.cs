using Engine;
using Serial;
using Serial.Template.Management;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Three reels go round and are stopped one after the other. The pictures that come to rest in the middle decide what is done.</summary>
public sealed partial class BattleSlotController : Component
{
    readonly LiveList<BattleSlotReelController> reels = new();
    readonly SlotDesignPattern[] stopped = new SlotDesignPattern[3];
    Action<IReadOnlyList<Ability>>? onSelected;
    int stoppedCount;

    partial GUIClickController cancelButton { get; set; }

    static SlotInfomationData Rules => ProviderManager.Instance.SlotInfomationProvider;

    /// <summary>Whoever has stopped one has to go on.</summary>
    public bool CanCancelInput => stoppedCount == 0;

    /// <summary>Only the result is left to be taken.</summary>
    public bool IsDecided => stoppedCount == stopped.Length;

    protected override void OnWake()
    {
        for (int i = 0; i < reels.Count; i++)
        {
            int own = i;
            reels[i]?.OnPressed = () =>
            {
                if (own == stoppedCount)
                    StopNext();
            };
        }
        cancelButton.OnActionClick = static () => System.Input.InputListener.Instance?.Press(Key.Cancel);
    }

    /// <param name="selectedCallback">Gets nothing where the title has no rules for what the pictures mean.</param>
    public void Show(Action<IReadOnlyList<Ability>> selectedCallback)
    {
        (onSelected, stoppedCount) = (selectedCallback, 0);
        Node.Active = true;
        reels[0]?.Reset(Rules.GetFirstReelDesign());
        reels[1]?.Reset(Rules.GetSecondReelDesign());
        reels[2]?.Reset(Rules.GetThirdReelDesign());
        ShowNext();
    }

    public void Close() => Node.Active = false;

    public void UpdateController()
    {
        for (int i = 0; i < reels.Count; i++)
            if (i < stoppedCount)
                reels[i]?.FallReelRotation();
            else
                reels[i]?.UpdateReelRotation();
        if (!MenuKeys.Take(Key.Action))
            return;
        if (!IsDecided)
            StopNext();
        else
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            onSelected?.Invoke(Rules.GetHitAbility(stopped[0], stopped[1], stopped[2]) is { } ability ? [ability] : []);
        }
    }

    void StopNext()
    {
        var (wanted, isHit) = stoppedCount switch
        {
            1 => (stopped[0], Rules.IsHitSecondDesignLottery(stopped[0])),
            2 => (stopped[1], Rules.IsHitThirdDesignLottery(stopped[0], stopped[1])),
            _ => (SlotDesignPattern.Diamond, false),
        };
        // Two alike may come by luck, three may not.
        stopped[stoppedCount] = reels[stoppedCount]!.StopReel(isHit, wanted, isEyeCatching: stoppedCount < 2);
        stoppedCount++;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ShowNext();
    }

    void ShowNext()
    {
        for (int i = 0; i < reels.Count; i++)
            reels[i]?.SetHighlight(i == stoppedCount);
        cancelButton.Node.Active = CanCancelInput;
    }
}
