using Engine;

namespace Vorn.UI.KeyInput;

partial class CommonPopup
{
    public void SetImageTextColor(Color color) => imageText?.Color = color;

    public void SetImageTextMessageColor(Color color) => imageTextMessage?.Color = color;

    /// <summary>Whether the negative command was just heard as a choice, so that its action need not sound again; asking forgets it.</summary>
    public bool GetIsPlayCancelSe()
    {
        bool was = isPlayChoiceSe;
        isPlayChoiceSe = false;
        return was;
    }
}
