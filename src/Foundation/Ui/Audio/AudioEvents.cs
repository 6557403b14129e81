using System.Runtime.CompilerServices;
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Every sound of the game by its name.</summary>
public static class AudioEvents
{
    /// <summary>Single referee whistle.</summary>
    public static AudioEvent singlewhistleevent => Find();

    /// <summary>Shot saved.</summary>
    public static AudioEvent goalmissevent => Find();

    /// <summary>Goal scored.</summary>
    public static AudioEvent goalscoredevent => Find();

    /// <summary>Shot.</summary>
    public static AudioEvent goalshootevent => Find();

    /// <summary>Crowd, low.</summary>
    public static AudioEvent audiencecheerlowevent => Find();

    /// <summary>Crowd, high.</summary>
    public static AudioEvent audiencecheerhighevent => Find();

    /// <summary>Ball kick.</summary>
    public static AudioEvent ballkickevent => Find();

    /// <summary>Match interface comes in.</summary>
    public static AudioEvent gameplayuientryevent => Find();

    /// <summary>Match interface goes out.</summary>
    public static AudioEvent gameplayuiexitevent => Find();

    /// <summary>Cards flip.</summary>
    public static AudioEvent cardsflipevent => Find();

    /// <summary>Footballer picked up.</summary>
    public static AudioEvent pickfootballerevent => Find();

    /// <summary>Footballer put down.</summary>
    public static AudioEvent placefootballerevent => Find();

    /// <summary>Preparation time running out.</summary>
    public static AudioEvent timeendingEvent => Find();

    /// <summary>New round.</summary>
    public static AudioEvent roundchangeevent => Find();

    /// <summary>Footballers merged.</summary>
    public static AudioEvent mergeevent => Find();

    /// <summary>Opponent ready.</summary>
    public static AudioEvent playerreadyevent => Find();

    /// <summary>Energy gained.</summary>
    public static AudioEvent energybumpevent => Find();

    /// <summary>Menu music.</summary>
    public static AudioEvent backgroundmusicEvent => Find();

    /// <summary>Matchmaking music.</summary>
    public static AudioEvent matchmakingmusicevent => Find();

    /// <summary>Matchmaking starts.</summary>
    public static AudioEvent matchmakinginevent => Find();

    /// <summary>Opponent found.</summary>
    public static AudioEvent matchmakingfoundevent => Find();

    /// <summary>Button click.</summary>
    public static AudioEvent buttonclickevent => Find();

    /// <summary>Points fly to the bar.</summary>
    public static AudioEvent uicollectpointsflyingbottomevent => Find();

    /// <summary>Points take off.</summary>
    public static AudioEvent uicollectpointsflyingupsideevent => Find();

    /// <summary>Collect-reward button.</summary>
    public static AudioEvent uicollectrewardbuttonevent => Find();

    /// <summary>Reward unlocked.</summary>
    public static AudioEvent uirewardunlockedevent => Find();

    /// <summary>Reward label at match end.</summary>
    public static AudioEvent matchendrewardlabelevent => Find();

    /// <summary>Match won.</summary>
    public static AudioEvent matchendvictoryevent => Find();

    /// <summary>Match lost.</summary>
    public static AudioEvent matchenddefeatevent => Find();

    /// <summary>Defeat title.</summary>
    public static AudioEvent matchenddefeattextevent => Find();

    /// <summary>Victory title.</summary>
    public static AudioEvent matchendvictorytextevent => Find();

    /// <summary>Card tapped.</summary>
    public static AudioEvent cardtapevent => Find();

    /// <summary>Footballer falls.</summary>
    public static AudioEvent gameplayfootballerfallevent => Find();

    /// <summary>Footballer slides.</summary>
    public static AudioEvent gameplayfootballerslideevent => Find();

    /// <summary>Common card revealed.</summary>
    public static AudioEvent gachacardcommonevent => Find();

    /// <summary>Epic card revealed.</summary>
    public static AudioEvent gachacardepicevent => Find();

    /// <summary>Legendary card revealed.</summary>
    public static AudioEvent gachacardlegendaryevent => Find();

    /// <summary>Rare card revealed.</summary>
    public static AudioEvent gachacardrareevent => Find();

    /// <summary>Card turns over.</summary>
    public static AudioEvent gachacardrevealevent => Find();

    /// <summary>Pack arrives.</summary>
    public static AudioEvent gachapackappearevent => Find();

    /// <summary>Pack torn open.</summary>
    public static AudioEvent gachapackopenevent => Find();

    /// <summary>Opening summary.</summary>
    public static AudioEvent gachasummaryscreenevent => Find();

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
    private static AudioEvent Find([CallerMemberName] string name = "") =>
        AudioManager.Instance is not { } audio ? DataAsset.Create<AudioEvent>()
        : audio.SampleDictionary.Entries.FirstOrDefault(sample => sample!.audioEvent.Name == name)?.audioEvent
            ?? throw new InvalidOperationException($"The list of {nameof(AudioEvents)} lacks \"{name}\".");
}
