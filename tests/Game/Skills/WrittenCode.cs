using System.Reflection;
using System.Reflection.Emit;
using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

/// <summary>What the compiled code of a class and of those that it derives from names: texts, and whole numbers.</summary>
public static class WrittenCode
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IEnumerable<string> Texts(Type type) => Operands(type).OfType<string>();

    public static IEnumerable<int> Numbers(Type type) => Operands(type).OfType<int>();

    /// <summary>Up to the first class of another assembly.</summary>
    static IEnumerable<object> Operands(Type type) =>
        [.. WithNested(type).SelectMany(one => one.GetMethods(Own).Cast<MethodBase>().Concat(one.GetConstructors(Own))).SelectMany(Operands),
         .. type.BaseType is { } above && above.Assembly == type.Assembly ? Operands(above) : []];

    /// <summary>Routines and small functions become classes within.</summary>
    static IEnumerable<Type> WithNested(Type type) => type.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic).SelectMany(WithNested).Prepend(type);

    static IEnumerable<object> Operands(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        foreach ((OpCode step, int at, _) in CompiledCode.Steps(code))
            if (step.OperandType == OperandType.InlineString)
                yield return method.Module.ResolveString(BitConverter.ToInt32(code, at));
            else if (step.OperandType == OperandType.InlineI)
                yield return BitConverter.ToInt32(code, at);
    }
}
