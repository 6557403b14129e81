namespace Foundation.Net;

/// <summary>The server has opened no session.</summary>
public sealed class SessionNotCreatedException(string message) : Exception(message);
