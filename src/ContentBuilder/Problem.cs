namespace ContentBuilder;

/// <summary>Something wrong in a source, told so that editors can jump to it. Only some of them fail the build.</summary>
public sealed record Problem(string File, int Line, string Text, bool Fails = true)
{
    public override string ToString() => $"{File}{(Line > 0 ? $"({Line})" : "")}: {(Fails ? "error" : "warning")} CONTENT: {Text}";
}

/// <summary>Ends a job whose source cannot be used at all.</summary>
public sealed class ProblemException(string file, int line, string text) : Exception(text)
{
    public Problem Problem { get; } = new(file, line, text);
}
