/*
 * Shows the licence text above the title and switches the title window off meanwhile. Initialize
 * has to come first: it reads the text into lines and leaves the window hidden. SetActive(true)
 * then lays the text out, and the owner has to call UpdateController for the keys to work. The
 * cancel key and the back command both end in Leave.
 */
using System.Input;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Shows the licences, to be read with keys, wheel or drag.</summary>
public sealed partial class LicenseWindowController : LicenseWindowBaseController, ITitleSubScreen
{
    /// <summary>The part of the text that a step scrolls.</summary>
    const float rate = .05f;

    readonly RepeatKeys keys;
    bool isShown;

    partial TitleWindowController? parentController { get; set; }
    partial Label windowNameText { get; set; }
    partial ScrollArea textScrollRect { get; set; }
    partial Label baseTextObject { get; set; }
    partial CommonCommand back { get; set; }

    public Action? OnKeyCancel { get; set; }

    public LicenseWindowController() => keys = new(Key.Up, Key.Down, Scroll);

    public void Initialize(TitleWindowController controller)
    {
        parentController = controller;
        windowNameText.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_TITLE_LICENSE") ?? "";
        back.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_COMMAND_BACK") ?? "";
        back.SetFocus(true);
        back.clickController.OnActionClick = Leave;
        licenseRecordTextList = ParseMessage(GetAsset(LicenseTextAssetName));
        Node.Active = false;
    }

    public void SetActive(bool isActive)
    {
        Node.Active = isShown = isActive;
        parentController?.SetEnableTitleWindow(!isActive);
        if (!isActive)
            return;
        baseTextObject.Text = string.Join('\n', licenseRecordTextList);
        var box = Box.Of(baseTextObject.Node);
        // The height has to follow the text, and can only be measured once the text is set.
        box.Size = box.Size with { Y = baseTextObject.FullHeight };
        textScrollRect.Position = new(0, 1);
    }

    public void UpdateController()
    {
        if (!isShown)
            return;
        keys.Update();
        if (MenuKeys.Down(Key.Cancel))
            Leave();
    }

    /// <summary>
    /// Position 1 is the top and 0 the end: from 1, a step of 1 leads to .95, and twenty of them to
    /// the end. At either end a step further out sets nothing.
    /// </summary>
    void Scroll(int step)
    {
        float place = textScrollRect.Position.Y;
        if (step < 0 ? place < 1 : place > 0)
            textScrollRect.Position = new(0, Math.Clamp(place - step * rate, 0, 1));
    }

    /// <summary>
    /// The title window is on again before the owner hears of it.
    /// </summary>
    void Leave()
    {
        SetActive(false);
        OnKeyCancel?.Invoke();
        MenuSound.Play(SystemSeDefine.CancelId);
    }
}
