/*
 * Tells how many points the bank holds and when the next refill comes, both read only after
 * RefillBank has brought the account up to the given time; a timestamp of 0 means that no refill
 * is due.
 */
using LocalServer.Connections;
using Rules.Economy;
using Zelmora.Dravik.UserProto;

namespace LocalServer.Services;

internal sealed class PointsBankService(World world)
{
    public FromServerExtension Get(Session session, FromClientExtension request) => new() { GetPointsBankResponse = StateOf(session.Account, world.Now) };

    public static GetPointsBankResponse StateOf(Account account, DateTimeOffset now)
    {
        account.RefillBank(now);
        return new() { Success = new() { CurrentPoints = (uint)account.State.BankPoints, ReplenishTimestamp = account.NextBankRefill?.ToUnixTimeSeconds() ?? 0 } };
    }
}
