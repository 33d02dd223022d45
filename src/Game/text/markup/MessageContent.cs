namespace Vorn.Systems.Message;

/// <summary>A piece of a message: text, or something that happens at this place.</summary>
public abstract record BaseContent(string ContentText = "");

public sealed record TextContent(string Text) : BaseContent(Text);

/// <summary>A pause.</summary>
public sealed record WaitContent(float Time) : BaseContent;

/// <summary>A pause until a key is pressed.</summary>
public sealed record PressWaitContent : BaseContent;

public sealed record NewPageContent : BaseContent;

/// <summary>From here on pages turn by themselves.</summary>
public sealed record AutoPageContent : BaseContent;

/// <summary>The text stands in the middle of its line.</summary>
public sealed record CenterContent : BaseContent;

/// <summary>A key word: its colour as RRGGBB, or none, and the sound that comes with it, or 0.</summary>
public sealed record EmphasisContent(string Text, string TextColor, int SeIndex) : BaseContent(Text);
