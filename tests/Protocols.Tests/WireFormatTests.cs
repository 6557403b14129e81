/*
 * Compares messages with their exact bytes in both directions, using one table of pairs for the
 * whole set of protocols. The constants and sample messages at the top are building blocks: a
 * sample that occurs inside several messages is written once, and its hex is joined to the tags
 * and lengths around it. One test goes through the table, writing each message and reading its
 * bytes. The other covers number lists in the unpacked form, which the table cannot hold because
 * writing never produces it.
 */
using Dravik.CommonProto;
using Dravik.UserProto;
using Google.Protobuf;
using Chests = VyGacha.Proto;
using Deck = Zelmora.Dravik.UserProto;
using Lobby = Brevane.UserProto;
using LobbyExtension = Zelmora.Brevane.UserProto;
using Login = Orvane.User.AuthProto;
using Match = Zelmora.Gameplay.UserProto;
using PrizeRoads = VyPrizeRoad.Proto;
using TrophyRoads = VyTrophyRoad.Proto;
using UserData = Orvane.User.KvProto;
using Versions = Orvane.Client.VsnControlProto;
using Wallets = Wyx.Proto;

/// <summary>Messages as the servers write and read them, byte for byte.</summary>
public class WireFormatTests
{
    /// <summary>
    /// The bytes of LevelUp, 26 in all. 0A18 opens field 1 with 24 bytes, 1A16 opens field 3 with
    /// 22, and in it stand namespace, key and 2002, the number 2 in field 4. Longer cases put their
    /// own tag and the length 1A, which is 26, in front, so a change here also changes the lengths
    /// there.
    /// </summary>
    private const string Profile = "0A181A160A0B70726F6772657373696F6E12056C6576656C2002";
    /// <summary>
    /// The bytes of FtueSetting, 21 in all: three texts in fields 1 to 3, each as tag, length and
    /// characters. The request that contains it therefore has the length 15 in hex before it.
    /// </summary>
    private const string Ftue = "0A0873657474696E6773120466747565 1A03616263";
    /// <summary>
    /// The bytes of Leader, 12 in all, hence the length 0C in the leaderboard case. After the user
    /// id come rank 5 under tag 28 (field 5), 300 points as AC02 under tag 38 (field 7), and true
    /// as 01 under tag 48 (field 9).
    /// </summary>
    private const string Entry = "0A0361626328 0538AC024801";

    /// <summary>
    /// Static fields are set in the order of the text, so the sample messages must stand above
    /// Cases; below it they would still be null when the table is built.
    /// </summary>
    private static readonly KV FtueSetting = new() { Ns = "settings", Key = "ftue", String = "abc" };
    private static readonly LeaderboardEntry Leader = new() { UserId = "abc", Rank = 5, Points = 300, PremiumSeasonPass = true };
    /// <summary>
    /// Written as 0811 1003 1802 2005. These eight bytes occur, with the length 08 in front, in the
    /// answer to a placement and in the state of a team.
    /// </summary>
    private static readonly Match.PlayerState Striker = new() { FootballerId = 17, FootballerLevel = 3, Stars = 2, Position = 5 };

    /// <summary>
    /// Goes into the table in three ways: by itself, as bytes inside the upgrade answer, and as a
    /// nested message inside the claimed reward. Bytes and nested messages look alike on the wire,
    /// so both wrap the same Profile.
    /// </summary>
    private static readonly UserProgressionUpdate LevelUp = new()
    {
        UserProfileUpdate = new() { Fields = { new KV { Ns = "progression", Key = "level", Int = 2 } } },
    };

