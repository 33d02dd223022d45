/*
 * Plans one job for each source with a listed ending, which writes its bytes unchanged to the same
 * place.
 */
namespace ContentBuilder.Copies;

/// <summary>What the game reads as it was written.</summary>
sealed class CopyConverter : IConverter
{
    /// <summary>
    /// A source whose ending is not listed gets no job here.
    /// </summary>
    static readonly string[] endings =
    [
        ".tree",
        ".scene",
        ".style",
        ".anim",
        ".shader",
        ".glsl",
        ".material",
        ".atlas",
        ".png",
        ".json",
        ".bank",
    ];

    public IEnumerable<Work> Plan(Sources sources) =>
        endings.SelectMany(ending => sources.Take(ending).Select(source => Work.Of(source, ending, s => s.Bytes)));
}
