using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Cairnwake.Engine;

/// <summary>
/// A method is compiled when it is first called, and the frame stands still for it. Here classes are compiled on another thread,
/// with their bases and all that their fields hold, before something new begins. The engine itself has long been in use.
/// </summary>
static class CodeAhead
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    // Code belongs to the program and not to a world.
    static readonly ConcurrentDictionary<Type, bool> Known = new();

    public static Task Compile(Type type) => Known.ContainsKey(type) ? Task.CompletedTask : Task.Run(() => Follow(type));

    static void Follow(Type type)
    {
        while (type.GetElementType() is { } element)
            type = element;
        if (!IsOfGame(type.Assembly) || type.IsGenericType || type.IsEnum || type.IsInterface || type.IsSubclassOf(typeof(Delegate)) || !Known.TryAdd(type, true))
            return;
        foreach (MethodBase method in type.GetMembers(Own).OfType<MethodBase>())
            if (!method.IsAbstract && !method.IsGenericMethod && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        if (type.BaseType is { } based)
            Follow(based);
        foreach (Type part in type.GetNestedTypes(Own).Concat(type.GetFields(Own).SelectMany(field => field.FieldType.GetGenericArguments().Append(field.FieldType))))
            Follow(part);
    }

    static bool IsOfGame(Assembly assembly) => assembly != typeof(CodeAhead).Assembly && assembly.GetName().Name!.StartsWith("Cairnwake", StringComparison.Ordinal);
}
