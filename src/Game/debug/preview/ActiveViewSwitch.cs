using Engine;

namespace Vorn.Debugs;

/// <summary>Shows something and hides it again.</summary>
public sealed partial class ActiveViewSwitch : Component
{
    partial Node? view { get; set; }

    public void ActiveSwitch() => view?.Active = !view.Active;
}
