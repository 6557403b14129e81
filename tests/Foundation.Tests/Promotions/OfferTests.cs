/*
 * Follows promotional offers through their states, from waiting for a start to active, waiting to
 * wake up, interrupted and killed, on a clock the tests move by hand. Load defines an offer from a
 * fragment of JSON and brings it into the system, Move advances the time in seconds,
 * PromoManager.Publish raises events, and Restart or LogIn shows whether the saved state survives.
 * Results are read from the offer's state and timestamps and from Screen.Offers, which holds what
 * is on display. Many tests jump over a long time in one Move, since an offer has to end up where
 * steady play would have led it.
 */
using System.Globalization;
using Engine;
using Foundation.Core;
using Foundation.Promotions;

namespace Foundation.Tests.Promotions;

public sealed class OfferTests : PromoStage
{
    /// <summary>
    /// Members of a JSON object without the surrounding braces, so that they can be joined with
    /// commas and handed to Load. AsTheJudgeSays asks method 1, which Judge registers, and gives
    /// false unless the answer is true.
    /// </summary>
    private const string
        AfterTwoMatches = """ "startTriggerConfig": { "$type": "TriggerOnEventConfig", "maxCount": 2, "activationEventConfig": { "EventsNames": ["MATCH"], "ActivateOnFirstEvent": true } } """,
        AnHourLong = """ "badgeEndTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 3600 } """,
        AgainNextDay = """ "wakeUpTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 86400 } """,
        AsTheJudgeSays = """ "DataAccessDictionary": { "WillActivate": { "RootNode": { "MethodId": 1, "Entries": [{ "UserPropertyInfo": { "$type": "BoolUserPropertyInfo", "Expected": true }, "Value": true }], "Value": false } } } """,
        Once = """ "actionConfigs": [{ "ActionId": "buy", "MethodName": "Dismiss", "ActionLimit": 1, "LimitKillsOffer": true }] """;

    /// <summary>
    /// Expects the offer to exist. A killed offer can still be found here, with its state Killed.
    /// </summary>
    private static OfferState StateOf(string name) => PromoSystem.Instance.GetOffer(name)!.OfferState;

    /// <summary>
    /// Turns a short timetable into trigger definitions. "start 56, badgeEnd +24" becomes a
    /// startTriggerConfig with the date Start + 56 * 3600 and a badgeEndTriggerConfig with a
    /// DeltaTime of 86400. Each entry is split at its first space only, so that "Friday 18" stays
    /// whole.
    /// </summary>
    private static string AtTimes(string triggers)
    {
        return string.Join(", ", triggers.Split(", ").Select(trigger => trigger.Split(' ', 2)).Select(words => $"\"{words[0]}TriggerConfig\": {Describe(words[1])}"));

        // The order of the cases matters. " or " comes first and describes its parts one by one,
        // as "+72 or 500" also begins with a plus and could not be parsed as a number. Then come
        // spans, two words for a weekday and an hour, and finally dates such as "56/80".
        static string Describe(string when) => when.Split(" or ") is { Length: > 1 } several
            ? $$"""{ "$type": "TriggerOnNestedOrTriggersConfig", "triggerConfigs": [{{string.Join(", ", several.Select(Describe))}}] }"""
            : when[0] == '+' ? $$"""{ "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": {{int.Parse(when) * 3600}} }"""
            : when.Split(' ') is [var day, var hour] ? $$"""{ "$type": "TriggerOnRecurringDateConfig", "recurringDates": [{ "RecurringType": "Weekly", "Weekday": "{{day}}", "Hour": {{hour}}, "Minute": 0 }] }"""
            : $$"""{ "$type": "TriggerOnDateConfig", "ActivationDates": [{{string.Join(", ", when.Split('/').Select(hour => Start + int.Parse(hour) * 3600))}}] }""";
    }

    /// <summary>
    /// The end belongs to the time after the offer: at second 99 it is active, at second 100 it is
    /// killed and taken off the screen.
    /// </summary>
    [Fact]
    public void AnOfferWithoutTriggersIsThereAtOnceAndGoesAtItsEnd()
    {
        Load("plain", $""" "endDate": {Start + 100}, "isVisible": true """);
        Assert.Equal(["plain"], Screen.Offers);
        Move(99);
        Assert.Equal(OfferState.Active, StateOf("plain"));
        Move(1);
        Assert.Equal(OfferState.Killed, StateOf("plain"));
        Assert.Empty(Screen.Offers);
    }

