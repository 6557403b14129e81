/*
 * Turns the command line into one immutable set of options. Read walks through the arguments and
 * replaces the record with a changed copy for each option it accepts. An option whose value fails
 * the check in its case falls through to the default case, which prints the reason and the help to
 * the error stream and gives null. Main in Program ends the program on null and otherwise hands
 * the record on to the window, the game and the picture.
 */
using Engine;

namespace Desktop;

/// <summary>What the player or developer asks for when starting the program.</summary>
internal sealed record Options
{
    /// <summary>
    /// Read also searches this text to tell a known option with a bad value from an unknown one. It
    /// looks for two spaces, the option and one more space, so each option's line must keep that
    /// shape.
    /// </summary>
    private const string Help = """
        Usage: ./play [options]
          --data FOLDER       keeps accounts and settings there, apart from all others
          --server INVITATION plays on a friend's server; docs/hosting.md tells how to start one
          --fake-login NAME   makes the buttons of social networks sign in as this user
          --size 540x960      the window's size in pixels
        For developers:
          --scene NAME        the scene to begin with, such as gallery
          --page NAME         the page of the gallery to begin with, such as buttons
          --published FOLDER  the player's own server offers the newest version of the content that is published in FOLDER/g3
          --no-tutorial       players who are new on this server know the game already
          --picture FILE      saves what the window shows, once it is complete, and quits
          --debug             opens the debug options with F12, logs more, and offers the level editor
          --help              this text
        """;

    /// <summary>Wider or higher than this, graphics cards draw nothing.</summary>
    private const int MostPixels = 16384;

    /// <summary>
    /// Program compares this with the first scene: any other scene is loaded directly, without
    /// preparing a game or a server.
    /// </summary>
    public string Scene { get; private init; } = GameRun.FirstScene;
    public string Page { get; private init; } = "";
    /// <summary>
    /// Both stay 0 when no size is asked for, and go to the window like that.
    /// </summary>
    public int Width { get; private init; }
    public int Height { get; private init; }
    public string? PictureFile { get; private init; }
    public string DataFolder { get; private init; } = App.DataFolder;

    /// <summary>HOST:PORT#FINGERPRINT, or HOST:PORT/WEBPORT#FINGERPRINT where content is published at another port than the next one; null for the player's own.</summary>
    public string? Server { get; private init; }

    public string? PublishedFolder { get; private init; }
    public string? FakeLogin { get; private init; }
    public bool TeachesNewPlayers { get; private init; } = true;
    public bool IsDebug { get; private init; }

    /// <summary>Where the visited server publishes versions of its content, if it does.</summary>
    public string? VisitedContent => Server is not null && new Uri($"tls://{Server}") is var address
        ? $"http://{address.Host}:{(ushort.TryParse(address.AbsolutePath.Trim('/'), out var port) ? port : address.Port + 1)}"
        : null;

    /// <summary>Null when the program has nothing more to do: it was told wrongly, or asked for help.</summary>
    public static Options? Read(string[] args)
    {
        // Starts from the defaults. When an option is given twice, the later one wins.
        var options = new Options();
        for (var i = 0; i < args.Length; i++)
        {
            // Empty when the option is the last argument. The checks below refuse an empty value,
            // so "--data" alone at the end leads to the help.
            var value = i + 1 < args.Length ? args[i + 1] : "";
            switch (args[i])
            {
                case "--data" when value != "":
                    options = options with { DataFolder = Path.GetFullPath(value) };
                    break;
                case "--server" when IsInvitation(value):
                    options = options with { Server = value };
                    break;
                case "--published" when Directory.Exists(value):
                    options = options with { PublishedFolder = Path.GetFullPath(value) };
                    break;
                case "--fake-login" when value != "":
                    options = options with { FakeLogin = value };
                    break;
                case "--scene" when IsContent("scenes", value):
                    options = options with { Scene = value };
                    break;
                case "--page" when IsContent("gallery", value):
                    options = options with { Page = value };
                    break;
                // The picture's folder must exist already, so a mistyped path is refused here and
                // not after the scene has been loaded and drawn.
                case "--picture" when value != "" && Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(value))):
                    options = options with { PictureFile = value };
                    break;
                // "540x960" splits into exactly two numbers, and the larger, 960, is within the
                // limit. "540" or "540x960x2" doesn't match the pattern and is refused.
                case "--size" when value.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && Math.Max(w, h) <= MostPixels:
                    options = options with { Width = w, Height = h };
                    break;
                case "--no-tutorial":
                    options = options with { TeachesNewPlayers = false };
                    // A switch has no value: continue skips the extra step at the end of the loop,
                    // which would swallow the next argument.
                    continue;
                case "--debug":
                    options = options with { IsDebug = true };
                    continue;
                default:
                    // "--help" comes here too, but without a complaint. "--size big" is found in
                    // the help and reported as a bad value; "--sise" isn't, and is reported as no
                    // option.
                    if (args[i] != "--help")
                        Console.Error.WriteLine(Help.Contains($"  {args[i]} ", StringComparison.Ordinal) ? $"{args[i]} can't be \"{value}\"." : $"There is no option \"{args[i]}\".");
                    Console.Error.WriteLine(Help);
                    return null;
            }
            // Steps over the value that was just used; the loop's own step then leads to the next
            // option.
            i++;
        }
        return options;
    }

    /// <summary>
    /// Looks for the content's file by name: "buttons" in "gallery" needs gallery/buttons.xml in
    /// the content folder.
    /// </summary>
    private static bool IsContent(string folder, string name) => File.Exists(Path.Combine(AssetCatalog.FindContentFolder(), folder, $"{name}.xml"));

    /// <summary>
    /// The scheme only makes the text readable as an address. It has no port of its own, so leaving
    /// the port out gives -1 and is refused. The fragment is counted with its "#", so 65 means a
    /// fingerprint of 64 characters.
    /// </summary>
    private static bool IsInvitation(string text) =>
        Uri.TryCreate($"tls://{text}", UriKind.Absolute, out var address) && address.Port > 0 && address.Fragment.Length == 65;
}
