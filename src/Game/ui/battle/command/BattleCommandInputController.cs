using System.Input;
using Engine;
using Vorn.Defaine;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Shows what has to be entered for a special ability. Fingers have arrows there to enter it with.</summary>
public sealed partial class BattleCommandInputController : Component
{
    [MayBeEmpty]
    readonly LiveList<CommandVirtualPadArrowContentController> commandArrowContentList = new();

    internal partial SpecialAbilityCommandImageController commandImageController { get; set; }
    partial GUIClickController? attackButton { get; set; }
    partial GUIClickController? helpButton { get; set; }
    partial GUIClickController? cancelButton { get; set; }

    public void Initialize(Action<SpecialAbilityCommandId> onTouchEvent)
    {
        foreach (var arrow in commandArrowContentList)
            arrow.OnTouch = onTouchEvent;
        attackButton?.OnActionClick = static () => InputListener.Instance?.Press(Key.Action);
        helpButton?.OnActionClick = static () => InputListener.Instance?.Press(Key.Menu);
        cancelButton?.OnActionClick = static () => InputListener.Instance?.Press(Key.Cancel);
    }
}

/// <summary>An arrow under the thumb. It counts as soon as it is touched, and is lit while it is held.</summary>
public sealed partial class CommandVirtualPadArrowContentController : Component, IPressListener
{
    public SpecialAbilityCommandId InputCommandId { get; set; }
    public Action<SpecialAbilityCommandId>? OnTouch { get; set; }

    partial Node lightArrowImage { get; set; }

    protected override void OnShown() => lightArrowImage.Active = false;

    public void OnPointerDown(Pointer pointer)
    {
        lightArrowImage.Active = true;
        OnTouch?.Invoke(InputCommandId);
    }

    public void OnPointerUp(Pointer pointer) => lightArrowImage.Active = false;
}
