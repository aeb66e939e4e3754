using System.Reflection;
using System.Reflection.Emit;

namespace Cairnwake.Tests;

/// <summary>What the compiled code of a class and of those that it derives from names: texts, and whole numbers.</summary>
public static class WrittenCode
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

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
        for (int at = 0; at < code.Length;)
        {
            OpCode operation = codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            at += operation.Size;
            if (operation.OperandType == OperandType.InlineString)
                yield return method.Module.ResolveString(BitConverter.ToInt32(code, at));
            else if (operation.OperandType == OperandType.InlineI)
                yield return BitConverter.ToInt32(code, at);
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
