/*
 * Turns the words of ui_messages.txt into string constants of the class UiMessageConstants. Read
 * drops lines that begin with #, cuts the rest at spaces and splits each word at =, so "Ok"
 * becomes Ok = "Ok" and "Ok=btn_ok" becomes Ok = "btn_ok".
 */
using Microsoft.CodeAnalysis;

/// Makes the keys of screen texts, ui_messages.txt, known to the compiler.
[Generator]
public sealed class MessageKeyGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(
            context.AdditionalTextsProvider.Where(f => Path.GetFileName(f.Path) == "ui_messages.txt"),
            (output, file) =>
            {
                // The hint name is fixed and Roslyn takes a hint name once per generator, so a
                // project can hold just one ui_messages.txt.
                output.AddSource(
                    "UiMessageConstants.g.cs",
                    $$"""
                    namespace Vorn.UI;
                    /// <summary>The keys under which screens ask the MessageManager for their texts.</summary>
                    public static class UiMessageConstants
                    {
                    {{string.Concat(Read(file).Select(n => $"    public const string {n.Name} = \"{n.Key}\";\n"))}}}
                    """
                );
            }
        );

    /// <summary>"NAME", or "NAME=KEY" where they differ.</summary>
    internal static IEnumerable<(string Name, string Key)> Read(AdditionalText file) =>
        file.GetText()!
            .Lines.Select(l => l.ToString())
            .Where(l => !l.StartsWith("#"))
            .SelectMany(l => l.Split([' '], StringSplitOptions.RemoveEmptyEntries))
            .Select(w => w.Split('='))
            .Select(w => (w[0], w[w.Length - 1]));
}
