using LocalServer.Connections;
using Rules.Economy;
using Zelmora.Dravik.UserProto;

namespace LocalServer.Services;

internal static class PointsBankService
{
    public static FromServerExtension Get(Session session, FromClientExtension request) => new() { GetPointsBankResponse = StateOf(session.Account) };

    public static GetPointsBankResponse StateOf(Account account)
    {
        account.RefillBank(DateTimeOffset.UtcNow);
        return new() { Success = new() { CurrentPoints = (uint)account.State.BankPoints, ReplenishTimestamp = account.NextBankRefill?.ToUnixTimeSeconds() ?? 0 } };
    }
}
