using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Every sound of the game by its name. The order of <see cref="Names"/> is that of the manager's samples.</summary>
public static class AudioEvents
{
    /// <summary>Single referee whistle.</summary>
    public static AudioEvent singlewhistleevent => Find(0);

    /// <summary>Shot saved.</summary>
    public static AudioEvent goalmissevent => Find(1);

    /// <summary>Goal scored.</summary>
    public static AudioEvent goalscoredevent => Find(2);

    /// <summary>Shot.</summary>
    public static AudioEvent goalshootevent => Find(3);

    /// <summary>Crowd, low.</summary>
    public static AudioEvent audiencecheerlowevent => Find(4);

    /// <summary>Crowd, high.</summary>
    public static AudioEvent audiencecheerhighevent => Find(5);

    /// <summary>Ball kick.</summary>
    public static AudioEvent ballkickevent => Find(6);

    /// <summary>Match interface comes in.</summary>
    public static AudioEvent gameplayuientryevent => Find(8);

    /// <summary>Match interface goes out.</summary>
    public static AudioEvent gameplayuiexitevent => Find(9);

    /// <summary>Cards flip.</summary>
    public static AudioEvent cardsflipevent => Find(10);

    /// <summary>Footballer picked up.</summary>
    public static AudioEvent pickfootballerevent => Find(11);

    /// <summary>Footballer put down.</summary>
    public static AudioEvent placefootballerevent => Find(12);

    /// <summary>Preparation time running out.</summary>
    public static AudioEvent timeendingEvent => Find(13);

    /// <summary>New round.</summary>
    public static AudioEvent roundchangeevent => Find(14);

    /// <summary>Footballers merged.</summary>
    public static AudioEvent mergeevent => Find(15);

    /// <summary>Opponent ready.</summary>
    public static AudioEvent playerreadyevent => Find(16);

    /// <summary>Energy gained.</summary>
    public static AudioEvent energybumpevent => Find(17);

    /// <summary>Menu music.</summary>
    public static AudioEvent backgroundmusicEvent => Find(18);

    /// <summary>Matchmaking music.</summary>
    public static AudioEvent matchmakingmusicevent => Find(19);

    /// <summary>Matchmaking starts.</summary>
    public static AudioEvent matchmakinginevent => Find(20);

    /// <summary>Opponent found.</summary>
    public static AudioEvent matchmakingfoundevent => Find(21);

    /// <summary>Button click.</summary>
    public static AudioEvent buttonclickevent => Find(22);

    /// <summary>Points fly to the bar.</summary>
    public static AudioEvent uicollectpointsflyingbottomevent => Find(23);

    /// <summary>Points take off.</summary>
    public static AudioEvent uicollectpointsflyingupsideevent => Find(24);

    /// <summary>Collect-reward button.</summary>
    public static AudioEvent uicollectrewardbuttonevent => Find(25);

    /// <summary>Reward unlocked.</summary>
    public static AudioEvent uirewardunlockedevent => Find(27);

    /// <summary>Reward label at match end.</summary>
    public static AudioEvent matchendrewardlabelevent => Find(29);

    /// <summary>Match won.</summary>
    public static AudioEvent matchendvictoryevent => Find(30);

    /// <summary>Match lost.</summary>
    public static AudioEvent matchenddefeatevent => Find(31);

    /// <summary>Defeat title.</summary>
    public static AudioEvent matchenddefeattextevent => Find(32);

    /// <summary>Victory title.</summary>
    public static AudioEvent matchendvictorytextevent => Find(33);

    /// <summary>Card tapped.</summary>
    public static AudioEvent cardtapevent => Find(34);

    /// <summary>Footballer falls.</summary>
    public static AudioEvent gameplayfootballerfallevent => Find(35);

    /// <summary>Footballer slides.</summary>
    public static AudioEvent gameplayfootballerslideevent => Find(36);

    /// <summary>Common card revealed.</summary>
    public static AudioEvent gachacardcommonevent => Find(37);

    /// <summary>Epic card revealed.</summary>
    public static AudioEvent gachacardepicevent => Find(38);

    /// <summary>Legendary card revealed.</summary>
    public static AudioEvent gachacardlegendaryevent => Find(39);

    /// <summary>Rare card revealed.</summary>
    public static AudioEvent gachacardrareevent => Find(40);

    /// <summary>Card turns over.</summary>
    public static AudioEvent gachacardrevealevent => Find(41);

    /// <summary>Pack arrives.</summary>
    public static AudioEvent gachapackappearevent => Find(42);

    /// <summary>Pack torn open.</summary>
    public static AudioEvent gachapackopenevent => Find(43);

    /// <summary>Opening summary.</summary>
    public static AudioEvent gachasummaryscreenevent => Find(44);

    internal static IReadOnlyList<string> Names { get; } =
    [
        "singlewhistleevent", "goalmissevent", "goalscoredevent", "goalshootevent", "audiencecheerlowevent", "audiencecheerhighevent",
        "ballkickevent", "ballhitnetevent", "gameplayuientryevent", "gameplayuiexitevent", "cardsflipevent", "pickfootballerevent",
        "placefootballerevent", "timeendingEvent", "roundchangeevent", "mergeevent", "playerreadyevent", "energybumpevent",
        "backgroundmusicEvent", "matchmakingmusicevent", "matchmakinginevent", "matchmakingfoundevent", "buttonclickevent",
        "uicollectpointsflyingbottomevent", "uicollectpointsflyingupsideevent", "uicollectrewardbuttonevent", "uirewarddisplayevent",
        "uirewardunlockedevent", "uipointscollectevent", "matchendrewardlabelevent", "matchendvictoryevent", "matchenddefeatevent",
        "matchenddefeattextevent", "matchendvictorytextevent", "cardtapevent", "gameplayfootballerfallevent",
        "gameplayfootballerslideevent", "gachacardcommonevent", "gachacardepicevent", "gachacardlegendaryevent", "gachacardrareevent",
        "gachacardrevealevent", "gachapackappearevent", "gachapackopenevent", "gachasummaryscreenevent", "gachatransitionevent",
    ];

    /// <summary>While the program ends, whoever is still at work gets a sound that nobody hears.</summary>
    private static AudioEvent Find(int index) => AudioManager.Instance is { } manager ? manager.SampleDictionary.Entries[index]!.audioEvent : DataAsset.Create<AudioEvent>();
}
