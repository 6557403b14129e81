/*
 * Turns the command line into the settings of a server that runs on its own. Read starts from
 * defaults, for which FindContent looks up the content folder, and lets each pair of option and
 * value replace one of them. The first pair that doesn't fit ends the reading with the help text
 * and null. What depends on several options together is checked after the last pair, so their
 * order doesn't matter.
 */
using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>What is asked of a server that runs on its own.</summary>
/// <param name="Refusal">The reason for which it refuses the first session; null: it lets everybody in.</param>
internal sealed record Options(ServerSettings Settings, int? Refusal)
{
    private const string Help = """
        The game's server, on its own.
          --data FOLDER      where accounts and certificate are kept (default: the folder "server" here)
          --content FOLDER   the game's content (default: the folder "content" beside the program, or above it)
          --published FOLDER offers players the versions of the content that lie in FOLDER/g3, where "tools/Content publish" has laid them
          --version NUMBER   the published version that they get (default: the newest)
          --listen ADDRESS   0.0.0.0 lets other machines in (default: 127.0.0.1)
          --public ADDRESS   with --listen and --port: lets in friends from outside your network, too. It is the address or name of your router,
                             which passes all four ports on
          --port NUMBER      keeps invitations valid after a new start (default: a free one). Others also need to reach the three ports behind it
          --fake-logins yes  lets the game's --fake-login in from other machines, too: anybody can then open any account that is linked
          --country CODE     the country of its players, whose flag stands beside their names, such as IS (default: none)
          --tutorial yes|no  new players learn the game first (default: yes)
          --refuse REASON    refuses the first session with this reason: a number from 0 to 8
        Players start the game with --server and the text that this program prints.
        """;

    /// <summary>Three more follow it.</summary>
    private const int LastPort = IPEndPoint.MaxPort - 3;

    /// <summary>Null when the program has nothing more to do: it was told wrongly, or asked for help.</summary>
    public static Options? Read(string[] args, out int exitCode)
    {
        // Stays 0 unless an option is wrong, so a caller has to look at the null result as well:
        // asking for help gives null and 0.
        exitCode = 0;
        var settings = new ServerSettings("server", FindContent());
        int? refusal = null;
        // Arguments go in twos: in "--port 5000 --country is" the names stand at 0 and 2.
        for (var i = 0; i < args.Length; i += 2)
        {
            // Null when the last name has no value. No case below accepts null, so such a name
            // ends in the default case.
            var value = args.ElementAtOrDefault(i + 1);
            switch (args[i])
            {
                case "--data" when value is not null: settings = settings with { DataFolder = value }; break;
                // A full path keeps its meaning if the current directory changes later.
                case "--content" when Directory.Exists(value): settings = settings with { ContentFolder = Path.GetFullPath(value) }; break;
                case "--published" when Directory.Exists(value): settings = settings with { PublishedContentFolder = Path.GetFullPath(value) }; break;
                case "--version" when int.TryParse(value, out var version) && version > 0: settings = settings with { ContentVersion = version }; break;
                // IPv4 only: "::1" can be parsed, but belongs to another address family and is
                // refused.
                case "--listen" when IPAddress.TryParse(value, out var address) && address.AddressFamily == AddressFamily.InterNetwork:
                    settings = settings with { Address = address };
                    break;
                case "--public" when Uri.CheckHostName(value) is UriHostNameType.IPv4 or UriHostNameType.Dns: settings = settings with { PublicAddress = value }; break;
                // 65532 is the highest that passes, as the three ports behind it must exist too. 0
                // passes here, but not together with --public.
                case "--port" when int.TryParse(value, out var port) && port is >= 0 and <= LastPort: settings = settings with { Port = port }; break;
                case "--fake-logins" when value is "yes" or "no": settings = settings with { FakeLogins = value == "yes" }; break;
                // Only the length is checked. The invariant culture makes "is" into "IS" even
                // where the machine's language has another capital i.
                case "--country" when value is { Length: 2 }: settings = settings with { Country = value.ToUpperInvariant() }; break;
                case "--tutorial" when value is "yes" or "no": settings = settings with { TeachesNewPlayers = value == "yes" }; break;
                case "--refuse" when int.TryParse(value, out var reason) && reason is >= 0 and <= 8: refusal = reason; break;
                // Unknown names and known ones with an unfit value both come here, because a
                // failed condition makes its case not match.
                default:
                    if (args[i] != "--help") Console.Error.WriteLine($"\"{args[i]} {value}\" is no valid option.");
                    Console.Error.WriteLine(Help);
                    exitCode = args[i] == "--help" ? 0 : 1;
                    return null;
            }
        }
        if (settings.PublicAddress is null || settings is { IsOpen: true, Port: > 0 }) return new Options(settings, refusal);
        Console.Error.WriteLine("--public needs --listen 0.0.0.0, or nobody gets in, and --port, or your router doesn't know what to pass on.");
        exitCode = 1;
        return null;
    }

    private static string FindContent()
    {
        // Goes from the program's folder up to the root, and the nearest match wins: for /a/b it
        // tries /a/b/content, /a/content, then /content.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "content") is var found && Directory.Exists(found)) return found;
        // Nothing was found: this path only serves as a default that --content can replace.
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
