using Dravik.UserProto;
using Engine;

namespace Foundation.Net;

/// <summary>Turns the server's times into those of this device. All are Unix seconds. Before the first session both clocks count as equal.</summary>
public sealed class ServerTimestampConverter
{
    private double serverUnixEpoch;
    private double localUnixEpoch;

    public ServerTimestampConverter(DravikComm dravikComm) => dravikComm.AddMessageListener<CreateSessionResponse>(OnCreateSessionResponse);

    public double ConvertServerToLocalTimestamp(double serverTimestamp) => serverTimestamp - (serverUnixEpoch - localUnixEpoch);

    public long ConvertServerToLocalTimestampAsLong(double serverTimeStamp) =>
        (long)Math.Round(ConvertServerToLocalTimestamp(serverTimeStamp), MidpointRounding.ToEven);

    /// <summary>Negative when the time has passed.</summary>
    public double ConvertLocalTimestampToTimeLeft(double localTimeStamp) => localTimeStamp - LocalUnixTime();

    public double ConvertServerTimestampToTimeLeft(double serverTimeStamp) =>
        ConvertLocalTimestampToTimeLeft(ConvertServerToLocalTimestamp(serverTimeStamp));

    private static double LocalUnixTime() => new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds();

    private void OnCreateSessionResponse(CreateSessionResponse response) => (serverUnixEpoch, localUnixEpoch) = (response.UnixEpoch, LocalUnixTime());
}
