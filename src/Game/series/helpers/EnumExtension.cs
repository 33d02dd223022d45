using System.Collections.Concurrent;
using System.Reflection;

namespace Vorn.Systems;

/// <summary>The kind of value that a member of an enumeration stands for.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ParamTypeAttribute(Type paramType) : Attribute
{
    public Type ParamType => paramType;
}

/// <summary>How the master tables write a member of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MasterParamAttribute(string masterParam) : Attribute
{
    public string MasterParam => masterParam;
}

/// <summary>What the members of enumerations say about themselves.</summary>
public static class EnumExtension
{
    static readonly ConcurrentDictionary<(Type, Enum), Attribute?> dic = new();

    static T? Find<T>(Enum value)
        where T : Attribute =>
        (T?)dic.GetOrAdd((typeof(T), value), static key => key.Item2.GetType().GetField($"{key.Item2}")?.GetCustomAttribute(key.Item1));

    public static Type? GetParamType(this Enum value) => Find<ParamTypeAttribute>(value)?.ParamType;

    /// <summary>Its own name when it says nothing else.</summary>
    public static string GetMasterParam(this Enum value) =>
        Find<MasterParamAttribute>(value)?.MasterParam is { Length: > 0 } name ? name : $"{value}";
}