    /// <summary>
    /// The same life is played three times: undisturbed, with a restart at each stage, and with a
    /// login at each stage.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("restart")]
    [InlineData("login")]
    public void TheLifeOfAnOfferGoesOn(string after)
    {
        // Compares the state before and after the interruption, so a stage that is not saved or
        // not restored fails right where it is lost. Only the active state may put the offer on
        // the screen.
        void Step(OfferState expected)
        {
            Assert.Equal(expected, StateOf("bundle"));
            if (after == "restart") Restart();
            if (after == "login") LogIn();
            Assert.Equal(expected, StateOf("bundle"));
            Assert.Equal(expected == OfferState.Active ? ["bundle"] : [], Screen.Offers);
        }

        Load("bundle", $"{AfterTwoMatches}, {AnHourLong}, {AgainNextDay}");
        Step(OfferState.WaitStartTrigger);
        PromoManager.Publish("MATCH");
        Step(OfferState.WaitStartTrigger);
        PromoManager.Publish("MATCH");
        Step(OfferState.Active);
        Move(1800);
        Assert.Equal(1800, PromoSystem.Instance.GetOffer("bundle")!.GetBadgeRemainingTime());
        Step(OfferState.Active);
        Move(1800);
        Step(OfferState.WaitWakeUpTrigger);
        // One second before the day is over it still sleeps. Waking leads back to WaitStartTrigger
        // and not to Active, because this offer needs its matches again.
        Move(86399);
        Step(OfferState.WaitWakeUpTrigger);
        Move(1);
        Step(OfferState.WaitStartTrigger);
    }

    /// <summary>
    /// Leading units that are zero are left out and the rest is cut to the wanted number, so 2d 05h
    /// 03m loses its 9 seconds. A single day is told in hours: 24 + 5 gives 29h. With 0 units the
    /// seconds still appear.
    /// </summary>
    [Theory]
    [InlineData("9.05:00:00", 3, "1w 2d 05h")]
    [InlineData("2.05:03:09", 3, "2d 05h 03m")]
    [InlineData("1.05:03:09", 3, "29h 03m 09s")]
    [InlineData("00:00:07", 0, "07s")]
    public void TheTimeLeftIsToldInItsLargestUnits(string left, uint units, string told) =>
        Assert.Equal(told, new TimerDelegate().GetTimeLeftString(TimeSpan.Parse(left, CultureInfo.InvariantCulture), units));

    /// <summary>
    /// An event has no known time, so the countdown comes from the other trigger: 24 hours less the
    /// one that has passed.
    /// </summary>
    [Fact]
    public void AnOfferThatEndsAfterADayOrWithAPurchaseCountsDownTheDay()
    {
        var offer = Load("deal", """
            "badgeEndTriggerConfig": { "$type": "TriggerOnNestedOrTriggersConfig", "triggerConfigs": [
              { "$type": "TriggerOnEventConfig", "maxCount": 1, "activationEventConfig": { "EventsNames": ["BOUGHT"] } }, { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 86400 }] }
            """)!;
        Move(3600);
        Assert.Equal(TimeSpan.FromHours(23), offer.GetRemainingActiveTime(-1));
    }

    /// <summary>
    /// A round takes 3600 + 86400 = 90000 seconds. After 1000 rounds and 1800 seconds the offer
    /// must be in the middle of its active hour, not at the start of one that begins with the
    /// return.
    /// </summary>
    [Fact]
    public void WhoeverComesBackAfterYearsFindsAnOfferInItsRhythm()
    {
        Load("bundle", $"{AnHourLong}, {AgainNextDay}");
        Move(1000 * (3600 + 86400) + 1800);
        Assert.Equal((OfferState.Active, 1800), (StateOf("bundle"), PromoSystem.Instance.GetOffer("bundle")!.GetBadgeRemainingTime()));
        Move(1800);
        Assert.Equal(OfferState.WaitWakeUpTrigger, StateOf("bundle"));
        Move(86400);
        Assert.Equal(OfferState.Active, StateOf("bundle"));
    }

    /// <summary>
    /// Without a wake-up trigger one hour follows directly on the other. After 100 of them and a
    /// half, 1800 seconds of the current one are left.
    /// </summary>
    [Fact]
    public void WhoeverWasAwayFindsTheLatestTurnOfAnOfferWithoutABreak()
    {
        Load("renewed", AnHourLong);
        Move(100 * 3600 + 1800);
        Assert.Equal(1800, PromoSystem.Instance.GetOffer("renewed")!.GetBadgeRemainingTime());
    }

