/*
 * Collects names from shader and controller files among the additional files and writes them out
 * as C# members. NamesIn does the reading for both outputs: a regex picks the names of each file,
 * and the files are merged into one sorted list. Shader names end up in Prop.g.cs, controller
 * names in Anim.g.cs.
 */
using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;

/// Makes names of shader and controller files known to the compiler: material[Prop._Alpha] and arrow.Fire(Anim.ActiveUpTrigger).
[Generator]
public sealed class NameGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Group 1 holds the names with the blanks before them: "uniform vec4 _Color;" gives " _Color",
    /// and "floats Speed=1 # note" gives " Speed=1", since a word that begins with # ends the
    /// match.
    /// </summary>
    static readonly Regex values = new(@"^\s*(?:uniform\s+\w+|#pragma\s+switches)((?:[ \t]+\w+)+)", RegexOptions.Multiline),
        parameters = new(@"^(?:triggers|bools|floats)((?:[ \t]+[^#\s]\S*)+)", RegexOptions.Multiline);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var props = NamesIn(context, values, ".shader", ".glsl");
        context.RegisterSourceOutput(props, (output, names) =>
        {
            if (names.IsEmpty)
                return;
            // Each string is converted to a Prop once, in a static field; the extension property
            // hands out that field.
            output.AddSource(
                "Prop.g.cs",
                $$"""
                namespace Engine;
                /// <summary>The values that the shaders of the game declare.</summary>
                public static class PropNames
                {
                {{string.Concat(
                    names.Select(n => $"    static readonly global::Engine.Prop p{n} = \"{n}\";\n")
                )}}    extension(global::Engine.Prop)
                    {
                {{string.Concat(names.Select(n => $"        public static global::Engine.Prop {n} => p{n};\n"))}}    }
                }
                """
            );
        });
        var anims = NamesIn(context, parameters, ".anim");
        context.RegisterSourceOutput(anims, (output, names) =>
        {
            if (names.IsEmpty)
                return;
            output.AddSource(
                "Anim.g.cs",
                $$"""
                namespace Engine;
                /// <summary>The parameters that the controllers of the game have.</summary>
                public static class Anim
                {
                {{string.Concat(names.Select(n => $"    public const string {n} = \"{n}\";\n"))}}}
                """
            );
        });
    }

    /// <summary>
    /// The merged names travel as one string because strings compare by value, while an
    /// ImmutableArray compares by its underlying array; an edit that leaves the names equal thus
    /// stops before the output. Sorting makes the result independent of file order. The length test
    /// is needed because splitting "" would give one empty name.
    /// </summary>
    static IncrementalValueProvider<ImmutableArray<string>> NamesIn(
        IncrementalGeneratorInitializationContext context,
        Regex find,
        params string[] endings
    ) =>
        context
            .AdditionalTextsProvider.Where(f => endings.Any(f.Path.EndsWith))
            .Select((f, stop) => string.Join(" ", find.Matches(f.GetText(stop)!.ToString()).Cast<Match>().Select(m => m.Groups[1].Value)))
            .Collect()
            .Select(
                (all, _) =>
                    string.Join(
                        " ",
                        all.SelectMany(a => a.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries))
                            .Select(n => n.Split('=')[0])
                            .Where(Microsoft.CodeAnalysis.CSharp.SyntaxFacts.IsValidIdentifier)
                            .Distinct()
                            .OrderBy(n => n, StringComparer.Ordinal)
                    )
            )
            .Select((all, _) => all.Length == 0 ? [] : all.Split(' ').ToImmutableArray());
}
