/*
 * Tests window entries read from JSON data, which open, replace and close the window type they
 * name. The entries are read as data and then act on the manager of a WindowStage, whose loop runs
 * their tasks. Offer and News share the Popup layer, so replacing its top with one closes the
 * other.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class WindowCollectionItemTests
{
    private sealed class Item : WindowCollectionItem<GameUILayers, GameUIGroups>;

    [Fact]
    public void AFileOpensReplacesAndClosesItsWindow()
    {
        using var stage = new WindowStage();
        var (offer, news) = (Read(typeof(Offer)), Read(typeof(News)));
        stage.Loop.Run(offer.EnterAsync(false));
        Assert.True(offer.IsOpen);
        stage.Loop.Run(news.ReplaceTopAsync());
        Assert.Equal((false, true), (offer.IsOpen, news.IsOpen));
        Assert.NotNull(Item.GetOpenInstance<News>());
        stage.Loop.Run(news.ExitTopAsync());
        Assert.False(news.IsOpen);

        // The callback must get the very window that is open afterwards.
        News? setUp = null;
        stage.Loop.Run(Item.EnterAsyncWithParameters<News>(window =>
        {
            setUp = window;
            return Task.CompletedTask;
        }, false));
        Assert.Same(Item.GetOpenInstance<News>(), setUp);
        // An entry that names no window converts to a null type instead of throwing.
        Assert.Null((Type?)new Item());
    }

    private static Item Read(Type window) =>
        (Item)DataAssetText.Read($$"""{ "templateType": "{{window.FullName}}", "templateGuid": "", "layer": "Popup", "cachingMode": "NoCaching" }""", typeof(Item));
}
