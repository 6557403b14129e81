using Rules;

namespace Rules.Tests;

public class JsonTests
{
    /// <summary>
    /// A bad value inside an object becomes null and reading goes on, but inside an array it makes
    /// the whole result null. A repeated key keeps its first place and takes its last value.
    /// </summary>
    [Theory]
    [InlineData("", "null")]
    [InlineData("   ", "null")]
    [InlineData("[1,2,]", "[1,2]")]
    [InlineData("[,]", "[]")]
    [InlineData("[1 2]", "[1,2]")]
    [InlineData("""{"a":1,"b":0,"a":2}""", """{"a":2,"b":0}""")]
    [InlineData("""{"a":foo,"b":1}""", """{"a":null,"b":1}""")]
    [InlineData("[foo]", "null")]
    [InlineData("foo", "null")]
    [InlineData("[1", "null")]
    [InlineData("""{"a":1""", "null")]
    [InlineData("""{"a" 1}""", "null")]
    [InlineData("""{"a":1} and more""", """{"a":1}""")]
    [InlineData("\"open", "\"open\"")]
    [InlineData("""
        "a\qb"
        """, "\"ab\"")]
    [InlineData("""
        "\u00e9\t\/"
        """, """
        "\u00e9\t/"
        """)]
    [InlineData("[:1]", "[null,1]")]
    [InlineData("+1", "null")]
    public void ReadingForgivesWhatIsMalformed(string text, string expected) =>
        Assert.Equal(expected, Json.Serialize(Json.Deserialize(text)));

    /// <summary>
    /// 2147483648 is one above int.MaxValue and becomes a long; 9223372036854775808 is one above
    /// long.MaxValue and becomes a double. A decimal point keeps 1.0 a double, while 1e3 turns into
    /// an int.
    /// </summary>
    [Fact]
    public void NumbersTakeTheSmallestKindThatHoldsThem()
    {
        Assert.Equal(42, Json.Deserialize("42"));
        Assert.Equal(2147483648L, Json.Deserialize("2147483648"));
        Assert.Equal(9223372036854775808.0, Json.Deserialize("9223372036854775808"));
        Assert.Equal(1.0, Json.Deserialize("1.0"));
        Assert.Equal(1000, Json.Deserialize("1e3"));
        Assert.Equal(0.0, Json.Deserialize("12abc"));
    }

    /// <summary>
    /// The reader has to stop by itself at some depth, because a stack overflow in .NET cannot be
    /// caught and would end the test process.
    /// </summary>
    [Theory]
    [InlineData("[")]
    [InlineData("{\"a\":")]
    public void DeepNestingEndsInNull(string opening) =>
        Assert.Null(Json.Deserialize(string.Concat(Enumerable.Repeat(opening, 200_000))));

    [Theory]
    [InlineData("\"\\u12\"")]
    [InlineData("\"\\u12g4\"")]
    [InlineData("\"\\u1")]
    public void ABrokenCodeUnitFailsTheWholeText(string text) => Assert.Throws<FormatException>(() => Json.Deserialize(text));

    /// <summary>
    /// 3.0 is written as 3 and so reads back as an int: the kind of a whole double does not survive
    /// a round trip.
    /// </summary>
    [Fact]
    public void WritingIsCompactAndAscii()
    {
        var values = new object?[] { 3.0, 0.1, 0.1f, 1e20, 0.00001, 1.0 / 3, 1.5m, (byte)7, 'c', DayOfWeek.Friday, "é\v\u007f/", null, true };
        Assert.Equal(
            """[3,0.1,0.1,1E+20,1E-05,0.33333333333333331,1.5,7,"c","Friday","\u00e9\u000b\u007f/",null,true]""",
            Json.Serialize(values));
        Assert.Equal("{}", Json.Serialize(new Dictionary<string, object?>()));
    }
}