    /// <summary>
    /// Each tag is the field number times 8 plus the wire type: 0 for varints, 1 and 5 for eight
    /// and four fixed bytes, 2 for anything with a length. So 202D is field 4 with the number 45.
    /// Plain fields at their default are left out, as Win is in the round result, while a chosen
    /// oneof case is written even at zero, as in 2000, and an empty message as a tag with 00. The
    /// changes of -1 take one byte, 01, because they are zigzag encoded; a plain varint would need
    /// ten.
    /// </summary>
    private static readonly (IMessage Message, string Hex)[] Cases =
    [
        // Sessions and the envelope around everything
        (new FromClient { ContextIdInteger = 1, GetUserProfileRequest = new() { UserId = "abc" } }, "0A080100000000000000 32050A03616263"),
        (new Envelope { Uncompressed = Bytes("1A050D07000000") }, "0A07 1A050D07000000"),
        (new FromClient { Pong = new() { Id = 7 } }, "1A050D07000000"),
        (new FromServer { Ping = new() { Id = 7 } }, "1A050D07000000"),
        (new FromClient { ContextIdInteger = 0 }, "0A080000000000000000"),
        (new Ping { Id = 258 }, "0D02010000"),
        (new Pong(), ""),
        (new CreateSessionRequest
        {
            AccountCredentials = new() { UserStore = new() },
            Platform = UserPlatform.Android,
            ClientVersion = "1.2.3",
            ClientBuildNumber = 45,
        }, "0A020A00 1002 1A05312E322E33 202D"),
        (new AppleAccountCredentials { OptionalProperties = new() }, "2200"),
        (new LinkAccountResponse { Failure = LinkAccountResponse.Types.FailureReason.Unspecified }, "1000"),
        (new LinkAccountRequest { ForceIfDomainAccountAlreadyLinked = true }, "1801"),
        (new FromClient { Wyx = new() }, "AA0600"),
        (new FromClient { BrevaneMsg = ByteString.Empty }, "B20600"),
        (new FromClient { GameSpecific = new() { GameOpaqueData = Bytes("0102") } }, "A206 04 0A020102"),
        (new WYXConfigInfo { Version = 300 }, "08AC02"),

        // Profiles, settings, progression
        (FtueSetting, Ftue),
        (new FromClient { UpdateUserSettingsRequest = new() { SettingsUpdates = { FtueSetting } } }, "3A17 0A15" + Ftue),
        (new KV { Ns = "progression", Key = "level", Int = 0 }, "0A0B70726F6772657373696F6E 12056C6576656C 2000"),
        (new GetUserProfileResponse { Failure = GetUserProfileResponse.Types.Failure.NotFound }, "1001"),
        (new GetUserProfileResponse { Success = new() }, "0A00"),
        (new IntListValue { IntList = { 1, 300 } }, "0A0301AC02"),
        (new FromClient { UpgradeProductRequest = new() { ProductId = "abc" } }, "42050A03616263"),
        (new UpgradeProductResponse { Failure = new() { Reason = UpgradeProductResponse.Types.Failure.Types.Reason.InsufficientFunds } }, "12020802"),
        (LevelUp, Profile),
        (new UpgradeProductResponse { Success = new() { UserProgression = LevelUp.ToByteString() } }, "0A1C121A" + Profile),
        (new ClaimProgressionRewardResponse { Success = new() { UserProgressionUpdate = LevelUp } }, "0A1C0A1A" + Profile),
        (new FromClient { ClaimProgressionRewardRequest = new() { Level = 5 } }, "9201020805"),

        // Events, advertisements, leaderboards
        (new FromClient { GetTimedEventsRequest = new() }, "4A00"),
        (new GetTimedEventsResponse { Success = new() { TimedEvents = { new TimedEvent { EventId = "abc", SecondsToNextActivation = 3600 } } } },
            "0A0A0A080A0361626310901C"),
        (new ActivateTimedEventResponse
        {
            EventId = "abc",
            SecondsToNextActivation = 60,
            Failure = new() { Reason = ActivateTimedEventResponse.Types.Failure.Types.Reason.NotAvailable },
        }, "0A03616263103C22020801"),
        (new FromServer { ServerGoingOffline = new() { SecondsLeft = 300 } }, "7A0308AC02"),
        (new GetVideoAdsTokenRequest
        {
            ActionType = GetVideoAdsTokenRequest.Types.ActionType.CustomAction,
            CustomActionId = "abc",
            CycleEpoch = 3,
            VideoIndex = 2,
        }, "0801120361626318032002"),
        (new ThirdPartyVideoAdsState { NthVideo = new() { CycleEpoch = 7, CycleDuration = 300, CurrentVideoIndex = 2 } }, "1207080710AC022002"),
        (new CollectVideoAdsRewardResponse { Retry = new() }, "2200"),
        (new GetGachaAccelerationTokenRequest { Group = "abc", SlotIndex = 1, CycleEpoch = 3, VideoIndex = 2 }, "0A03616263100118032002"),
        (new GachaAccelerationState { SlotIndex = 2, AccelerationState = new() }, "08021200"),
        (new GetGachaAccelerationStateResponse.Types.Success { SlotsState = { new GachaAccelerationState(), new GachaAccelerationState() } }, "0A000A00"),
        (new Leaderboard { Type = Leaderboard.Types.LeaderboardType.World, TopPlayers = { Leader } }, "0802 120C" + Entry),
        (new FromClient { GetLeaderboardsRequest = new() }, "8A0100"),

        // The game's own requests
        (new Deck.FromClientExtension { GetPointsBankRequest = new() }, "2A00"),
        (new Deck.FromClientExtension { GetDeckRequest = new() }, "1A00"),
        (new Deck.FromServerExtension { RoundEvaluationResponse = new() }, "9A0600"),
        (new Deck.RoundResult { Round = 1, Outcome = Deck.RoundResult.Types.RoundOutcome.Win }, "0801"),
        (new Deck.Deck { Footballers = { 3, 7, 12 } }, "120303070C"),
        (new Deck.UpdateDeckResponse { Success = new() }, "0A00"),

        // The match server
        (new Match.Envelope { MsgFromClient = new() { RerollHandRequest = new() } }, "0A023A00"),
        (new Match.Envelope { MsgFromServer = new() { EnterRoomResponse = new() { PlayerId = 2 } } }, "120422020802"),
        (new Match.Envelope { MsgFromServer = new() { ConnectionError = new() { Reason = Match.ConnectionError.Types.Reason.InvalidDeck } } }, "12040A02080A"),
        (new Match.EnterRoomRequest { RoomPublicationId = 5, UserProperties = Bytes("0102"), UserPropertiesSignature = Bytes("03") },
            "090500000000000000 12020102 520103"),
        (new Match.Envelope { MsgFromClient = new() { PlaceFootballerRequest = new() { FootballerId = 17, Position = 3 } } }, "0A06220408111003"),
        (new Match.RoundStarted { Round = 1, Energy = 3, DrawnHand = { 5, 9, 12 }, KickoffPlayerId = 2 }, "08011003 1A0305090C 2002"),
        (new Match.PlaceFootballerResponse { Failure = new() { Reason = Match.PlaceFootballerResponse.Types.Failure.Types.Reason.MaxStars } }, "12020805"),
        (new Match.PlaceFootballerResponse.Types.Success { UpdatedEnergy = 2, UpdatedHand = { 4, 7 }, UpdatedFootballer = Striker },
            "0802 12020407 1A080811100318022005"),
        (new Match.TeamState { GoalkeeperId = 40, Footballers = { Striker } }, "0828 12080811100318022005"),
        (new Match.MoveFootballerRequest { FootballerId = 7, ToPosition = 3 }, "08071803"),
        (new Match.SellFootballerResponse { Failure = new() { Reason = Match.SellFootballerResponse.Types.Failure.Types.Reason.FootballerNotInPosition } },
            "12020801"),
        (new Match.RoundResult { Scoreboard = new() }, "0A00"),
        (new Match.FromClient { QuitRoomRequest = new() }, "5200"),
        (new Match.GameFinished { Draw = new() }, "1A00"),
        (new Match.GameFinished.Types.Winner { WinnerPlayerId = 2, WinnerUserId = "u" }, "10021A0175"),
        (new Match.ShootEvent { AttackerPlayerId = 1, IsGoal = true }, "08011801"),

        // The lobby
        (new Lobby.FromServer { GameSpecific = new() { GameOpaqueData = Bytes("0102") } }, "A206040A020102"),
        (new Lobby.EnterLobbyRequest { Matchmaking = new() }, "0A00"),
        (new Lobby.LobbyCountdownStart { UnlockedUiDuration = 1, UncommittedDuration = 2, CommittedDuration = 0.5f },
            "0D0000803F 1500000040 1D0000003F"),
        (new LobbyExtension.MatchmakingTier { TierId = "t1", IsBotTier = true }, "0A0274311001"),

        // Wallet, chests, roads
        (new Wallets.FromClient { GetStateReq = new() }, "1A00"),
        (new Wallets.ProductPropertyChange { Delta = -1 }, "1001"),
        (new Chests.client_request { ProductChestOpenRequestData = new() { ProductId = "p" } }, "22030A0170"),
        (new TrophyRoads.FromClient { ClaimRewardRequest = new() { Points = 150 } }, "1203089601"),
        (new TrophyRoads.TrophyRoad { RewardsPointsAvailable = { 3 } }, "1A0103"),
        (new PrizeRoads.ClaimPrizeRequest { PrizeRoadId = "r", Tier = 1 }, "0A01721001"),

        // The platform core
        (new Versions.CheckVersionRequest { Platform = Versions.Platform.Android, Version = "1.2.0" }, "08021205312E322E30"),
        (new Versions.CheckVersionResponse { Error = Versions.CheckVersionResponseError.CvrespErrServiceUnavailable }, "1000"),
        (new Orvane.PackerProto.Packet { Uncompressed = ByteString.Empty }, "0A00"),
        (new Orvane.CommProto.Parcel { ClientRequestId = ByteString.CopyFromUtf8("12") }, "1A023132"),
        (new Orvane.CommProto.Bag { Parcels = { new Orvane.CommProto.Parcel() } }, "0A00"),
        (new Orvane.RttProto.Pong { Id = 7 }, "0D07000000"),
        (new Login.SecondaryLoginResponse { Failure = Login.SecondaryLoginFailure.SecondaryLoginFailServiceUnavailable, LinkConflictData = new(), Primary = new() },
            "7800 820100 8A0100"),
        (new Login.PrimaryLoginResponse.Types.Success { UnixEpoch = 1.5 }, "21000000000000F83F"),
        (new UserData.KeyValue { Int64Val = -1 }, "6001"),
        (new UserData.KeyValue { StringVal = "" }, "5A00"),
        (new UserData.UpdateOwnUserDataResponse { ErrorContext = new() }, "1A00"),
        (new Orvane.ConfigurationProto.ConfigInfo { Version = uint.MaxValue }, "08FFFFFFFF0F"),
    ];

