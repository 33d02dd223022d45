/*
 * Shows one party member's name, gauges, conditions and lamp, and remembers what it last showed so
 * that changes can be told from repeats. Initalize comes first: it picks turn gauge or command
 * text by the battle type and empties the row. UpdateView then binds a member and passes his
 * values through ShowValues, which stores them in told. The turn value and the focus arrive by
 * their own setters, and ShowLamp and SetNameColor join them with told. OnUpdate runs down the
 * short sign of a hit.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>A member in the party's panel.</summary>
public sealed partial class BattlePlayerInfomationContentController : Component
{
    const float flash = .2f;

    partial Node shown { get; set; }
    partial Label nameText { get; set; }
    partial GaugeView health { get; set; }
    partial GaugeView magic { get; set; }
    partial CommonGauge? atbGauge { get; set; }
    partial CommonGauge? tranceGauge { get; set; }

    /// <summary>Where turns are taken in rounds: what he is going to do, or did last.</summary>
    partial Label? commandText { get; set; }
    partial Picture focusImage { get; set; }

    /// <summary>It is his turn.</summary>
    partial Node turn { get; set; }
    partial BattleConditionController condtionController { get; set; }
    public partial GUIClickController clickController { get; set; }

    /// <summary>His lamp: lit when he can act, burning low before that, or gone out.</summary>
    partial Node ready { get; set; }
    partial Node waiting { get; set; }
    partial Node gone { get; set; }

    /// <summary>Seen for a moment when he was hit.</summary>
    partial Node hurt { get; set; }

    (int Owner, int Hp, int MaxHp, int Mp, bool IsOut, bool IsDying) told;
    /// <summary>
    /// Seconds left of the sign of a hit; it runs on below zero while nothing happens, and the next
    /// hit sets it anew.
    /// </summary>
    float hurtLeft;
    bool isReady,
        isFocus;

    public BattlePlayerData? TargetData { get; private set; }

    public void Initalize()
    {
        condtionController.Initalize();
        bool isInRounds = SystemConfig.Instance.BattleType == BattleType.Command;
        atbGauge?.Node.Active = !isInRounds;
        commandText?.Node.Active = isInRounds;
        SetATBGauge(0);
        tranceGauge?.Node.Active = false;
        UpdateView(null);
    }

    public void UpdateView(BattlePlayerData? player)
    {
        // A player without a character counts as nobody, so the row hides and a click on it finds
        // no member.
        TargetData = player?.ownedCharacterData is null ? null : player;
        shown.Active = clickController.Node.Active = TargetData is not null;
        // An empty row leaves told as it was, so a member who returns is compared with what was
        // last shown of him.
        if (TargetData is not { ownedCharacterData: { } character } data)
        {
            SetSelect(false);
            return;
        }
        if (data.BattleUnitDataInfo.Parameter is { } parameter)
            condtionController.UpdateConditionView(parameter.CurrentConditionList);
        nameText.Text = character.Name;
        magic.Node.Active = ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(character);
        ShowValues(character);
        if (commandText is not { Node.Active: true } command)
            return;
        command.Text = character.CommandHistoryData.GetActionMessage();
        command.Color = data.IsHistroyCommandView ? TextColors.White : TextColors.Gray;
    }

    void ShowValues(OwnedCharacterData character)
    {
        var body = character.Parameter;
        bool isOut =
            ConditionUtility.IsHavingCondition(body, ConditionType.UnableFight)
            || ConditionUtility.IsHavingCondition(body, ConditionType.Withdraw);
        // Being out wins over dying, so the two flags are never set together.
        bool isDying = !isOut && ConditionUtility.IsHavingCondition(body, ConditionType.Dying);
        var values = (character.Id, body.CurrentHP, body.ConfirmedMaxHp(), body.CurrentMP, isOut, isDying);
        // Nothing is redrawn while the whole tuple is equal, so repeated calls neither restart the
        // gauges nor the sign of a hit.
        if (values == told)
            return;
        // Has to be read before told is overwritten. For the same Id, a fall from 120 to 90 sets
        // hurtLeft to .2; for another Id, 90 is a new member's value and shows at once without a
        // flash.
        bool isSame = told.Owner == character.Id;
        if (isSame && body.CurrentHP < told.Hp)
            hurtLeft = flash;
        // Must precede the calls below, as the name's colour and the lamp read IsOut from told.
        told = values;
        health.Show(told.Hp, told.MaxHp, isOut, isDying, !isSame);
        magic.Show(told.Mp, body.ConfirmedMaxMp(), isOut, isAtOnce: !isSame);
        SetNameColor();
        ShowLamp();
    }

    /// <summary>
    /// Exactly one of the three is lit: gone whenever he is out, whatever the gauge says, else
    /// ready or waiting by isReady.
    /// </summary>
    void ShowLamp() => (ready.Active, waiting.Active, gone.Active) = (isReady && !told.IsOut, !isReady && !told.IsOut, told.IsOut);

    /// <summary>0 to 100.</summary>
    public void SetATBGauge(float value)
    {
        // The gauge takes a share of one: 75 becomes .75 and leaves the lamp waiting, while 100
        // fills it and makes him ready.
        atbGauge?.SetValue(value / 100);
        isReady = value >= 100;
        ShowLamp();
    }

    public void SetTranceGauge(float value, bool isEnable)
    {
        // The two gauges take turns: enabling the trance gauge hides the turn gauge, and disabling
        // it brings that back.
        atbGauge?.Node.Active = !isEnable;
        tranceGauge?.Node.Active = isEnable;
        tranceGauge?.SetValue(value / 100);
    }

    public void SetFocus(bool isFocus)
    {
        this.isFocus = turn.Active = isFocus;
        SetNameColor();
    }

    /// <summary>
    /// Focus comes first, so a member who is out but has the turn is yellow, not gray.
    /// </summary>
    void SetNameColor() =>
        nameText.Color =
            isFocus ? TextColors.Yellow
            : told.IsOut ? TextColors.Gray
            : TextColors.White;

    public void SetSelect(bool isSelect) => focusImage.Node.Active = isSelect;

    public void Reset() => condtionController.Reset();

    protected override void OnUpdate()
    {
        hurtLeft -= Clock.Delta;
        hurt.Active = hurtLeft > 0 && TargetData is not null;
    }
}
