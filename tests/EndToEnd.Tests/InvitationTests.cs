/*
 * Starts a server twice with the same settings, the second time with published content, and
 * compares the two invitations. The first invitation is then read as a player's --server option,
 * and the content address it yields must serve the version published after it was made. The
 * servers and the content lie in a temporary folder that Dispose deletes.
 */
using System.Net;
using System.Net.NetworkInformation;
using Engine;
using LocalServer;
using Options = Desktop.Options;

namespace EndToEnd.Tests;

/// <summary>What somebody relies on who lets his friends in.</summary>
public sealed class InvitationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public async Task AnInvitationStaysGoodAndLeadsToContentThatIsPublishedLater()
    {
        var settings = new ServerSettings(Path.Combine(folder, "server"), TestServer.ContentFolder) { Address = IPAddress.Any, Port = FindPorts() };
        string invitation;
        // This server has to be gone before the next one starts, since both use the same folder
        // and port.
        await using (var server = await GameServer.StartAsync(settings)) invitation = server.Invitation;

        var published = Directory.CreateDirectory(Path.Combine(folder, "published")).FullName;
        ContentPublisher.Publish(TestServer.ContentFolder, Path.Combine(published, "g3"), 2);
        await using var later = await GameServer.StartAsync(settings with { PublishedContentFolder = published });
        Assert.Equal(invitation, later.Invitation);
        using var web = new HttpClient();
        Assert.Equal("2", await web.GetStringAsync($"{Options.Read(["--server", invitation])!.VisitedContent}/g3/{ContentPublisher.LatestFile}"));
    }

    /// <summary>Four in a row that nobody uses.</summary>
    private static int FindPorts()
    {
        const int First = 21000, Count = 4;
        var taken = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(place => place.Port).ToHashSet();
        // If 21002 is taken, the runs from 21000, 21001 and 21002 fall out and 21003 is tried
        // next. First throws when no run is free.
        return Enumerable.Range(First, 1000).First(port => !Enumerable.Range(port, Count).Any(taken.Contains));
    }
}
