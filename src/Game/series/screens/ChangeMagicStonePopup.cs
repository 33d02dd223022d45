using Vorn.Data.User;

namespace Vorn.UI.KeyInput;

/// <summary>Is this for that member? The member is seen beside the name of the thing and what it does.</summary>
public sealed partial class ChangeMagicStonePopup : CommonPopup
{
    partial MenuCharacterController characterController { get; set; }

    public static ChangeMagicStonePopup? Ask(OwnedCharacterData member, string name, string description, Action yes, Action no)
    {
        var popup = Create<ChangeMagicStonePopup>([]);
        popup?.Title = name;
        popup?.Message = description;
        popup?.characterController.SetData(member, isFace: false);
        Ask(popup, yes, no, beginsWithNo: false);
        return popup;
    }
}
