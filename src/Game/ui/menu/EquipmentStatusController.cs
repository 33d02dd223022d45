using Engine;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What equipment changes. The template says which values, and in which order.</summary>
public sealed partial class EquipmentStatusController : Component
{
    readonly LiveList<EquipmentStatusContentController> contentList = new();

    /// <param name="then">The same member after a change; none while nothing would change.</param>
    public void Show(OwnedCharacterData now, OwnedCharacterData? then)
    {
        foreach (var row in contentList)
            row.Show(now, then);
    }
}

/// <summary>A value, now and then: green is better, and only weight is better when it falls.</summary>
public sealed partial class EquipmentStatusContentController : Component
{
    public ParameterType parameterType;
    public Color betterColor = Color.FromBytes(126, 217, 87),
        worseColor = Color.FromBytes(238, 122, 75);

    partial Label? paramNameText { get; set; }
    partial Label beforValueText { get; set; }
    partial Picture arrowImage { get; set; }
    partial Label afterValueText { get; set; }

    /// <summary>What a thing itself gives; nothing is left out.</summary>
    public void Show(int value)
    {
        Node.Active = value != 0;
        Show(value, value);
    }

    public void Show(OwnedCharacterData now, OwnedCharacterData? then)
    {
        int before = ParameterUtility.GetValue(now, parameterType),
            after = then is null ? before : ParameterUtility.GetValue(then, parameterType);
        Show(before, after);
    }

    void Show(int before, int after) =>
        Show(
            MenuText.Of(ParameterUtility.GetMessageId(parameterType)),
            before,
            after,
            ParameterUtility.IsPercent(parameterType) ? "%" : "",
            parameterType == ParameterType.Weight
        );

    /// <param name="before">None where only the value itself matters.</param>
    public void Show(string name, int? before, int after, string unit = "", bool isLessBetter = false)
    {
        bool isRise = after > before,
            isBetter = isRise != isLessBetter;
        paramNameText?.Text = name;
        beforValueText.Text = before + unit;
        afterValueText.Text = after == before ? "" : after + unit;
        arrowImage.Color = isBetter ? betterColor : worseColor;
        afterValueText.Color = before is null ? TextColors.White : arrowImage.Color;
        arrowImage.Node.Active = before is not null && after != before;
        arrowImage.Node.Turn = new(0, 0, isRise ? 0 : 180);
    }
}
