namespace Vorn.UI.Common.Library;

/// <summary>A line with a name and a value.</summary>
public abstract partial class LibraryInfoParamValue : Engine.Component
{
    public abstract void UseDefaultText();
    public abstract void SetValueText(string text, bool isDisplay);
}
