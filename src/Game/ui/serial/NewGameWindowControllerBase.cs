using Engine;
using Vorn.Defaine;
using Vorn.UI.KeyInput;

namespace Serial.Template.UI.KeyInput;

/// <summary>What a new game begins with differs from title to title: here each puts its own window in.</summary>
public abstract partial class NewGameWindowControllerBase : Component, ITitleSubScreen
{
    public Action<CharacterSelectCommnadId>? OnKeyAction { get; set; }
    public Action? OnKeyCancel { get; set; }

    public abstract void Initialize(TitleWindowController controller);
    public abstract void SetActive(bool isActive);
    public abstract void UpdateController();
    public abstract void Reset();
}
