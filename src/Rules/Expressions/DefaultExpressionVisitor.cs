/*
 * Walks a parse tree from the loosest binding rule to the tightest: a condition, six levels of
 * two-sided operators, a sign, a bundle lookup, then numbers, names, calls and nested expressions.
 * Visit methods return untyped results that their callers cast: operator rules give a token type
 * as int, identifiers a string, parameter lists a List<object>. A changed return type therefore
 * breaks the caller only at run time. Operators checks types and does the arithmetic, while the
 * two callbacks supply variables and functions from outside.
 */
using System.Globalization;
using Antlr4.Runtime;
using Antlr4.Runtime.Misc;
using Antlr4.Runtime.Tree;
using Rules.Expressions.Grammar;
using static Rules.Expressions.Grammar.wyxParser;

namespace Rules.Expressions;

/// <summary>
/// Evaluates one parsed expression. Both sides of every operator and both branches of a condition are evaluated, whatever they decide.
/// Every failure is a <see cref="ParseCanceledException"/>.
/// </summary>
public sealed class DefaultExpressionVisitor(
    IVocabulary vocabulary, Func<string, object?>? variableCallback, Func<string, object[], object?>? functionCallback) : wyxBaseVisitor<object?>
{
    /// <summary>A number that was read together with the minus in front of it.</summary>
    private sealed record NegativeValueContainer(long Value);

    private readonly Operators operators = new(vocabulary);

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>
    /// The base visitor would return the result of the last child, so the expression is named here
    /// to keep its value.
    /// </summary>
    public override object? VisitStart_expression(Start_expressionContext context) => Visit(context.expression());

    public override object? VisitExpression(ExpressionContext context)
    {
        var first = Visit(context.expression_term());
        // Both branches are visited before Choose sees the condition, so a condition can't guard
        // against a division by zero in the branch it leaves out.
        return context.IF() is null ? first : Operators.Choose(first, Visit(context.expression(0)), Visit(context.expression(1)));
    }

    public override object? VisitExpression_term(Expression_termContext context) =>
        Binary(context.expression_term2(), context.binary_operator_precedence1(), context.expression_term());

    public override object? VisitExpression_term2(Expression_term2Context context) =>
        Binary(context.expression_term3(), context.binary_operator_precedence2(), context.expression_term2());

    public override object? VisitExpression_term3(Expression_term3Context context) =>
        Binary(context.expression_term4(), context.binary_operator_precedence3(), context.expression_term3());

    public override object? VisitExpression_term4(Expression_term4Context context) =>
        Binary(context.expression_term5(), context.binary_operator_precedence4(), context.expression_term4());

    public override object? VisitExpression_term5(Expression_term5Context context) =>
        Binary(context.expression_term6(), context.binary_operator_precedence5(), context.expression_term5());

    public override object? VisitExpression_term6(Expression_term6Context context) =>
        Binary(context.expression_term7(), context.binary_operator_precedence6(), context.expression_term6());

    /// <summary>
    /// Without a sign the level has one operand, whose value passes through. With one, the right
    /// side is the rest of the chain on the same level, so equal signs group from the right: 10 - 4
    /// - 3 is 10 - (4 - 3) = 9.
    /// </summary>
    private object? Binary(IParseTree left, IParseTree? sign, IParseTree? right) =>
        sign is null ? Visit(left) : operators.Binary(Visit(left), (int)Visit(sign)!, Visit(right!));

    public override object? VisitExpression_term7(Expression_term7Context context)
    {
        var value = Visit(context.expression_term8());
        // The minus is already in the number, and applying the sign again would turn -5 into 5. In
        // -(5) the 5 is a plain long, so its sign goes through Operators.Unary below.
        if (value is NegativeValueContainer negative) return negative.Value;
        return context.unary_operator() is { } sign ? operators.Unary((int)Visit(sign)!, value) : value;
    }

    /// <summary>
    /// A key after the value reads one amount out of a bundle. A missing product or property fails
    /// the evaluation and doesn't count as 0.
    /// </summary>
    public override object? VisitExpression_term8(Expression_term8Context context)
    {
        var value = Visit(context.expression_term9());
        if (context.bundle_dictionary_key() is not { } keyContext) return value;
        var key = (BundleDictionaryKey)Visit(keyContext)!;
        if (value is not BundleDictionary bundle)
            throw new ParseCanceledException($"Incorrect type for bundle dictionary (Type: {value?.GetType().Name})");
        if (!bundle.TryGetValue(key.ProductId, out var properties))
            throw new ParseCanceledException($"Product not found on Bundle Dictionary: {key}");
        return properties.TryGetValue(key.PropertyId, out var found)
            ? found
            : throw new ParseCanceledException($"Property not found on Bundle Dictionary: {key}");
    }

    public override object? VisitExpression_term9(Expression_term9Context context)
    {
        if (context.NUMBER() is { } number) return Number(number.GetText(), IsNegated(context));
        if (context.variable_identifier() is { } variable) return Variable((string)Visit(variable)!);
        // A reserved word in the place of a value is looked up as a variable under its own text.
        if (context.RESERVED_WORD() is { } reserved) return Variable(reserved.GetText());
        if (context.function_identifier() is { } function) return Call((string)Visit(function)!, (object[])Visit(context.function_parameters_wrap())!);
        return Visit(context.bundle_dictionary() ?? (IParseTree)context.expression());
    }

    /// <summary>
    /// The parent is the term8 around the number, and the next one up the term7 that may hold a
    /// sign. A nested expression puts more levels between them, so only a minus directly before the
    /// digits counts. This depends on the grammar's nesting.
    /// </summary>
    private static bool IsNegated(Expression_term9Context context) =>
        context.Parent?.Parent is Expression_term7Context term && term.unary_operator()?.SUBTRACT() is not null;

    /// <summary>The lowest number has no positive counterpart, so a minus is read with the digits.</summary>
    private static object Number(string digits, bool negative)
    {
        // 9223372036854775808 is one more than a long holds and fails alone, but with the minus it
        // parses as the lowest long.
        if (!long.TryParse((negative ? "-" : "") + digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value))
            throw new ParseCanceledException($"Cannot parse integer value: {digits}");
        return negative ? new NegativeValueContainer(value) : value;
    }

    /// <summary>
    /// Whatever the callback throws is wrapped, with the cause kept as the inner exception, so that
    /// the solver has one exception type to catch. A null value fails as well.
    /// </summary>
    private object Variable(string name)
    {
        if (variableCallback is null)
            throw new ParseCanceledException($"Cannot get value for variable named {name} (variable callback not provided)");
        object? value;
        try
        {
            value = variableCallback(name);
        }
        catch (Exception error)
        {
            throw new ParseCanceledException($"Exception thrown from when getting value for variable named {name}", error);
        }
        return Values.Normalize(value ?? throw new ParseCanceledException($"Null value found for variable named {name}"));
    }

    /// <summary>
    /// The prefix decides who answers. Names with it go to StandardFunctions, without the prefix
    /// and with the clock, and never reach the callback, so a caller can't replace them.
    /// </summary>
    private object Call(string name, object[] arguments)
    {
        var value = name.StartsWith(StandardFunctions.Prefix, StringComparison.Ordinal)
            ? StandardFunctions.Call(name[StandardFunctions.Prefix.Length..], arguments, Clock)
            : CallBack(name, arguments);
        return Values.Normalize(value ?? throw new ParseCanceledException($"Null value returned from function named {name}"));
    }

    /// <summary>
    /// A null result passes through here, as Call rejects it for both kinds of function.
    /// </summary>
    private object? CallBack(string name, object[] arguments)
    {
        if (functionCallback is null)
            throw new ParseCanceledException($"Cannot call function named {name} (function callback not provided)");
        try
        {
            return functionCallback(name, arguments);
        }
        catch (Exception error)
        {
            throw new ParseCanceledException($"Exception thrown from function named {name}", error);
        }
    }

    /// <summary>
    /// An operator rule is known by its first token, whose type is the key that Operators looks up.
    /// It must stay an int, which Binary and VisitExpression_term7 unbox.
    /// </summary>
    public override object? VisitBinary_operator_precedence1(Binary_operator_precedence1Context context) => context.Start.Type;
    public override object? VisitBinary_operator_precedence2(Binary_operator_precedence2Context context) => context.Start.Type;
    public override object? VisitBinary_operator_precedence3(Binary_operator_precedence3Context context) => context.Start.Type;
    public override object? VisitBinary_operator_precedence4(Binary_operator_precedence4Context context) => context.Start.Type;
    public override object? VisitBinary_operator_precedence5(Binary_operator_precedence5Context context) => context.Start.Type;
    public override object? VisitBinary_operator_precedence6(Binary_operator_precedence6Context context) => context.Start.Type;
    public override object? VisitUnary_operator(Unary_operatorContext context) => context.Start.Type;

    public override object? VisitVariable_identifier(Variable_identifierContext context) =>
        Join(context.BASIC_IDENTIFIER(), ".", context.variable_identifier());

    public override object? VisitFunction_identifier(Function_identifierContext context) =>
        Join(context.BASIC_IDENTIFIER(), "::", context.function_identifier());

    /// <summary>
    /// The rule nests to the right, so visiting the rest returns the remainder already joined: for
    /// a::b::c that is b::c, and a:: goes in front.
    /// </summary>
    private string Join(ITerminalNode first, string separator, IParseTree? rest) =>
        rest is null ? first.GetText() : first.GetText() + separator + Visit(rest);

    public override object? VisitFunction_parameters_wrap(Function_parameters_wrapContext context) =>
        context.function_parameters() is { } parameters ? ((List<object>)Visit(parameters)!).ToArray() : Array.Empty<object>();

    public override object? VisitFunction_parameters(Function_parametersContext context)
    {
        var values = new List<object>();
        // Each node holds one parameter and the rest of the list, so following the rest keeps the
        // written order.
        for (var rest = context; rest is not null; rest = rest.function_parameters())
            values.Add(Visit(rest.function_parameter())!);
        return values;
    }

    /// <summary>
    /// A string loses its first and last character, the quotes; nothing inside it is unescaped.
    /// </summary>
    public override object? VisitFunction_parameter(Function_parameterContext context) =>
        context.STRING() is { } text ? text.GetText()[1..^1] : Visit(context.expression());

    public override object? VisitBundle_dictionary(Bundle_dictionaryContext context)
    {
        var bundle = new BundleDictionary();
        // All entries are computed before the first is checked. A product may come again with
        // another property; only a repeated pair fails. The value 0 is allowed.
        foreach (var (key, value) in (List<BundleDictionaryEntry>)Visit(context.bundle_dictionary_entries())!)
        {
            if (!bundle.TryAdd(key.ProductId, key.PropertyId, value))
                throw new ParseCanceledException($"Duplicate key in Bundle Dictionary {key}");
            if (value < 0) throw new ParseCanceledException($"Bundle Dictionary value must not be lower than 0 {key}");
        }
        return bundle;
    }

    public override object? VisitBundle_dictionary_entries(Bundle_dictionary_entriesContext context)
    {
        var entries = new List<BundleDictionaryEntry>();
        for (var rest = context; rest is not null; rest = rest.bundle_dictionary_entries())
            entries.Add((BundleDictionaryEntry)Visit(rest.bundle_dictionary_entry())!);
        return entries;
    }

    public override object? VisitBundle_dictionary_entry(Bundle_dictionary_entryContext context)
    {
        var key = (BundleDictionaryKey)Visit(context.bundle_dictionary_key())!;
        var value = Visit(context.expression());
        // Only a long passes: a bool or a nested bundle is refused, not converted.
        return value is long number
            ? new BundleDictionaryEntry(key, number)
            : throw new ParseCanceledException($"Value for Bundle Dictionary is not an integer (Type: {value?.GetType().Name})");
    }

    /// <summary>
    /// Entries and lookups share this rule: the first identifier is the product, the second the
    /// property.
    /// </summary>
    public override object? VisitBundle_dictionary_key(Bundle_dictionary_keyContext context) =>
        new BundleDictionaryKey(context.BASIC_IDENTIFIER(0).GetText(), context.BASIC_IDENTIFIER(1).GetText());
}