    /// <summary>One of them takes two days, the other one day.</summary>
    [Theory]
    [InlineData("Sequenced", 3)]
    [InlineData("And", 2)]
    [InlineData("Or", 1)]
    public void SeveralTimesLeadToTheSameDayForWhoeverWasAway(string kind, int day)
    {
        // In sequence the times add up to three days, together the longer one decides, and as
        // alternatives the shorter one.
        var offer = Load("late", $$"""
            "startTriggerConfig": { "$type": "TriggerOnNested{{kind}}TriggersConfig", "triggerConfigs": [
              { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 172800 }, { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 86400 }] }
            """)!;
        Move(5 * 86400);
        // The activation carries the time at which the triggers would have fired, not the fifth
        // day, on which the player returns.
        Assert.Equal((OfferState.Active, Start + day * 86400), (offer.OfferState, offer.LastActivationTimestamp));
    }

    [Fact]
    public void WhatAMatchBringsLastsFromItsEndOn()
    {
        var offer = Load("bundle", $"{AfterTwoMatches}, {AnHourLong}, {AgainNextDay}")!;
        PromoManager.Publish("MATCH");
        var kickOff = Loop.Clock.UtcNow();
        // The clock jumps two hours ahead while the second match is still being played. If the
        // activation were counted from kick-off, the offer's hour would already be over; instead
        // all 3600 seconds are left.
        Loop.Clock.UtcNow = () => kickOff.AddHours(2);
        PromoManager.Publish("MATCH");
        PromoManager.UpdateCurrentTimestamp();
        Assert.Equal(3600, offer.GetBadgeRemainingTime());
    }

    /// <summary>He plays at one hour of the day only, and once comes back after a month.</summary>
    [Theory]
    [InlineData(9, true)]
    [InlineData(23, false)]
    public void ANightlyPauseHidesAnOfferAtNightOnly(int hour, bool isShown)
    {
        // The pause begins at 22:00 and ends at 8:00, so 9:00 lies outside it and 23:00 inside.
        Load("daily", """
            "interruptTriggerConfig": { "$type": "TriggerOnRecurringDateConfig", "recurringDates": [{ "RecurringType": "Daily", "Hour": 22, "Minute": 0 }] },
            "resumeTriggerConfig": { "$type": "TriggerOnRecurringDateConfig", "recurringDates": [{ "RecurringType": "Daily", "Hour": 8, "Minute": 0 }] }
            """);
        Move(hour * 3600);
        // Whole days keep the hour of the day. Each jump passes pauses and resumptions that nobody
        // saw, and the later of them has to decide.
        foreach (var days in (int[])[1, 1, 30])
        {
            Move(days * 86400);
            Assert.Equal(isShown ? ["daily"] : [], Screen.Offers);
        }
    }

    /// <summary>
    /// The saved state belongs to a trigger that waits for a time, and the new definition waits for
    /// events. The offer keeps waiting and counts from zero, so it takes both matches.
    /// </summary>
    [Fact]
    public void AnUpdateMayGiveAWaitingOfferATriggerOfAnotherKind()
    {
        Load("bundle", """ "startTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 3600 } """);
        // Another content folder replaces the definition, as an update would, and the restart
        // reads it.
        Loop.Assets.ContentFolder = Directory.CreateDirectory(Path.Combine(DataFolder, "update")).FullName;
        Define("bundle", AfterTwoMatches);
        Restart();
        PromoManager.Publish("MATCH");
        Assert.Equal(OfferState.WaitStartTrigger, StateOf("bundle"));
        PromoManager.Publish("MATCH");
        Assert.Equal(OfferState.Active, StateOf("bundle"));
    }

    /// <summary>
    /// In the three cases the offer waits for matches, for its next day, or for a resumption. The
    /// new definition has none of these triggers, so the offer must not keep waiting for something
    /// that can no longer come.
    /// </summary>
    [Theory]
    [InlineData(AfterTwoMatches)]
    [InlineData($"{AnHourLong}, {AgainNextDay}")]
    [InlineData(""" "interruptTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 3600 } """)]
    public void AnUpdateMayTakeWhatAnOfferWaitsFor(string triggers)
    {
        Load("bundle", triggers);
        Move(3600);
        Assert.Empty(Screen.Offers);
        Loop.Assets.ContentFolder = Directory.CreateDirectory(Path.Combine(DataFolder, "update")).FullName;
        Define("bundle", """ "isVisible": true """);
        Restart();
        Move(1);
        Assert.Equal(["bundle"], Screen.Offers);
    }

