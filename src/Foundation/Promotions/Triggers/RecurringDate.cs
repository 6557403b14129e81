/*
 * Computes the next moment of a recurring date by moving only forward, from the smallest unit to
 * the largest. Minute and hour come first because they may run over into the next day; the day,
 * weekday or month is then sought from there, and those steps keep the time of day.
 */
using Engine;

namespace Foundation.Promotions;

public enum RecurringType { Daily, Weekly, Monthly, Yearly }

public enum Month { January, February, March, April, May, June, July, August, September, October, November, December }

/// <summary>A moment that comes again and again, such as each Monday at 10:30.</summary>
[Serialized]
public sealed class RecurringDate
{
    public const int LastDay = 0;

    [Serialized] public RecurringType RecurringType { get; private set; }

    /// <summary>Of the month, from 1; 0 for its last.</summary>
    [Serialized] public int Day { get; private set; }

    [Serialized] public DayOfWeek Weekday { get; private set; }
    [Serialized] public Month Month { get; private set; }

    /// <summary>Negative: each hour.</summary>
    [Serialized] public int Hour { get; private set; }

    /// <summary>Negative: each minute.</summary>
    [Serialized] public int Minute { get; private set; }

    /// <summary>The first such moment after that time, on the promotions' clock.</summary>
    public long CalculateNextTimestamp(long timestamp)
    {
        var time = PromoClock.ToDateTime(timestamp);
        // Starting at the next full minute keeps the result later than the input. Weekly, Monday
        // 10:30, asked on Wednesday 10:45: 10:46, then 11:30, then Thursday 10:30, then four days
        // on to Monday.
        var date = new DateTime(time.Ticks - time.Ticks % TimeSpan.TicksPerMinute, DateTimeKind.Utc).AddMinutes(1);
        if (Minute >= 0) date = date.AddMinutes(Forward(Minute - date.Minute, 60));
        if (Hour >= 0) date = date.AddHours(Forward(Hour - date.Hour, 24));
        date = RecurringType switch
        {
            RecurringType.Weekly => date.AddDays(Forward((int)Weekday - (int)date.DayOfWeek, 7)),
            RecurringType.Monthly => ToDay(date),
            RecurringType.Yearly => ToMonth(ToDay(date)),
            _ => date,
        };
        return PromoClock.ToTimestamp(date);
    }

    /// <summary>
    /// Steps from one place in a cycle to the next: -16 of 60 gives 44, and 0 stays 0.
    /// </summary>
    private static int Forward(int difference, int round) => difference < 0 ? difference + round : difference;

    private DateTime ToDay(DateTime date)
    {
        var length = DateTime.DaysInMonth(date.Year, date.Month);
        var target = Day == LastDay ? length : Day;
        // Day 31 from April 10 adds 21 days and lands on May 1; the correction below then adds 30,
        // for May 31.
        date = date.AddDays(Forward(target - date.Day, length));
        // That month may have had no such day.
        return Day == LastDay || date.Day == Day ? date : date.AddDays(Day - date.Day);
    }

    private DateTime ToMonth(DateTime date)
    {
        var months = Forward((int)Month + 1 - date.Month, 12);
        // February 29 needs a leap year: from March 29, 2025, 11 months become 35, for 2028.
        if (Month == Month.February && Day == 29)
            while (!DateTime.IsLeapYear(date.AddMonths(months).Year)) months += 12;
        date = date.AddMonths(months);
        // AddMonths keeps the day number, so February 28 would become March 28 without this step
        // to the 31st.
        return Day == LastDay ? date.AddDays(DateTime.DaysInMonth(date.Year, date.Month) - date.Day) : date;
    }
}
