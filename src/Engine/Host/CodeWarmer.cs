using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Compiles the program's own code on another thread while the player looks at something quiet. Otherwise each screen would stutter the
/// first time that it opens, because .NET compiles what is called for the first time.
/// </summary>
public static class CodeWarmer
{
    static readonly Assembly engine = typeof(CodeWarmer).Assembly;
    static readonly HashSet<Type> done = [];
    static Task? work;

    /// <summary>Once for the whole process. About a second of one core.</summary>
    public static void Begin(Assembly game) =>
        work ??= Task.Factory.StartNew(
            () =>
            {
                foreach (var type in game.GetTypes().Concat(engine.GetTypes()))
                    try
                    {
                        Prepare(type, game);
                    }
                    catch (Exception e)
                    {
                        Log.Info($"{type} is compiled when it is needed: {e.Message}");
                    }
            },
            TaskCreationOptions.LongRunning
        );

    static void Prepare(Type type, Assembly game)
    {
        if (type.IsInterface || type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate)) || !done.Add(type))
            return;
        if (type.IsEnum)
            PrepareComparison(type);
        RuntimeTypeHandle[]? kinds = type.IsGenericType ? [.. type.GetGenericArguments().Select(t => t.TypeHandle)] : null;
        foreach (
            var member in type.GetMembers(
                BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic
            )
        )
            if (member is MethodBase { IsAbstract: false, ContainsGenericParameters: false } method)
            {
                if (method.IsVirtual)
                    method.MethodHandle.GetFunctionPointer(); // without an address of its own it would be passed over
                RuntimeHelpers.PrepareMethod(method.MethodHandle, kinds);
            }
            else if (
                member is FieldInfo { FieldType: { IsGenericType: true } kind }
                && Array.Exists(kind.GetGenericArguments(), IsOwnValue)
            )
                Prepare(kind, game);

        bool IsOwnValue(Type t) => t.IsValueType && (t.Assembly == game || t.Assembly == engine); // what holds them is compiled for each anew
    }

    /// <summary>How lists, dictionaries and the like tell one from another is found out by reflection, once for each kind.</summary>
    static void PrepareComparison(Type kind)
    {
        object? comparer = typeof(EqualityComparer<>)
            .MakeGenericType(kind)
            .GetProperty(nameof(EqualityComparer<int>.Default))!
            .GetValue(null);
        foreach (var method in comparer!.GetType().GetMethods(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public))
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [kind.TypeHandle]);
    }
}
