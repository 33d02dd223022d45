using Engine;

namespace Vorn.UI;

/// <summary>A text that always stands there, by its key: "title .big Caption:MENU_COMMAND_EQUIPMENT".</summary>
public sealed partial class Caption : Component, IMain
{
    string IMain.Main => nameof(Text);

    partial Label text { get; set; }

    public string Text
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "";

    protected override void OnShown() => Show();

    void Show()
    {
        if (Text != "" && IsRunning)
            text.Text = MenuText.Of(Text);
    }
}
