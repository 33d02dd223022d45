using Vorn.Systems.Network;

namespace Vorn.UI.KeyInput;

/// <summary>A text for the <see cref="ReadingWindow"/>.</summary>
public interface IReading
{
    string Title { get; }

    /// <summary>Shows it, when it has come at the latest; the player may have left by then.</summary>
    void Begin(Action<string> show);
}

/// <summary>The licences of the software that the game stands on.</summary>
sealed class Licences : IReading
{
    const string kAsset = "license";

    public string Title => MenuText.Of("MENU_TITLE_LICENSE");

    public void Begin(Action<string> show) =>
        show(TextReader.ReadTextFile(UIResourceLoader.GroupName.SerialLicenseText, kAsset)?.ReplaceLineEndings("\n") ?? "");
}

/// <summary>The news of the makers, as their page tells it.</summary>
sealed class News : IReading
{
    public string Title => MenuText.Of("MENU_TITLE_NEWS_TITLE");

    public void Begin(Action<string> show)
    {
        show(MenuText.Of("DISPLAY_DURING_LOADING"));
        var page = new NoticePage { Url = Notice.Page };
        page.OnComplete = () => show(page.Text);
        page.OnError = _ => show(MenuText.Of("MENU_TITLE_NEWS_FAILED"));
        Notice.Send(page);
    }
}
