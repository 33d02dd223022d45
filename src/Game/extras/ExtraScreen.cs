namespace Vorn.UI;

/// <summary>A full page of an extra. Whoever leaves the first one sees it until the scene has faded; others are opened from it.</summary>
public abstract partial class ExtraScreen : MenuScreen
{
    protected override void Leave()
    {
        if (OnCancel is not { } leave)
        {
            base.Leave();
            return;
        }
        IsBusy = true;
        leave();
    }
}
