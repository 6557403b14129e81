/*
 * Applies the signs of the expression language to values that DefaultExpressionVisitor has already
 * computed. Binary and Unary sort their operands with Values.TypeOf, look the sign up in a table
 * of accepted types, and only then unbox and compute; Choose picks a branch of a condition. Signs
 * are token types of the generated parser, and the vocabulary turns them into text for error
 * messages.
 */
using Antlr4.Runtime;
using Antlr4.Runtime.Misc;
using static Rules.Expressions.Grammar.wyxParser;

namespace Rules.Expressions;

public enum OperandType
{
    Number,
    Boolean,
    BundleDictionary,
}

/// <summary>What operators accept, and what they give.</summary>
internal sealed class Operators(IVocabulary vocabulary)
{
    private static readonly OperandType[] Numbers = [OperandType.Number];
    private static readonly OperandType[] Booleans = [OperandType.Boolean];
    private static readonly OperandType[] Both = [OperandType.Number, OperandType.Boolean];

    /// <summary>
    /// Bundles are in no list, so no sign takes them. The default arms of the switches below rely
    /// on these tables: a new sign needs an entry here and its own arm.
    /// </summary>
    private static readonly Dictionary<int, OperandType[]> BinaryOperationTypes = new()
    {
        [OR] = Booleans, [AND] = Booleans,
        [EQUAL] = Both, [NOT_EQUAL] = Both,
        [GREATER] = Numbers, [GREATER_OR_EQUAL] = Numbers, [LOWER] = Numbers, [LOWER_OR_EQUAL] = Numbers,
        [ADD] = Numbers, [SUBTRACT] = Numbers, [MULTIPLY] = Numbers, [DIVIDE] = Numbers, [MODULO] = Numbers,
    };

    private static readonly Dictionary<int, OperandType[]> UnaryOperationTypes = new()
    {
        [NOT] = Booleans, [ADD] = Numbers, [SUBTRACT] = Numbers,
    };

    /// <summary>
    /// The types of the branches are not compared with each other, so one may be a number and the
    /// other a bundle.
    /// </summary>
    public static object? Choose(object? condition, object? first, object? second)
    {
        var type = Values.TypeOf(condition);
        Values.TypeOf(first);
        Values.TypeOf(second);
        if (type != OperandType.Boolean)
            throw new ParseCanceledException($"Left operand type of ternary operation must be boolean (is {type})");
        return (bool)condition! ? first : second;
    }

    public object Binary(object? left, int sign, object? right)
    {
        var (leftType, rightType) = (Values.TypeOf(left), Values.TypeOf(right));
        var name = vocabulary.GetLiteralName(sign);
        // Types are compared before the table is asked, so true and 1 can't be tested for
        // equality, although that sign takes both types.
        if (leftType != rightType)
            throw new ParseCanceledException($"Cannot perform binary operation ({name}) with operands of different types ({leftType} and {rightType})");
        if (!BinaryOperationTypes[sign].Contains(leftType))
            throw new ParseCanceledException($"Binary operator {name} is incompatible with operand type {leftType}");
        return leftType == OperandType.Boolean ? Decide((bool)left!, sign, (bool)right!) : Compute((long)left!, sign, (long)right!);
    }

    public object Unary(int sign, object? value)
    {
        var type = Values.TypeOf(value);
        if (!UnaryOperationTypes[sign].Contains(type))
            throw new ParseCanceledException($"Unary operator {vocabulary.GetLiteralName(sign)} is incompatible with operand type {type}");
        // A minus directly before digits doesn't come here, because the visitor reads it with the
        // number; the one in -(5) does.
        return sign switch
        {
            NOT => !(bool)value!,
            ADD => value!,
            _ => (long)value! != long.MinValue ? -(long)value : throw new ParseCanceledException($"Overflow on arithmetic operation: -({value})"),
        };
    }

    private static bool Decide(bool left, int sign, bool right) => sign switch
    {
        AND => left && right,
        OR => left || right,
        EQUAL => left == right,
        _ => left != right,
    };

    private object Compute(long left, int sign, long right) => sign switch
    {
        EQUAL => left == right,
        NOT_EQUAL => left != right,
        GREATER => left > right,
        GREATER_OR_EQUAL => left >= right,
        LOWER => left < right,
        LOWER_OR_EQUAL => left <= right,
        _ => Calculate(left, sign, right),
    };

    private long Calculate(long left, int sign, long right)
    {
        if (right == 0 && sign == DIVIDE) throw new ParseCanceledException("Division by zero!");
        if (right == 0 && sign == MODULO) throw new ParseCanceledException("Modulo by zero!");
        // Int128 holds the exact result of each operation, even of the lowest long divided by -1,
        // so one range check afterwards finds every overflow. Division cuts toward zero: -7 / 2 is
        // -3, and -7 % 2 is -1.
        var result = sign switch
        {
            ADD => (Int128)left + right,
            SUBTRACT => (Int128)left - right,
            MULTIPLY => (Int128)left * right,
            DIVIDE => (Int128)left / right,
            _ => (Int128)left % right,
        };
        // Multiplying goes by the magnitude: the lowest number is out of its reach.
        var lowest = sign == MULTIPLY ? -long.MaxValue : long.MinValue;
        // For example, -4611686018427387904 * 2 gives the lowest long and fails, while the same
        // number added to itself passes.
        return result >= lowest && result <= long.MaxValue
            ? (long)result
            : throw new ParseCanceledException($"Overflow on arithmetic operation: {left} {vocabulary.GetLiteralName(sign).Trim('\'')} {right}");
    }
}
