using Dravik.UserProto;

namespace Foundation.Net;

/// <summary>The game's requests to its backend.</summary>
public sealed class ZelmoraRequestService(DravikComm dravikComm) : RequestService<Envelope, CreateSessionRequest>(dravikComm);
