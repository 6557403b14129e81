/*
 * Starts the server from the command line, prints the invitation and waits until SIGTERM or SIGINT
 * comes. Options.Read gives either the options or the exit code to leave with. The signal handlers
 * are registered before the start, so a signal that comes during it is kept in the task and ends
 * the wait at once. Expected failures to start become one line on standard error and exit code 1;
 * other exceptions leave Main.
 */
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;

namespace LocalServer;

internal static class Program
{
    private static async Task<int> Main(string[] args)
    {
        if (Options.Read(args, out var exitCode) is not { } options) return exitCode;
        var stop = new TaskCompletionSource();
        void StopGently(PosixSignalContext signal)
        {
            signal.Cancel = true;
            // A second signal finds the task completed already, where SetResult would throw.
            stop.TrySetResult();
        }
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, StopGently);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, StopGently);
        GameServer server;
        try
        {
            server = await GameServer.StartAsync(options.Settings);
        }
        catch (Exception e) when (e is SocketException { SocketErrorCode: SocketError.AddressAlreadyInUse } or IOException { InnerException: AddressInUseException })
        {
            Console.Error.WriteLine($"Another program uses port {options.Settings.Port}{(options.Settings.IsOpen ? " or one of the three behind it" : "")} already: choose another one with --port.");
            return 1;
        }
        catch (SocketException e)
        {
            Console.Error.WriteLine($"Nobody can be let in at {options.Settings.Address}, port {options.Settings.Port}: {e.Message}");
            return 1;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or SqliteException)
        {
            // Such as a data folder that another server uses already.
            Console.Error.WriteLine($"The server cannot start. {e.Message}");
            return 1;
        }
        // Declared only once the start has succeeded, so that leaving Main from here on, by return
        // or exception, disposes the server.
        await using var running = server;
        if (options.Refusal is { } reason) server.RefuseNextSession(reason);
        Console.WriteLine(server.Invitation);
        if (server.PublicInvitation is { } invitation) Console.WriteLine($"From outside your network: {invitation}");
        await stop.Task;
        return 0;
    }
}
