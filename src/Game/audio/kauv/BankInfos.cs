namespace KAUV;

/// <summary>Sounds that share a volume.</summary>
public sealed record CategoryInfo(int Number, string Name);

/// <summary>A room that sounds are heard in.</summary>
public sealed record EffectPresetInfo(int Number, string Name);
