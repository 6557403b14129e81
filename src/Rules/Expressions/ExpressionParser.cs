/*
 * Turns the text of an expression into the parse tree that DefaultExpressionVisitor walks, or
 * fails with a ParseCanceledException.
 */
using Antlr4.Runtime;
using Antlr4.Runtime.Misc;
using Rules.Expressions.Grammar;

namespace Rules.Expressions;

public static class ExpressionParser
{
    public static IVocabulary Vocabulary => wyxParser.DefaultVocabulary;

    /// <exception cref="ParseCanceledException">The text breaks the grammar.</exception>
    public static wyxParser.Start_expressionContext Parse(string expression)
    {
        var lexer = new wyxLexer(new AntlrInputStream(expression.Trim()));
        // It reports every space.
        lexer.RemoveErrorListeners();
        // The bail strategy throws at the first mismatch instead of repairing the input, so no
        // patched tree comes back.
        var parser = new wyxParser(new CommonTokenStream(lexer)) { BuildParseTree = true, ErrorHandler = new BailErrorStrategy() };
        parser.RemoveErrorListeners();
        try
        {
            var tree = parser.start_expression();
            // The text was trimmed, so a start above 0 means that the lexer dropped characters at
            // the front.
            return tree.Start.StartIndex == 0 ? tree : throw new ParseCanceledException("Expression not fully matched");
        }
        catch (ParseCanceledException error) when (error.InnerException is RecognitionException { OffendingToken: { } token })
        {
            throw new ParseCanceledException($"\"{token.Text}\" at character {token.StartIndex + 1} does not fit");
        }
    }
}
