namespace Engine;

/// <summary>A list of a component that code fills, or that has nothing in some templates. Of all others the build check tells when they stay empty.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MayBeEmptyAttribute : Attribute;
