using Engine;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What something is, on paper: its description, or what it changes. The player switches between them; his choice stays while the screen lives.</summary>
public sealed partial class ItemTale : Component
{
    const float tellingTime = 3;

    string description = "",
        parameter = "",
        forWhom = "";
    float told;

    partial Label descriptionText { get; set; }

    /// <summary>Only there while something stands on it.</summary>
    partial Node? shade { get; set; }
    partial Node? paper { get; set; }

    /// <summary>Values, where there are both. The template says how the player finds it at first.</summary>
    public bool ShowsValues { get; set; } = true;

    /// <summary>There is something to switch to.</summary>
    public bool HasBoth { get; private set; }

    public void Show(OwnedItemData? item) => Show(item, "");

    /// <param name="forWhom">Stands above both.</param>
    public void Show(OwnedItemData? item, string forWhom)
    {
        if (item is not null)
            new OwnedItemClient().UpdateParameterText(item);
        Show(item?.Deiscription ?? "", item?.ParameterMessage ?? "", forWhom);
    }

    /// <summary>What only has values shows none of them: they belong to a description.</summary>
    public void Show(string description, string parameter = "", string forWhom = "")
    {
        (this.description, this.parameter, this.forWhom, told) = (description, parameter, forWhom, 0);
        HasBoth = !string.IsNullOrWhiteSpace(description) && !string.IsNullOrWhiteSpace(parameter);
        string text = HasBoth && ShowsValues ? MessageWindowUtility.ConvertParameterText(parameter, descriptionText) : description;
        descriptionText.Text = forWhom == "" ? text : $"{forWhom}\n{text}";
    }

    /// <summary>Says something else for a moment: mostly why a thing can't be had.</summary>
    public void Tell(string sentence)
    {
        descriptionText.Text = sentence;
        told = tellingTime;
    }

    protected override void OnUpdate()
    {
        if (told > 0 && (told -= Clock.Delta) <= 0)
            Show(description, parameter, forWhom);
        bool isTelling = descriptionText.Text != "";
        shade?.Active = isTelling;
        paper?.Active = isTelling;
    }

    /// <summary>The key for it, or a button.</summary>
    public void Switch()
    {
        if (!HasBoth)
            return;
        ShowsValues = !ShowsValues;
        Show(description, parameter, forWhom);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }
}
