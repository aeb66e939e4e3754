/*
 * Walks a method's IL bytes from one opcode to the next, taking each operand's size from the
 * reflection opcode table.
 */
using System.Reflection.Emit;

namespace Cairnwake.ContentBuilder;

/// <summary>The steps of a method's compiled code: each with where its operand stands, and how many bytes that has.</summary>
public static class CompiledCode
{
    static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static IEnumerable<(OpCode Step, int At, int Size)> Steps(byte[] code)
    {
        for (int at = 0; at < code.Length;)
        {
            // A first byte of 0xfe opens a two-byte opcode: FE 01 is looked up as (short)0xfe01,
            // which is ceq.
            OpCode step = Codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            at += step.Size;
            // A switch holds a count and four bytes for each target, so three targets take 4 + 4 *
            // 3 = 16 bytes.
            int size = step.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
            yield return (step, at, size);
            at += size;
        }
    }
}
