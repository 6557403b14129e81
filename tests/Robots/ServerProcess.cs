using System.Diagnostics;
using Engine;
using LocalServer;
using LocalServer.Accounts;

namespace Robots;

/// <summary>The server as a program of its own, so that it can be killed. It comes back at the same address.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly string folder;
    private Process process;

    public ServerProcess(string folder)
    {
        this.folder = folder;
        process = Start(0, out var invitation);
        Invitation = invitation;
        // Whoever is told to end takes it along.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => process.Kill();
    }

    public string Invitation { get; }

    public int Port => new Uri($"tls://{Invitation}").Port;

    public bool IsRunning => !process.HasExited;

    public string AccountsFile => Path.Combine(folder, "accounts.db");

    /// <summary>The accounts as the server has stored them.</summary>
    public AccountStore OpenAccounts() => new(AccountsFile);

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Restart() => process = Start(Port, out _);

    public void Dispose() => Kill();

    private Process Start(int port, out string invitation)
    {
        string[] arguments = [typeof(GameServer).Assembly.Location, "--data", folder, "--content", AssetCatalog.FindContentFolder(), "--port", $"{port}", "--tutorial", "no"];
        var started = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        invitation = started.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server did not start.");
        return started;
    }
}
