/*
 * Writes plain values as JSON without white space between them. SerializeValue decides by the
 * runtime type and is called again for what maps and lists hold, while all methods append to the
 * one builder whose text ToString returns. Since the builder is never cleared, each text needs a
 * new Serializer. Numbers are written in the invariant culture, so the decimal point does not
 * depend on the machine.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Rules;

public static partial class Json
{
    private sealed class Serializer
    {
        private readonly StringBuilder builder = new();

        public override string ToString() => builder.ToString();

        public void SerializeValue(object? value)
        {
            switch (value)
            {
                case null:
                    builder.Append("null");
                    break;
                case string text:
                    SerializeString(text);
                    break;
                case bool flag:
                    builder.Append(flag ? "true" : "false");
                    break;
                // First: ordered maps are lists, too.
                case IDictionary map:
                    SerializeObject(map);
                    break;
                case IList list:
                    SerializeArray(list);
                    break;
                // Takes the numbers, but also collections that are neither IDictionary nor IList,
                // which end up as their ToString text.
                default:
                    SerializeOther(value);
                    break;
            }
        }

        private void SerializeArray(IList list)
        {
            builder.Append('[');
            for (var i = 0; i < list.Count; i++)
            {
                if (i > 0) builder.Append(',');
                SerializeValue(list[i]);
            }
            builder.Append(']');
        }

        private void SerializeObject(IDictionary map)
        {
            builder.Append('{');
            var first = true;
            foreach (DictionaryEntry member in map)
            {
                if (!first) builder.Append(',');
                first = false;
                // Keys need not be strings: the int 5 becomes "5", as JSON allows only strings for
                // names.
                SerializeString(member.Key.ToString() ?? "");
                builder.Append(':');
                SerializeValue(member.Value);
            }
            builder.Append('}');
        }

        private void SerializeOther(object value)
        {
            var culture = CultureInfo.InvariantCulture;
            switch (value)
            {
                case float number:
                    var shortText = number.ToString("G7", culture);
                    // Seven digits are enough for 0.1f, which gives 0.1. 16777216f would come back
                    // from them as 16777220, so it is written with nine, which suffice for every
                    // finite float.
                    builder.Append(float.Parse(shortText, culture) == number ? shortText : number.ToString("G9", culture));
                    break;
                case double number:
                    SerializeDouble(number);
                    break;
                case decimal number:
                    // Goes through double, so digits beyond its precision are not kept.
                    SerializeDouble((double)number);
                    break;
                case sbyte or byte or short or ushort or int or uint or long or ulong:
                    builder.Append(culture, $"{value}");
                    break;
                default:
                    // Enum values land here too, as a boxed enum matches no integer type:
                    // CardRarity.Rare gives "Rare".
                    SerializeString(value.ToString() ?? "");
                    break;
            }
        }

        private void SerializeDouble(double number)
        {
            var culture = CultureInfo.InvariantCulture;
            var shortText = number.ToString("G15", culture);
            // The same test with 15 and 17 digits: the sum 0.1 + 0.2 gives 0.30000000000000004 and
            // not 0.3. A whole double has no point in its text, so 5.0 is written as 5, which the
            // parser reads as an int.
            builder.Append(double.Parse(shortText, culture) == number ? shortText : number.ToString("G17", culture));
        }

        private void SerializeString(string text)
        {
            builder.Append('"');
            foreach (var character in text)
            {
                switch (character)
                {
                    case '"':
                        builder.Append("\\\"");
                        break;
                    case '\\':
                        builder.Append("\\\\");
                        break;
                    case '\b':
                        builder.Append("\\b");
                        break;
                    case '\f':
                        builder.Append("\\f");
                        break;
                    case '\n':
                        builder.Append("\\n");
                        break;
                    case '\r':
                        builder.Append("\\r");
                        break;
                    case '\t':
                        builder.Append("\\t");
                        break;
                    case >= ' ' and <= '~':
                        builder.Append(character);
                        break;
                    default:
                        builder.Append(CultureInfo.InvariantCulture, $"\\u{(int)character:x4}");
                        break;
                }
            }
            builder.Append('"');
        }
    }
}
