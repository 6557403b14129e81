using Google.Protobuf;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public sealed class ZelmoraGameServer
{
    public Task<bool> Connect(string host, uint port) => Task.FromResult(default(bool)!);
    public void CloseConnection() { }
    public event Action? OnConnectionLost { add { } remove { } }
    public Task<EnterRoomResponse?> EnterRoom(ulong roomPublicationId, ByteString userProperties, ByteString userPropertiesSignature) =>
        Task.FromResult<EnterRoomResponse?>(null);
}
