/*
 * Adds to the purchase stage an asset for each footballer in the tables, a manager holding them,
 * and a session over a fake channel. The order in the constructor matters: tables are loaded
 * first, footballers are made from their rows, and the manager receives the filled collection.
 * Derived tests find footballers with Named and play the server through Channel.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Config;
using Foundation.Net;
using Game.Accounts;
using Game.Footballers;
using Rules.Tables;

namespace Game.Tests.Footballers;

/// <summary>All footballers of the tables, a wallet, and a backend that the test plays.</summary>
public abstract class FootballerStage : PurchaseStage
{
    protected FootballerStage()
    {
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        All.Values.AddRange(ConfigurationService.Get<FootballerInfo>().Values.Select(Create));
        new SceneObject("footballers").AddComponent<FootballersManager>().With("AllFootballers", All).With("Countries", DataAsset.Create<CountryInfoCollection>());
        Comm = DravikComm.CreateDravikComm(Channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        Loop.Run(Comm.OpenChannelAsync());
        // The session is requested before it is answered. Both callbacks do nothing, so a failure
        // would not be reported here.
        Comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
        Channel.Answer(new FromServer { CreateSessionResponse = new() });
    }

    protected Game.Footballers.Footballers All { get; } = DataAsset.Create<Game.Footballers.Footballers>();
    protected FakeChannel Channel { get; } = new();
    protected DravikComm Comm { get; }

    public override void Dispose()
    {
        // The connection is closed before the base class takes down what it set up.
        Comm.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The exclamation mark only quiets the compiler; it does not check that the name is in the
    /// tables.
    /// </summary>
    protected Footballer Named(string name) => All.GetFootballerByProductName(name)!;

    /// <summary>
    /// The type column picks the class; any value other than the three named ones makes a forward.
    /// </summary>
    private static Footballer Create(FootballerInfoEntity row)
    {
        Footballer footballer = row.Type switch
        {
            "goalkeeper" => DataAsset.Create<GoalKeeper>(),
            "defender" => DataAsset.Create<Defender>(),
            "midfielder" => DataAsset.Create<MidFielder>(),
            _ => DataAsset.Create<Forward>(),
        };
        (footballer.Id, footballer.ProductName) = (row.Id, row.ProductId);
        return footballer;
    }
}
