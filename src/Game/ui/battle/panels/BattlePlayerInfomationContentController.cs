using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>A member in the party's panel.</summary>
public sealed partial class BattlePlayerInfomationContentController : Component
{
    partial Node shown { get; set; }
    partial Label nameText { get; set; }
    partial Label currentHpText { get; set; }
    partial Label maxHpText { get; set; }
    partial Label currentMpText { get; set; }
    partial Label? mpNameText { get; set; }
    partial CommonGauge? atbGauge { get; set; }
    partial CommonGauge? tranceGauge { get; set; }

    /// <summary>Where turns are taken in rounds: what he is going to do, or did last.</summary>
    partial Label? commandText { get; set; }
    partial Picture focusImage { get; set; }
    partial BattleConditionController condtionController { get; set; }
    (int Hp, int MaxHp, int Mp) told = (-1, -1, -1);
    Color magicColor;

    public BattlePlayerData? TargetData { get; private set; }

    public void Initalize(bool showsConditions)
    {
        condtionController.Initalize();
        magicColor = currentMpText.Color;
        mpNameText?.Text = MenuText.Of("MENU_PARAMETER_MP");
        bool isInRounds = SystemConfig.Instance.BattleType == BattleType.Command;
        atbGauge?.Node.Active = !showsConditions && !isInRounds;
        commandText?.Node.Active = !showsConditions && isInRounds;
        atbGauge?.SetValue(0);
        tranceGauge?.Node.Active = false;
        UpdateView(null);
    }

    public void UpdateView(BattlePlayerData? player)
    {
        TargetData = player?.ownedCharacterData is null ? null : player;
        shown.Active = TargetData is not null;
        if (TargetData is not { ownedCharacterData: { } character } data)
        {
            SetSelect(false);
            return;
        }
        if (data.BattleUnitDataInfo.Parameter is { } parameter)
            condtionController.UpdateConditionView(parameter.CurrentConditionList);
        nameText.Text = character.Name;
        var values = (character.Parameter.CurrentHP, character.Parameter.ConfirmedMaxHp(), character.Parameter.CurrentMP);
        if (values != told)
        {
            told = values;
            (currentHpText.Text, maxHpText.Text, currentMpText.Text) = ($"{told.Hp}", $"/{told.MaxHp}", $"{told.Mp}");
        }
        currentMpText.Node.Active = ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(character);
        mpNameText?.Node.Active = currentMpText.Node.Active;
        bool isOut =
            ConditionUtility.IsHavingCondition(character.Parameter, ConditionType.UnableFight)
            || ConditionUtility.IsHavingCondition(character.Parameter, ConditionType.Withdraw);
        maxHpText.Color = isOut ? TextColors.Gray : TextColors.White;
        currentMpText.Color = isOut ? TextColors.Gray : magicColor;
        currentHpText.Color =
            isOut ? TextColors.Gray
            : ConditionUtility.IsHavingCondition(character.Parameter, ConditionType.Dying) ? TextColors.Red
            : TextColors.White;
        if (commandText is not { Node.Active: true } command)
            return;
        command.Text = character.CommandHistoryData.GetActionMessage();
        command.Color = data.IsHistroyCommandView ? TextColors.White : TextColors.Gray;
    }

    public void SetATBGauge(float value) => atbGauge?.SetValue(value / 100);

    public void SetTranceGauge(float value, bool isEnable)
    {
        atbGauge?.Node.Active = !isEnable;
        tranceGauge?.Node.Active = isEnable;
        tranceGauge?.SetValue(value / 100);
    }

    public void SetFocus(bool isFocus) => nameText.Color = isFocus ? TextColors.Yellow : TextColors.White;

    public void SetSelect(bool isSelect) => focusImage.Node.Active = isSelect;

    public void Reset() => condtionController.Reset();
}
