namespace Vorn.UI;

/// <summary>The first screen of an extra. Whoever leaves it sees it until the scene has faded.</summary>
public abstract partial class ExtraScreen : MenuScreen
{
    protected override void Leave()
    {
        IsBusy = true;
        OnCancel?.Invoke();
    }
}
