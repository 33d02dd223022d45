/*
 * Finds a title command by its id; the last match wins, null if none.
 */
using Vorn.Defaine;

namespace Vorn.Data;

partial class TitleCommandData
{
    public TitleCommandContentData? GetContent(TitleCommandId id) => Contents.FindLast(c => c.Id == id);
}
