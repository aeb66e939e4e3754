using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Names the code that a type can run, so that a stage's results are made anew when its own steps, or what they use of
/// the engine, change, and not when something else does. It follows calls through the project's own assemblies; of a type
/// that is made on the way, every virtual method counts. Only what is found by name at run time escapes it.
/// </summary>
public sealed class CodeKey
{
    readonly HashSet<MemberInfo> seen = [];
    readonly Queue<MethodBase> next = new();
    readonly SortedSet<string> found = new(StringComparer.Ordinal);

    /// <summary>The same for the same code, also after another build. Of a static class every method counts.</summary>
    public static string Of(Type type)
    {
        CodeKey key = new();
        key.Make(type);
        while (key.next.TryDequeue(out MethodBase? method))
            key.Read(method);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', key.found))));
    }

    static bool IsOwn(Type type) => type.Assembly.GetName().Name!.StartsWith("Cairnwake.");

    /// <summary>Objects of the type exist: whoever has one may call what it overrides or implements.</summary>
    void Make(Type type)
    {
        if (type.IsGenericType)
            type = type.GetGenericTypeDefinition();
        if (!IsOwn(type) || !seen.Add(type))
            return;
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (MethodInfo method in type.GetMethods(own))
            if (method.IsVirtual || method.IsStatic && type.IsAbstract && type.IsSealed)
                Reach(method);
        foreach (ConstructorInfo constructor in type.GetConstructors(own))
            Reach(constructor);
        if (type.BaseType is { } above)
            Make(above);
    }

    void Reach(MemberInfo member)
    {
        if (member is Type used)
        {
            if (used.IsValueType)
                Make(used);
            return;
        }
        Type type = member.DeclaringType!;
        if (!IsOwn(type))
        {
            // A library is known by its version.
            found.Add(type.Assembly.FullName!);
            return;
        }
        if (member is ConstructorInfo || type.IsValueType)
            Make(type);
        if (type.TypeInitializer is { } first && seen.Add(first))
            next.Enqueue(first);
        if (member is MethodBase && member.Module.ResolveMethod(member.MetadataToken) is { } method && seen.Add(method))
            next.Enqueue(method);
    }

    /// <summary>Notes a method's code with the names of what it uses, as their numbers change with every build.</summary>
    void Read(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return;
        Type[]? ofType = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        Type[]? ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        StringBuilder text = new($"{method.DeclaringType} {method}:");
        foreach ((OpCode step, int at, int size) in CompiledCode.Steps(code))
        {
            text.Append(' ').Append(step.Name).Append(' ');
            if (step.OperandType is OperandType.InlineString)
            {
                text.Append(method.Module.ResolveString(BitConverter.ToInt32(code, at)));
            }
            else if (step.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                MemberInfo used = method.Module.ResolveMember(BitConverter.ToInt32(code, at), ofType, ofMethod)!;
                text.Append(used.DeclaringType).Append('.').Append(used);
                Reach(used);
            }
            else
            {
                text.Append(Convert.ToHexString(code, at, size));
            }
        }
        found.Add(text.ToString());
    }
}
