using LocalServer.Accounts;
using LocalServer.Matches;
using Rules.Economy;

namespace LocalServer.Connections;

/// <summary>A player who is signed in. All that he asks for is looked up here, never by an id that he names.</summary>
internal sealed class Session(ClientConnection connection, AccountRecord record, Account account)
{
    public ClientConnection Connection => connection;
    public AccountRecord Record => record;

    /// <summary>For an opponent; null while he looks for none.</summary>
    public Search? Search { get; set; }

    /// <summary>The row of the last bot that was drawn for him; -1 before the first.</summary>
    public int LastBot { get; set; } = -1;

    /// <summary>The rules of the economy over the record's state.</summary>
    public Account Account => account;
}
