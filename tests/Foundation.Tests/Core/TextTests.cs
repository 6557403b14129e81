/*
 * Pins down how StringUtils writes durations, amounts and names as text.
 */
using Foundation.Core;

namespace Foundation.Tests.Core;

public class TextTests
{
    /// <summary>
    /// 3660 seconds are 1 h, 1 min and 0 s, and the seconds are dropped. A lone zero keeps one
    /// digit, while 5 is padded to 05.
    /// </summary>
    [Theory]
    [InlineData(0, "0s")]
    [InlineData(5, "05s")]
    [InlineData(61, "1m 01s")]
    [InlineData(3660, "1h 01m")]
    [InlineData(90000, "1d 01h")]
    public void DurationsShowTheirTwoLargestUnits(int seconds, string text) => Assert.Equal(text, StringUtils.SecondsToTimeString(seconds));

    /// <summary>
    /// 12,999 is 12.999 thousand; four digits leave 12.99, where rounding would give 13.00. Amounts
    /// that fit the digits stay whole.
    /// </summary>
    [Theory]
    [InlineData(999, 4, "999")]
    [InlineData(9999, 4, "9999")]
    [InlineData(1150, 3, "1.15K")]
    [InlineData(12_999, 4, "12.99K")]
    [InlineData(1_234_567, 4, "1.234M")]
    [InlineData(1_999_999_999, 3, "1.99B")]
    public void AmountsAreCutNeverRoundedUp(double amount, int digits, string text) =>
        Assert.Equal(text, StringUtils.ConvertToCurrencyString(amount, digits));

    [Theory]
    [InlineData("PlayerName", "player_name")]
    [InlineData("Player name", "player_name")]
    [InlineData("", "")]
    public void NamesBecomeSnakeCase(string name, string snake) => Assert.Equal(snake, StringUtils.ConvertToSnakeCase(name));

    /// <summary>
    /// The last capital of a run starts the next word, so HPBar splits into HP and Bar.
    /// </summary>
    [Fact]
    public void WordsOfAnIdentifierAreSetApart() => Assert.Equal("HP Bar Is Full", StringUtils.ConvertToHumanReadableText("HPBarIsFull"));
}
