using Engine;
using Vorn.Battle;

namespace VornDebug.Battle;

/// <summary>A line to press, of something to do or of somebody to do it to.</summary>
public partial class BattleContentSelectWindowView : Component
{
    partial Label attackName { get; set; }

    public int AttackId { get; private set; }
    public Action<int>? Chosen { get; set; }

    public void Set(int id, string text) => (AttackId, attackName.Text) = (id, "● " + text);

    public void OnButton() => Chosen?.Invoke(AttackId);
}

/// <summary>A monster that the party meets.</summary>
public sealed partial class BattleTargetEnemySelectView : Component
{
    partial Label enemyName { get; set; }

    public void SetNameText(string name) => enemyName.Text = name;
}

/// <summary>The time until the members are ready.</summary>
public sealed partial class BattleATBView : Component
{
    public partial Slider ATB { get; private set; }
}

/// <summary>How a member is.</summary>
public sealed partial class BattleUIStatusView : Component
{
    BattlePlayerData? battlePlayerData;

    partial Label nameText_ { get; set; }
    partial Label hpText_ { get; set; }
    partial Label mpText_ { get; set; }

    public void SetPlayerData(BattlePlayerData data)
    {
        var parameter = (battlePlayerData = data).BattleUnitDataInfo.Parameter!;
        nameText_.Text = battlePlayerData.ownedCharacterData?.Name ?? "";
        hpText_.Text = $"{parameter.CurrentHP}/{parameter.ConfirmedMaxHp()}";
        mpText_.Text = $"{parameter.CurrentMP}/{parameter.ConfirmedMaxMp()}";
    }
}
