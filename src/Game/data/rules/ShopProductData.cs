using Vorn.Data.Master;
using Vorn.Defaine.Content;

namespace Vorn.Data;

/// <summary>One line of a shop. Prices are those of a single piece; a limit of 0 is none.</summary>
public sealed record ShopProductData(
    int ProductId,
    Content? Content,
    string ProductName,
    string ProductMessage,
    int Buy,
    int Sell,
    int Limit
)
{
    public int ContentId => Content?.Id ?? 0;
    public ContentType ContentType => (ContentType)(Content?.TypeId ?? 0);
    public int ContentValue => Content?.TypeValue ?? 0;
}
