using Dravik.UserProto;
using Engine;
using Foundation.Economy;
using Foundation.Net;
using Game.Accounts;
using Game.Footballers;
using Google.Protobuf;
using WalletMessages = Wyx.Proto;

namespace Game.Tests.Footballers;

public sealed class UpgradeTests : FootballerStage
{
    private readonly FootballerUpgradeManager upgrades;

    public UpgradeTests() => upgrades = new FootballerUpgradeManager(new ZelmoraRequestService(Comm), new WyxMessageReceiver(Comm, Backend), Backend, new ProfileManager(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>()));

    private static ByteString LudoOnLevel(ulong level) => new WalletMessages.FromServer
    {
        WalletUpdate = new() { WalletProductChanges = { new WalletMessages.WalletProductChange { ProductId = "ludo", Changes = { new WalletMessages.ProductPropertyChange { PropertyId = "level", FinalValue = level } } } } },
    }.ToByteString();

    public static TheoryData<UpgradeProductResponse, bool, int> Answers => new()
    {
        { new() { Success = new() { WyxOpaqueData = LudoOnLevel(2), UserProgression = ByteString.CopyFromUtf8("damaged") } }, true, 2 },
        { new() { Success = new() }, false, 1 },
        { new() { Failure = new() { WyxOpaqueData = LudoOnLevel(3) } }, false, 3 },
    };

    [Theory]
    [MemberData(nameof(Answers))]
    public void WhatTheServerSaysAboutTheWalletArrivesWhateverElseFails(UpgradeProductResponse answer, bool isUpgraded, int level)
    {
        Channel.OnSent = _ => Channel.Answer(new FromServer { UpgradeProductResponse = answer });
        Assert.Equal(isUpgraded, Loop.Run(upgrades.SendUpgradeProductRequest("ludo")));
        Assert.Equal(level, Named("ludo").GetLevelFromWallet());
        Assert.Empty(Sent);
    }

    [Fact]
    public void WithoutAnAnswerTheServerIsAskedForTheWallet()
    {
        Assert.False(Loop.Run(upgrades.SendUpgradeProductRequest("ludo"), limit: 60));
        Assert.NotNull(Assert.Single(Sent).Message.GetStateReq);
    }
}
