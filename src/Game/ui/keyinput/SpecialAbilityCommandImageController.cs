using Engine;
using Vorn.Defaine;

namespace Vorn.UI.KeyInput;

/// <summary>A row of pictures that shows what the player has to enter for a special ability.</summary>
public sealed partial class SpecialAbilityCommandImageController : Component
{
    readonly LiveList<SpecialAbilityCommandImageContent> iconsList = new();

    public void Initalize()
    {
        foreach (var icon in iconsList)
            icon.Node.Active = true;
    }

    public void SetImageListByCommandIdList(IReadOnlyList<SpecialAbilityCommandId> commandList)
    {
        for (int i = 0; i < iconsList.Count; i++)
        {
            if (iconsList[i] is not { } icon)
                continue;
            icon.Node.Active = icon.IsEnable = i < commandList.Count;
            if (icon.IsEnable)
                icon.SetCommandImage(commandList[i]);
        }
    }

    /// <summary>The next step white, so many after it gray; what has been entered is hidden.</summary>
    public void SetSectionImageDisplay(int startIndex, int displayCount)
    {
        for (int i = 0; i < iconsList.Count; i++)
        {
            if (iconsList[i] is not { } icon)
                continue;
            icon.Node.Active = icon.IsEnable && i >= startIndex && i < startIndex + displayCount;
            if (icon.Node.Active)
                icon.SetGrayOutEnable(i == startIndex);
        }
    }
}
