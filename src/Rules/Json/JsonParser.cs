using System.Globalization;
using System.Text;

namespace Rules;

public static partial class Json
{
    private enum Token
    {
        /// <summary>
        /// Stands for the end of the text and for an unknown word alike. Inside an array, or where
        /// an object expects a name, either makes the whole container null.
        /// </summary>
        None,
        CurlyOpen,
        CurlyClose,
        SquaredOpen,
        SquaredClose,
        Colon,
        Comma,
        String,
        Number,
        True,
        False,
        Null,
    }

    private sealed class Parser(string text)
    {
        /// <summary>Deeper values become null, so that a damaged file cannot exhaust the stack.</summary>
        private const int MaxDepth = 200;

        private int position;
        private int depth;

        private bool AtEnd => position >= text.Length;

        public object? ParseValue() => ParseByToken(NextToken());

        private object? ParseByToken(Token token) => token switch
        {
            Token.String => ParseString(),
            Token.Number => ParseNumber(NextWord()),
            Token.CurlyOpen or Token.SquaredOpen => ParseNested(token),
            Token.True => true,
            Token.False => false,
            _ => null,
        };

        private object? ParseNested(Token opening)
        {
            position++;
            // The bracket is skipped by now, so the parser moves on even when it gives up. Up to
            // 200 containers may nest; the 201st becomes null, and what it holds is read as part
            // of the one around it.
            if (depth == MaxDepth) return null;
            depth++;
            object? value = opening == Token.CurlyOpen ? ParseObject() : ParseArray();
            depth--;
            return value;
        }

        private Dictionary<string, object?>? ParseObject()
        {
            // Nothing is ever removed from it, so it keeps the order of the members.
            var members = new Dictionary<string, object?>();
            while (true)
            {
                switch (NextToken())
                {
                    case Token.Comma:
                        continue;
                    case Token.None:
                        return null;
                    case Token.CurlyClose:
                        return members;
                }
                var name = ParseString();
                if (NextToken() != Token.Colon) return null;
                position++;
                // A repeated name keeps its last value. An unknown word is only a null here:
                // {"a":nul,"b":1} keeps both members, while [nul,1] is null as a whole.
                members[name] = ParseValue();
            }
        }

        private List<object?>? ParseArray()
        {
            var elements = new List<object?>();
            while (true)
            {
                var token = NextToken();
                switch (token)
                {
                    case Token.Comma:
                        continue;
                    case Token.None:
                        // [1,[2,x],3] comes out as [1,null]: the inner array gives up at x, and
                        // its closing bracket then ends the outer one.
                        return null;
                    case Token.SquaredClose:
                        return elements;
                    case Token.Colon:
                        // NextToken does not consume a colon; without this step the loop would
                        // meet the same one for ever. The colon still adds a null: [1:2] gives
                        // [1,null,2].
                        position++;
                        break;
                }
                elements.Add(ParseByToken(token));
            }
        }

        private string ParseString()
        {
            position = Math.Min(position + 1, text.Length);
            var start = position;
            var length = text.AsSpan(start).IndexOfAny('"', '\\');
            if (length < 0)
            {
                position = text.Length;
                return text[start..];
            }
            position += length;
            // The slice ends before the quote, as the old position is used; the increment then
            // moves past it.
            if (text[position] == '"') return text[start..position++];
            return ParseEscapedString(new StringBuilder(text, start, length, Math.Max(16, length * 2)));
        }

        private string ParseEscapedString(StringBuilder result)
        {
            while (!AtEnd)
            {
                var character = text[position++];
                if (character == '"') break;
                if (character != '\\') result.Append(character);
                else if (!AtEnd) AppendEscaped(result, text[position++]);
            }
            return result.ToString();
        }

        private void AppendEscaped(StringBuilder result, char escape)
        {
            // An escape not listed here is dropped whole: a\qb becomes ab.
            switch (escape)
            {
                case '"' or '\\' or '/':
                    result.Append(escape);
                    break;
                case 'b':
                    result.Append('\b');
                    break;
                case 'f':
                    result.Append('\f');
                    break;
                case 'n':
                    result.Append('\n');
                    break;
                case 'r':
                    result.Append('\r');
                    break;
                case 't':
                    result.Append('\t');
                    break;
                case 'u':
                    // Takes one UTF-16 unit at a time: a character beyond U+FFFF comes as two
                    // escapes, whose halves end up side by side.
                    result.Append(ParseCodeUnit());
                    break;
            }
        }

        private char ParseCodeUnit()
        {
            // Position is past the u, which puts the backslash that the message points to two
            // characters back.
            var digits = text.AsSpan(position, Math.Min(4, text.Length - position));
            if (digits.Length < 4 || !ushort.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var unit))
                throw new FormatException($"JSON text: \"\\u{digits}\" at character {position - 2} needs four hexadecimal digits.");
            position += 4;
            return (char)unit;
        }

        private static object ParseNumber(ReadOnlySpan<char> word)
        {
            var culture = CultureInfo.InvariantCulture;
            // Without a point the smallest fitting type wins: 7 is an int, 2147483648 a long, and
            // 1e3 the int 1000. 1.0 stays a double, and a word that is no number, such as 12x,
            // becomes 0.0.
            if (!word.Contains('.'))
            {
                if (int.TryParse(word, NumberStyles.Any, culture, out var number)) return number;
                if (long.TryParse(word, NumberStyles.Any, culture, out var large)) return large;
            }
            return double.TryParse(word, NumberStyles.Any, culture, out var real) ? real : 0.0;
        }

        /// <summary>Consumes closing brackets, commas and words; leaves what begins a value to its reader.</summary>
        private Token NextToken()
        {
            while (!AtEnd && char.IsWhiteSpace(text[position]))
                position++;
            if (AtEnd) return Token.None;
            switch (text[position])
            {
                case '{':
                    return Token.CurlyOpen;
                case '[':
                    return Token.SquaredOpen;
                case '"':
                    return Token.String;
                case ':':
                    return Token.Colon;
                case '-' or (>= '0' and <= '9'):
                    return Token.Number;
                case '}':
                    position++;
                    return Token.CurlyClose;
                case ']':
                    position++;
                    return Token.SquaredClose;
                case ',':
                    position++;
                    return Token.Comma;
                default:
                    return NextWord() switch
                    {
                        "true" => Token.True,
                        "false" => Token.False,
                        "null" => Token.Null,
                        _ => Token.None,
                    };
            }
        }

        private ReadOnlySpan<char> NextWord()
        {
            var start = position;
            while (!AtEnd && !IsWordBreak(text[position]))
                position++;
            return text.AsSpan(start, position - start);
        }

        /// <summary>
        /// Each of these has its own case in NextToken or is skipped there as white space, so
        /// NextWord takes at least one character when called from its default case, and the parser
        /// cannot stand still.
        /// </summary>
        private static bool IsWordBreak(char character) =>
            char.IsWhiteSpace(character) || character is '{' or '}' or '[' or ']' or ',' or ':' or '"';
    }
}
