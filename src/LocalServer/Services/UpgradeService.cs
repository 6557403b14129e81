/*
 * Handles a request to upgrade one product. The account decides and performs the upgrade, and its
 * outcome is translated into the client's answer; on success, Succeed saves the record and gathers
 * what has changed.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Rules.Economy;
using Reason = Dravik.UserProto.UpgradeProductResponse.Types.Failure.Types.Reason;

namespace LocalServer.Services;

/// <summary>Raises a footballer's level for cards and coins.</summary>
internal sealed class UpgradeService(World world)
{
    public FromServer Upgrade(Session session, FromClient message)
    {
        // Every outcome other than success or a lack of funds is told as NotUpgradable.
        var answer = session.Account.Upgrade(message.UpgradeProductRequest.ProductId) switch
        {
            TradeOutcome.Done => new UpgradeProductResponse { Success = Succeed(session) },
            TradeOutcome.InsufficientFunds => new() { Failure = new() { Reason = Reason.InsufficientFunds } },
            _ => new() { Failure = new() { Reason = Reason.NotUpgradable } },
        };
        return new FromServer { UpgradeProductResponse = answer };
    }

    /// <summary>
    /// Call it only after the upgrade is done: the progression is computed from the record's
    /// economy as it stands, and the pending wallet changes are used up here.
    /// </summary>
    private UpgradeProductResponse.Types.Success Succeed(Session session)
    {
        world.Store.Save(session.Record);
        var progression = new UserProgressionUpdate { UserProfileUpdate = new() { Fields = { ProfileService.ProgressionOf(session.Record.Economy) } } };
        return new() { WyxOpaqueData = WalletMessages.TakeUpdateBytes(session.Account), UserProgression = progression.ToByteString() };
    }
}
