using Antlr4.Runtime;
using Antlr4.Runtime.Tree;
using Rules.Expressions;
using Rules.Expressions.Grammar;
using static Rules.Expressions.Grammar.wyxParser;

namespace Numbers.Checks;

/// <summary>
/// Finds what reads differently than it is computed: 10 - 3 - 2 is 9, for operators group to the right.
/// </summary>
public sealed class OperatorChains : wyxBaseVisitor<object?>
{
    private readonly List<string> found = [];

    public static IReadOnlyList<string> FindIn(string expression)
    {
        var chains = new OperatorChains();
        chains.Visit(ExpressionParser.Parse(expression));
        return chains.found;
    }

    public override object? VisitExpression_term5(Expression_term5Context context)
    {
        if (context.binary_operator_precedence5()?.SUBTRACT() is not null) Note(context, context.expression_term5().binary_operator_precedence5());
        return VisitChildren(context);
    }

    public override object? VisitExpression_term6(Expression_term6Context context)
    {
        // Only a chain of multiplications gives the same in any order.
        var rest = context.expression_term6()?.binary_operator_precedence6();
        if (context.binary_operator_precedence6()?.MULTIPLY() is null || rest?.MULTIPLY() is null) Note(context, rest);
        return VisitChildren(context);
    }

    private void Note(ParserRuleContext context, IParseTree? rest)
    {
        if (rest is not null) found.Add(context.GetText());
    }
}