    /// <summary>The first date lies behind the offer, and after the second one its trigger fires again and again.</summary>
    [Theory]
    [InlineData(OfferConfig.NoDate)]
    [InlineData(Start)]
    public void AnOfferBeginsAnewAtItsDateAndOnlyThen(long startDate)
    {
        // The offer is active for an hour and then sleeps until second 90000. A beginning at
        // second 5000 can therefore only come from the reset.
        var offer = Load("again", $$""" "startDate": {{startDate}}, "resetTriggerConfig": { "$type": "TriggerOnDateConfig", "ActivationDates": [100, {{Start + 5000}}] }, {{AnHourLong}}, {{AgainNextDay}} """)!;
        Assert.Equal((OfferState.Active, Start), (offer.OfferState, offer.LastActivationTimestamp));
        Move(3600);
        Assert.Equal(OfferState.WaitWakeUpTrigger, offer.OfferState);
        // 3600 + 1400 makes exactly the 5000 of the second date.
        Move(1400);
        // The time moves on by seconds while the activation stays at Start + 5000. A reset that
        // took effect more than once would push it along.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal((OfferState.Active, Start + 5000), (offer.OfferState, offer.LastActivationTimestamp));
            Assert.Equal(["again"], Screen.Offers);
            Move(1);
        }
    }

    /// <summary>
    /// At second 5000 the offer sleeps, and the match gives it a new hour. The restart follows at
    /// once, so the new beginning must have been saved with the event itself; all 3600 seconds are
    /// still left.
    /// </summary>
    [Fact]
    public void AnOfferThatAMatchBeginsAnewDoesSoAlsoForWhoeverQuitsAfterIt()
    {
        Load("again", $$""" "startDate": {{Start}}, "resetTriggerConfig": { "$type": "TriggerOnEventConfig", "activationEventConfig": { "EventsNames": ["MATCH"] } }, {{AnHourLong}}, {{AgainNextDay}} """);
        Move(5000);
        PromoManager.Publish("MATCH");
        Restart();
        Assert.Equal(3600, PromoSystem.Instance.GetOffer("again")!.GetBadgeRemainingTime());
    }

    /// <summary>For two weeks, in hours. Triggers fire at an hour ("56") or at several ("56/80"), after some ("+24"), each week ("Friday 18"), or with the first of several ("+72 or 500").</summary>
    [Theory]
    [InlineData("start 56, badgeEnd 111", "56-111")]
    [InlineData("start 56, badgeEnd 111, wakeUp +24", "56-111")]
    [InlineData("start 56, badgeEnd +24, wakeUp 139", "56-80")]
    [InlineData("start Friday 18, badgeEnd Sunday 20", "114-164 282-332")]
    [InlineData("start Friday 18, badgeEnd +24, wakeUp Monday 0", "114-138 282-306")]
    [InlineData("badgeEnd +72 or 500, wakeUp +72 or 500", "0-72 144-216 288-336")]
    [InlineData("interrupt 56, resume 111", "0-56 111-336")]
    [InlineData("start 111, interrupt 56, resume 139", "139-336")]
    [InlineData("badgeEnd 111", "0-111")]
    [InlineData("badgeEnd 56/80, wakeUp 111", "0-56")]
    [InlineData("badgeEnd +72 or 111, wakeUp +24", "0-72 96-111")]
    [InlineData("badgeEnd +24, interrupt 56", "0-56")]
    [InlineData("badgeEnd +24, interrupt 56, resume 111, reset +70", "0-56 111-336")]
    public void ACampaignComesAndGoesAtItsTimes(string triggers, string shown)
    {
        // Hour 0 is a Monday at midnight, so Friday 18 is hour 4 * 24 + 18 = 114 and Sunday 20 is
        // hour 164; a week later they are 282 and 332. The last case shows that a reset at hour 70
        // does not lift an interruption that lasts from 56 to 111.
        Load("timed", AtTimes(triggers));
        var (spans, isShown) = ("", false);
        // The screen is looked at before the time moves, so hour 0 shows the offer as it was
        // loaded. The step of the loop is also taken after a continue.
        for (var hour = 0; hour < 14 * 24; hour++, Move(3600))
        {
            // The comparison with zero binds tighter than the equality, so this skips each hour in
            // which nothing has changed.
            if (Screen.Offers.Count > 0 == isShown) continue;
            isShown = !isShown;
            spans += isShown ? $" {hour}-" : $"{hour}";
        }
        // Each span begins with a space, hence the one before the expected text. An offer that is
        // still shown after two weeks gets 336 as its end.
        Assert.Equal(" " + shown, isShown ? spans + "336" : spans);
    }

    /// <summary>He plays each hour of two weeks, or only the last one.</summary>
    [Theory]
    [InlineData("interrupt Monday 0, resume 139")]
    [InlineData("start +72, badgeEnd 56")]
    [InlineData("badgeEnd Monday 0, wakeUp 111")]
    public void WhoeverWasAwayFindsAnOfferAsIfHeHadStayed(string triggers)
    {
        // Both offers have the same triggers. One is updated each hour, the other once after all
        // 336 hours, and the two must agree in state, interruption and activation time.
        var (followed, missed) = (Load("followed", AtTimes(triggers))!, Load("missed", AtTimes(triggers))!);
        // Out of the list, the offer is not updated while the hours pass. Put back before the last
        // Move, it has to catch up on everything in a single step.
        PromoSystem.Instance.Offers.Remove(missed);
        for (var hour = 1; hour < 14 * 24; hour++) Move(3600);
        PromoSystem.Instance.Offers.Add(missed);
        Move(3600);
        Assert.Equal((followed.OfferState, followed.IsInterrupted, followed.LastActivationTimestamp), (missed.OfferState, missed.IsInterrupted, missed.LastActivationTimestamp));
    }

    /// <summary>
    /// In sequence the first two matches do not count because the goal is still missing; after it
    /// two more are needed. With "And" the order is free, and with "Or" the goal is enough while
    /// one match of two is not.
    /// </summary>
    [Theory]
    [InlineData("Sequenced", "MATCH MATCH GOAL MATCH", "MATCH")]
    [InlineData("And", "MATCH MATCH", "GOAL")]
    [InlineData("Or", "MATCH", "GOAL")]
    public void SeveralEventsEndAnOfferInTheWayOfTheirTrigger(string kind, string before, string last)
    {
        Load("goals", $$"""
            "killTriggerConfig": { "$type": "TriggerOnNested{{kind}}TriggersConfig", "triggerConfigs": [
              { "$type": "TriggerOnEventConfig", "maxCount": 1, "activationEventConfig": { "EventsNames": ["GOAL"] } },
              { "$type": "TriggerOnEventConfig", "maxCount": 2, "activationEventConfig": { "EventsNames": ["MATCH"] } }] }
            """);
        foreach (var name in before.Split(' ')) PromoManager.Publish(name);
        // The half-finished count has to survive the restart, or the last event would not complete
        // the trigger.
        Restart();
        Assert.Equal(OfferState.Active, StateOf("goals"));
        PromoManager.Publish(last);
        Assert.Equal(OfferState.Killed, StateOf("goals"));
    }

    /// <summary>From a date on the offer comes after each match, for an hour, and not before the next day.</summary>
    [Theory]
    [InlineData("And", 0)]
    [InlineData("And", 3600)]
    [InlineData("Sequenced", 0)]
    [InlineData("Sequenced", 3600)]
    public void ADateThatHasPassedCountsForEachFurtherTurn(string kind, int date)
    {
        // The date fires once, either at the start or an hour later, but each further turn needs a
        // new match. If the date had to come again as well, the second turn would wait forever.
        Load("matches", $$"""
            "startTriggerConfig": { "$type": "TriggerOnNested{{kind}}TriggersConfig", "triggerConfigs": [
              { "$type": "TriggerOnDateConfig", "ActivationDates": [{{Start + date}}] },
              { "$type": "TriggerOnEventConfig", "maxCount": 1, "activationEventConfig": { "EventsNames": ["MATCH"] } }] }, {{AnHourLong}}, {{AgainNextDay}}
            """);
        Move(3600);
        // Each step lets the active hour and the following day pass, so the next turn starts out
        // waiting.
        for (var turn = 0; turn < 3; turn++, Move(3600 + 86400))
        {
            Assert.Equal(OfferState.WaitStartTrigger, StateOf("matches"));
            PromoManager.Publish("MATCH");
            Assert.Equal(OfferState.Active, StateOf("matches"));
        }
    }

    [Fact]
    public void ALimitedActionEndsItsOfferAndIsCountedOverARestart()
    {
        Load("once", Once);
        var offer = PromoSystem.Instance.GetOffer("once")!;
        var action = offer.Config.GetAction("buy")!;
        // Forgets the events of loading, so that just those of the two executions are compared.
        Heard.Clear();
        ActionManager.ExecuteAction(action, offer, Screen);
        ActionManager.ExecuteAction(action, offer, Screen);
        // The limit is announced before the success. The second execution adds no event, since the
        // one permitted use is spent.
        Assert.Equal(["ActionLimitReached_once_buy", "ActionSuccess_once_buy"], Heard.Where(name => name.StartsWith("Action")));
        Restart();
        Assert.Equal((OfferState.Killed, 1), (StateOf("once"), PromoSystem.Instance.GetOffer("once")!.GetActionCount("buy")));
    }

    /// <summary>The store may be faster than the campaigns.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APurchaseThatEndsAfterARestartCounts(bool isEarly)
    {
        // The store answers later, so the purchase is still open when the restart comes and has to
        // be remembered with its product.
        PromoManager.ActionDelegate = new LateStore();
        var offer = Load("once", Once.Replace("\"Dismiss\"", "\"Purchase\", \"Parameter\": \"ball\"", StringComparison.Ordinal))!;
        ActionManager.ExecuteAction(offer.Config.GetAction("buy")!, offer, Screen);
        Restart();
        // Another product must not complete the open purchase, successful though it is.
        PromoManager.ActionDelegate.OnPurchaseComplete("boots", true);
        Assert.Equal(OfferState.Active, StateOf("once"));
        // In the early case the confirmation is handed to LogIn and arrives during the login,
        // otherwise after the restart is complete. Both must count once and kill the offer.
        if (isEarly) LogIn(Confirm);
        else Confirm();
        Assert.Equal((OfferState.Killed, 1), (StateOf("once"), PromoSystem.Instance.GetOffer("once")!.GetActionCount("buy")));

        static void Confirm() => PromoManager.ActionDelegate.OnPurchaseComplete("ball", true);
    }

    /// <summary>
    /// "perhaps" is no truth value, so that rule is broken, yet the valid rule beside it still
    /// hides its offer. The second offer is shown because the answer to its parameters 5 and 5 lies
    /// between 5 and 9.
    /// </summary>
    [Fact]
    public void ARuleHidesAnOfferAndABrokenOneCostsOnlyItself()
    {
        Load("hidden", """ "DataAccessDictionary": { "IsVisible": { "RootNode": { "Value": false } }, "IsEnabled": { "RootNode": { "Value": "perhaps" } } } """);
        Load("shown", """ "DataAccessDictionary": { "IsVisible": { "RootNode": { "MethodId": 210, "Parameters": [5, 5], "Entries": [{ "UserPropertyInfo": { "$type": "IntUserPropertyInfo", "Min": 5, "Max": 9 }, "Value": true }], "Value": false } } } """);
        Assert.Equal(["shown"], Screen.Offers);
    }

    /// <summary>After some weeks it had stopped for good.</summary>
    [Fact]
    public void AnOfferThatARuleSwitchesOffForAYearComesBackInItsRhythm()
    {
        var judge = new Judge();
        PromoManager.DataAccessDelegate = judge;
        judge.Allows = true;
        // The rule is moved from the activation to IsEnabled, so the judge can switch off the
        // entire offer.
        Load("season", $"{AnHourLong}, {AgainNextDay}, {AsTheJudgeSays.Replace("WillActivate", "IsEnabled", StringComparison.Ordinal)}");
        judge.Allows = false;
        // These are 365 full rounds of 90000 seconds, so the rhythm stands at the beginning of a
        // round when the offer is allowed again. Half an hour later it must be in its active hour,
        // and another half hour ends that.
        Move(365 * (3600 + 86400));
        Assert.Empty(Screen.Offers);
        judge.Allows = true;
        Move(1800);
        Assert.Equal(["season"], Screen.Offers);
        Move(1800);
        Assert.Empty(Screen.Offers);
        Move(86400);
        Assert.Equal(["season"], Screen.Offers);
    }

    /// <summary>
    /// Displays, actions and store changes come from rules and not from plain lists. The action
    /// chosen by a rule still learns the name of its offer, though its definition gives none, and
    /// the start trigger publishes the events its own rule names.
    /// </summary>
    [Fact]
    public void ARuleChoosesWhatAnOfferShowsAndDoes()
    {
        var offer = Load("ruled", """
            "DataAccessDictionary": {
              "DisplayConfigs": { "RootNode": { "Value": [{ "$type": "PromotionDisplayConfig", "Type": 10, "AssetPath": "chosen" }] } },
              "ActionConfigs": { "RootNode": { "Value": [{ "$type": "ActionConfig", "ActionId": "buy", "MethodName": "Dismiss" }] } },
              "StoreChanges": { "RootNode": { "Value": [{ "$type": "StoreChanges", "ProductToActivate": "ball" }] } } },
            "startTriggerConfig": {
              "$type": "TriggerOnEventConfig", "activationEventConfig": { "EventsNames": ["GO"] }, "DataAccessDictionary": { "OnActivateEvents": { "RootNode": { "Value": ["GONE"] } } } }
            """)!;
        PromoManager.Publish("GO");
        Assert.Contains("GONE", Heard);
        Assert.Equal(("chosen", "ruled", "ball"), (offer.GetDisplay(new DisplayType(10))?.DisplayName, offer.Config.GetAction("buy")?.OfferName, offer.Config.StoreChanges[0].ProductToActivate));
    }

    /// <summary>
    /// The date is one hour after the start, and the judge refuses at first. Passing the date must
    /// not use it up: the trigger keeps waiting and fires at the first update after permission,
    /// also when the rule belongs to a group of triggers.
    /// </summary>
    [Theory]
    [InlineData($$"""{ "$type": "TriggerOnDateConfig", "ActivationDates": [1700442000], {{AsTheJudgeSays}} }""")]
    [InlineData($$"""{ "$type": "TriggerOnNestedOrTriggersConfig", "triggerConfigs": [{ "$type": "TriggerOnDateConfig", "ActivationDates": [1700442000] }], {{AsTheJudgeSays}} }""")]
    public void ADateThatARuleRefusesCountsAsSoonAsItAllows(string trigger)
    {
        var judge = new Judge();
        PromoManager.DataAccessDelegate = judge;
        Load("judged", $"\"startTriggerConfig\": {trigger}");
        Move(3600);
        Move(60);
        Assert.Equal(OfferState.WaitStartTrigger, StateOf("judged"));
        judge.Allows = true;
        Move(60);
        Assert.Equal(OfferState.Active, StateOf("judged"));
    }

    [Theory]
    [InlineData(5, "bonus")]
    [InlineData(4, "nothing")]
    public void ARuleWritesWhatALayoutShows(int answer, string text)
    {
        // The component writes into the element with the id "text" when the layout is enabled. The
        // two equal parameters fix the answer: 5 lies between 5 and 9 and gives "bonus", while 4
        // falls through to the default "nothing".
        Write("ruled.xml", $"""
            <Object>
              <DataAccessComponent TargetComponent="#text" runOnEnable="true"><DataAccessDictionary>
                <BaseTag><RootNode MethodId="210" Parameters="{answer}; {answer}" Value="nothing"><Entries><Entry Value="bonus"><UserPropertyInfo><IntUserPropertyInfo Min="5" Max="9" /></UserPropertyInfo></Entry></Entries></RootNode></BaseTag>
              </DataAccessDictionary></DataAccessComponent>
              <Label /><LocalizedEngineTextComponent id="text" />
            </Object>
            """);
        Assert.Equal(text, Loop.Assets.Load<Template>("ruled").Result!.Copy<Label>().Text);
    }

    /// <summary>Files and programs of the player's machine are none of its business.</summary>
    [Theory]
    [InlineData("https://example.org/rules", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    public void AnOfferOpensOnlyPagesOfTheWeb(string address, bool opens)
    {
        var offer = Load("plain", """ "isVisible": true """)!;
        // A refused address has to give Fail and also leave no trace among the opened ones, so
        // both are checked.
        Assert.Equal(opens ? ActionResult.Success : ActionResult.Fail, PromoManager.ActionDelegate.Execute("OpenURL", offer, address));
        Assert.Equal(opens ? [address] : [], ((HeadlessHost)Loop.Host).OpenedAddresses);
    }

    [Fact]
    public void AnOfferWhoseRecordIsDamagedBeginsAnew()
    {
        // The unreadable record has to be stored before the offer is loaded, because loading is
        // when it is looked up.
        PersistenceService.Set("plain", "nonsense", "test", PersistenceScope.User);
        Load("plain", """ "isVisible": true """);
        Assert.Equal(["plain"], Screen.Offers);
    }

    /// <summary>
    /// The clock ends at Start + 500, but the latest time seen counts and outlives the restart, so
    /// the timestamp stays at Start + 1000.
    /// </summary>
    [Fact]
    public void TheClockNeverRunsBack()
    {
        Load("plain", """ "offerType": "TimeBased" """);
        Move(1000);
        Restart();
        Move(-500);
        Assert.Equal(Start + 1000, PromoManager.CurrentTimestamp);
    }

    /// <summary>
    /// With the clock an hour behind, all three cases must appear: an offer with a saved state, one
    /// whose state is never saved and so begins again, and one defined only after the clock was set
    /// back.
    /// </summary>
    [Fact]
    public void WhileTheClockStandsStillNewOffersBeginAllTheSame()
    {
        Load("kept", """ "offerType": "TimeBased" """);
        Load("unsaved", """ "shouldSkipSaveState": true """);
        Move(-3600);
        Define("new", """ "offerType": "TimeBased" """);
        Restart();
        Assert.Equal(["kept", "new", "unsaved"], Screen.Offers.Order());
    }

    /// <summary>It does so for as long as it was set back. From the 17th press on, buttons for which money was missing did nothing.</summary>
    [Fact]
    public void WhileTheClockStandsStillAnOfferComesAtEachOfItsEvents()
    {
        var offer = Load("help", """
            "startTriggerConfig": { "$type": "TriggerOnEventConfig", "maxCount": 1, "activationEventConfig": { "EventsNames": ["POOR"] } },
            "badgeEndTriggerConfig": { "$type": "TriggerOnEventConfig", "maxCount": 1, "activationEventConfig": { "EventsNames": ["CLOSED"] } }
            """)!;
        // Twenty rounds go beyond the 17th press. No Move is called, so every activation and every
        // end falls on the same timestamp, and the offer must follow the events all the same.
        for (var i = 0; i < 20; i++)
        {
            PromoManager.Publish("POOR");
            Assert.Equal(OfferState.Active, offer.OfferState);
            PromoManager.Publish("CLOSED");
            Assert.NotEqual(OfferState.Active, offer.OfferState);
            Loop.Step();
        }
    }

    [Fact]
    public void ATriggerOfCodeTellsOthersAndIsNoLongerAsItWas()
    {
        // The fourth argument is the event the trigger publishes itself once its single GOAL has
        // come.
        var definition = TriggerOnEventConfig.GenerateConfig("cheer", 1, new MultiTriggerEventInfo { EventsNames = ["GOAL"] }, "CHEER");
        var (trigger, other) = (definition.InstantiateTrigger(() => { }), definition.InstantiateTrigger(() => { }));
        trigger.EnableTrigger();
        other.EnableTrigger();
        Assert.Equal(other, trigger);
        // The second trigger misses the goal and is enabled again afterwards. The two then differ
        // only in what they have counted, and that alone must make them unequal.
        other.DisableTrigger();
        PromoEventDispatcher.PublishPromoEvent("GOAL");
        other.EnableTrigger();
        Assert.Contains("CHEER", Heard);
        Assert.NotEqual(other, trigger);
    }

    /// <summary>The clock shows a Monday, 20 November 2023, 00:00.</summary>
    [Theory]
    [InlineData(""" "RecurringType": "Daily", "Hour": 10, "Minute": 30 """, "2023-11-20 10:30")]
    [InlineData(""" "RecurringType": "Weekly", "Weekday": "Sunday", "Hour": 0, "Minute": 0 """, "2023-11-26 00:00")]
    [InlineData(""" "RecurringType": "Weekly", "Weekday": "Monday", "Hour": 10, "Minute": 30 """, "2023-11-20 10:30")]
    [InlineData(""" "RecurringType": "Monthly", "Day": 31, "Hour": 0, "Minute": 1 """, "2023-12-31 00:01")]
    [InlineData(""" "RecurringType": "Monthly", "Day": 0, "Hour": 0, "Minute": 1 """, "2023-11-30 00:01")]
    [InlineData(""" "RecurringType": "Yearly", "Day": 29, "Month": "February", "Hour": 8, "Minute": 0 """, "2024-02-29 08:00")]
    [InlineData(""" "RecurringType": "Yearly", "Day": 0, "Month": "January", "Hour": 8, "Minute": 0 """, "2024-01-31 08:00")]
    public void ADateComesAgain(string date, string next)
    {
        // A month without the wanted day is skipped: the 31st leads from November to December, and
        // 29 February to the leap year 2024. Day 0 means the last day of the month. A time still
        // ahead today counts today, as with Monday 10:30.
        var offer = Load("date", $$""" "startTriggerConfig": { "$type": "TriggerOnRecurringDateConfig", "recurringDates": [{ {{date}} }] } """)!;
        Assert.Equal(DateTime.Parse(next, System.Globalization.CultureInfo.InvariantCulture), PromoClock.ToDateTime(offer.StartTrigger!.TimeOfNextActivation));
    }

    /// <summary>
    /// A rule method whose answer the test can change while offers are running. Until Allows is set
    /// it refuses.
    /// </summary>
    private sealed class Judge : DataAccessDelegate
    {
        public bool Allows { get; set; }

        /// <summary>
        /// The lambda reads the property at each call, so a change takes effect at the next
        /// evaluation without registering again.
        /// </summary>
        protected override void Register() => RegisterMethod(1, _ => Allows, "Allows");
    }

    /// <summary>
    /// Leaves each purchase open. The test reports the result itself through OnPurchaseComplete, at
    /// the moment it wants to examine.
    /// </summary>
    private sealed class LateStore : ActionDelegate
    {
        protected override ActionResult Purchase(ActionParameters parameters) => ActionResult.Delayed;
    }
}