    /// <summary>
    /// Both directions are needed: a field mapped to the wrong number could still survive a round
    /// trip through the same code, but not a comparison with fixed bytes.
    /// </summary>
    [Fact]
    public void MessagesAreWrittenAndReadExactly()
    {
        foreach (var (message, hex) in Cases)
        {
            var name = message.Descriptor.FullName;
            // Spaces only group the digits for the eye, and Convert.FromHexString would refuse
            // them.
            var bytes = hex.Replace(" ", "");
            // The name is compared along with the bytes just so that a failure says which message
            // it was; the loop ends at the first one.
            Assert.Equal((name, bytes), (name, Convert.ToHexString(message.ToByteArray())));
            // Reads the expected bytes and not those just written, with the parser found through
            // the descriptor, as the table knows its messages only as IMessage.
            Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Convert.FromHexString(bytes)));
        }
    }

    /// <summary>
    /// Numbers are written packed, with one tag and one length for the whole list, but a sender may
    /// also repeat the tag before each number. Both forms must give the same list.
    /// </summary>
    [Fact]
    public void ListsOfNumbersAreAlsoReadUnpacked()
    {
        // Tag 08 stands before 01 and again before AC02, where the packed form in the table is
        // 0A03 01AC02.
        Assert.Equal(new IntListValue { IntList = { 1, 300 } }, IntListValue.Parser.ParseFrom(Convert.FromHexString("080108AC02")));
        // Field 3 with wire type 0 three times, as 1805, 1809 and 180C; packed it would be 1A03
        // 05090C.
        Assert.Equal([5u, 9u, 12u], Match.RoundStarted.Parser.ParseFrom(Convert.FromHexString("18051809180C")).DrawnHand);
    }

    /// <summary>
    /// Takes hex without spaces, unlike the strings of the table, which are stripped first.
    /// </summary>
    private static ByteString Bytes(string hex) => ByteString.CopyFrom(Convert.FromHexString(hex));
}
