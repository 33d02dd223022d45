using Vorn.Data;
using Vorn.Defaine;

namespace Vorn.UI.KeyInput;

/// <summary>A row of the title's menu. Its colours are the template's.</summary>
public sealed partial class TitleCommandContentView : TextRow<TitleCommandContentData>
{
    public TitleCommandId CommandId => Entry?.Id ?? TitleCommandId.Non;

    protected override string TextOf(TitleCommandContentData entry) => entry.Name;
}
