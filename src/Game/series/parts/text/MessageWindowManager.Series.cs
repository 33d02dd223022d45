/*
 * Hands changes of text, speaker and visibility to currentWindowController. While there is no such
 * controller a call does nothing, and the value is not kept for a later window, so these are
 * called once a window is current.
 */
using Engine;
using Vorn.Management;

namespace Vorn.Message;

partial class MessageWindowManager
{
    public void SetTextAnchor(Align alignment) => currentWindowController?.SetTextAnchor(alignment);

    public void SetSpeakerAnchor(SpeakerAnchor anchor) => currentWindowController?.SetSpekerAnchor(anchor);

    public void SetSpeker(string name) => currentWindowController?.SetSpeker(name);

    public void SetSpekerColor(Color color) => currentWindowController?.SetSpekerColor(color);

    public void SetTextColor(Color color) => currentWindowController?.SetTextColor(color);

    public void SetSpeakerAsset(string? name) => currentWindowController?.SetSpeakerAsset(name);

    public void ShowWindow(bool isShown) => currentWindowController?.ShowWindow(isShown);
}
