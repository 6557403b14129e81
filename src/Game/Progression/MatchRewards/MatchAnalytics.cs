namespace Game.Progression;

public static class MatchAnalytics
{
    public static void AddFootballerUsed(int footballerId, string position, int round, int stars) { }
    public static void AddMerge(int round) { }
    public static void AddReRoll(int round) { }
    public static void AddSell(int round) { }
    public static void AddRoundResult(int roundNumber, OutcomeInternal outcome) { }
    public static void AddGoalAttempt(int round, bool attempt) { }
}

public enum OutcomeInternal { Win, Loss, Draw, Quit }
