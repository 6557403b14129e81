/*
 * Publishes changed copies of the game's content into a temporary folder and checks that the
 * running game takes them up. Version 2 arrives through a restart with the published folder as an
 * option, version 3 through a download while the player is in the menu. Publish changes a text,
 * tables, windows, looks and a picture in ways that the test can recognise afterwards. At the end
 * the installed content is taken away again, checked by itself, and the game is started without
 * the option.
 */
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Match.Pitch;

namespace EndToEnd.Tests;

public class ContentUpdateTests : WholeGame
{
    private readonly string published = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        // The game ends first, because it may still be reading from the folder that is deleted
        // next.
        base.Dispose();
        Directory.Delete(published, true);
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void TheGameGoesThroughAnUpdateOfItsContentAndOnWithItAfterARestart()
    {
        SignIn();
        // Published before the restart, so that the starting game already finds version 2 in the
        // folder named by its options.
        Publish(2);
        StartOptions = ["--published", published];
        Restart();
        Assert.Equal(2, ZoAssetCatalog.CurrentContentVersion);
        // The new product has to stand in the wallet with level 0. If it were missing, the value
        // would be null, which is not equal to 0.
        Assert.Equal(0, Wallet.Implementation.GetValue(WyxHelper.GetProduct("cup"), WyxHelper.GetProperty("level"))?.Value);
        Assert.Equal("KICK OFF", LocalizationService.GetLocalizedText("play"));
        Assert.IsType<MidFielder>(FootballersManager.Instance!.AllFootballers.GetFootballerByProductName("marlo"));
        Assert.Contains(Loop.Scenes.FindAll<ClipArea>(), area => area.Owner.Name == "new-home");
        // The portrait's view box grows from 240 to 250 in width, so this number can only come
        // from the new picture.
        Assert.Equal(250, Loop.Assets.Load<Picture>("pictures/portraits/marlo").Result!.Size.X);
        var card = GameplayDeckManager.Instance!.CardFactory.GetDeckCardOf(new SceneObject("hand"), FootballerInfoFactory.CreateFootballerInfo(48));
        Assert.Contains(card.Owner.GetComponentsInChildren<Image>(), image => image.Owner.Name == "new-cost");

        // Nothing new is published before this start, so it shows that the installed version is
        // still used the next time.
        Restart();
        Assert.Equal(2, ZoAssetCatalog.CurrentContentVersion);
        Assert.IsType<MidFielder>(FootballersManager.Instance!.AllFootballers.GetFootballerByProductName("marlo"));
        ExpectLooksOf(2);

        // Each time he comes home, the offer is shown anew.
        var menu = (MainMenuState)States.GetActiveState()!;
        menu.OnClubs();
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(ClubsWindow)), limit: 10, realTime: true));
        menu.GotoMainMenu();
        ExpectLooksOf(2);

        Publish(3);
        UpdateAtOnce(3);
        ExpectLooksOf(3);
        Assert.Equal([], Errors);

        // The game goes back, as from a version whose tables are broken.
        var installed = Loop.Assets.Folder;
        Loop.Assets.InstalledFolder = null;
        // Forward is his type in the original tables, so they must have been read again as soon as
        // the folder was cleared.
        Assert.IsType<Forward>(FootballersManager.Instance!.AllFootballers.GetFootballerByProductName("marlo"));
        End();

        // Pictures, clips and shaders that lean on neighbours find them.
        using (var loop = new GameLoop())
        {
            // The new loop starts out with its own content, so the installed folder has to be set
            // by hand. The game had to end first, as one engine runs at a time.
            Assert.NotEqual(loop.Assets.ContentFolder, installed);
            loop.Assets.InstalledFolder = installed;
            Assert.Equal([], ContentCheck.Run());
        }

        // Without the published folder the game has nothing to update from and stays at version 1.
        StartOptions = [];
        Start();
        WaitFor<MainMenuState>();
        Assert.Equal(1, ZoAssetCatalog.CurrentContentVersion);
    }

    /// <summary>As when the server has come back with new content while the player was in the menu.</summary>
    private void UpdateAtOnce(int version)
    {
        var versions = GameInstaller.ResolveDependency<ZoAssetCatalogManager>();
        versions.LatestContentVersion = version;
        Loop.Run(versions.DownloadAndApplyConfiguration(), limit: 30, realTime: true);
        Assert.Equal(version, ZoAssetCatalog.CurrentContentVersion);
        versions.UseLocalConfiguration = true;
        // Passing through the login builds the menu anew, so that its windows come from the new
        // content.
        States.TransitionTo<LoginState>();
        WaitFor<LoginState>();
        WaitFor<MainMenuState>();
    }

    /// <summary>Of a footballer on the pitch, and of an offer on the home screen.</summary>
    private void ExpectLooksOf(int version)
    {
        // Publish writes the version into the footballer's number and into the badge's name, so
        // both tell which content they came from.
        Assert.Equal(version, Loop.Assets.Load<FootballerLooks>("footballers/looks").Result!.Of("marlo").Number);
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindAll<ActionComponent>().Any(action => action.Owner.Name == $"badge-{version}"), limit: 10, realTime: true), "The offer looks as before.");
    }

    /// <summary>The real content after a change to a text, to the home screen and an offer on it, and to a footballer, his card, body and portrait, with something new in every wallet.</summary>
    private void Publish(int version)
    {
        // The first call makes a copy that can be edited. Its platform folder is removed before
        // the changes, and the last call publishes the edited copy to the place where the game
        // looks.
        var draft = ContentPublisher.Publish(Loop.Assets.ContentFolder, Path.Combine(published, "drafts"), version);
        Directory.Delete(Path.Combine(draft, ContentPublisher.PlatformFolder), true);
        Change("en_text.json", "\"play\": \"PLAY\"", "\"play\": \"KICK OFF\"");
        Change("data/footballers.json", "\"Forward\", \"Id\": 48", "\"MidFielder\", \"Id\": 48");
        Change("windows/home.xml", "id=\"content\"", "id=\"content\" Name=\"new-home\"");
        Change("cards/footballer.xml", "id=\"cost\"", "id=\"cost\" Name=\"new-cost\"");
        // For version 3 this writes "Number": 3 }, the doubled brace being a single one in the
        // result.
        Change("footballers/looks.json", "\"Number\": 7 }", $"\"Number\": {version} }}");
        Change("shop/badge.xml", "Name=\"Badge\"", $"Name=\"badge-{version}\"");
        Change("pictures/portraits/marlo.svg", "viewBox=\"0 0 240 240\"", "viewBox=\"0 0 250 240\"");
        // Puts a row in front of the others. The comma at its end separates it from the row that
        // used to be the first.
        Change("Configurations/table_wyx.products.json", "[", """[{"name": "cup", "type": "cup"},""");
        Change("Configurations/table_wyx.bundle_products.json", "[", """[{"bundle_name": "ensure_wallet", "product_name": "cup", "property_name": "level"},""");
        ContentPublisher.Publish(draft, Path.Combine(published, "g3"), version);

        void Change(string file, string from, string to)
        {
            // A text that is not found leaves the file as it was, so the text to replace must
            // match the content to the letter, spaces included.
            var path = Path.Combine(draft, file);
            File.WriteAllText(path, File.ReadAllText(path).Replace(from, to));
        }
    }
}
