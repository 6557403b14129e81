/*
 * Turns the command line into one of three jobs: writing the XML schema, drawing the profile
 * pictures or publishing a version of the content. The jobs share one GameLoop, whose content
 * folder tells them where to read and write. Publishing first joins the problems of ContentCheck
 * with those of CheckTables, prints them all and stops if there is even one. Success returns 0;
 * problems, an IOException while publishing and unmatched arguments return 1.
 */
using ContentTool;
using Engine;
using Foundation.Config;
using Rules.Configuration;

using var loop = new GameLoop();
var content = loop.Assets.ContentFolder;
switch (args)
{
    case ["schema"]:
        _ = Desktop.Gallery.FirstPage;
        new Schema().Build().Save(Path.Combine(content, "content.xsd"));
        Console.WriteLine($"content.xsd knows {ContentTypes.All.Count()} classes.");
        return 0;
    case ["profiles"]:
        Console.WriteLine($"{ProfilePictures.Write(content)} profile pictures are drawn.");
        return 0;
    // Arguments such as "publish 1 out" or "publish two out" fail this guard and fall to the usage
    // text with exit code 1.
    case ["publish", var version, var target] when int.TryParse(version, out var number) && number > 1:
        _ = Desktop.Gallery.FirstPage;
        // Games keep what they have downloaded: a mistake can't be taken back.
        if ((IReadOnlyList<string>)[.. ContentCheck.Run(), .. CheckTables()] is { Count: > 0 } problems)
        {
            foreach (var problem in problems) Console.Error.WriteLine(problem);
            return 1;
        }
        try
        {
            Console.WriteLine($"Published as {ContentPublisher.Publish(content, target, number)}");
            return 0;
        }
        catch (IOException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    default:
        Console.WriteLine("""
            dotnet run --project tools/Content -- COMMAND
              schema                   writes content/content.xsd anew, so that an editor completes templates and scenes
              profiles                 draws the profile pictures that the server gives out, after changes to portraits
              publish VERSION FOLDER   lays the content down as a version that running games can download; 1 is the one that came with the game
            """);
        return 1;
}

// As games load them, with the cells that differ between players: they refuse a version whose tables they can't load.
string[] CheckTables()
{
    ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
    ABTestService.RegisterConfigurationABTestPlugin();
    try
    {
        loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        return [];
    }
    catch (TableLoadingException e)
    {
        // The exception ends the preload, so at most one table problem joins the list.
        return [e.Message];
    }
}
