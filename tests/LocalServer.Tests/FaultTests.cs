/*
 * Puts the server under faults and abuse: kills, damaged files, a failing database, garbage,
 * floods of connections and questions, and clients that stall. Most tests run a server inside the
 * test process through TestServer, and change its settings or files between StopAsync and
 * RestartAsync. Those that need a real process to kill, to limit or to read the log of use
 * StartServer, whose first line of output is the invitation that clients log in with. Tests of
 * limits often keep a well-behaved player beside the offender and check that he is still answered.
 * WriteNumberAsync and ReadNumberAsync keep a counter in a player's settings, to show what was
 * stored.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using Dravik.UserProto;
using LocalServer.Accounts;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Time.Testing;
using Rules.Configuration;
using Rules.Footballers;
using Rules.Tables;
using Zelmora.Dravik.UserProto;

namespace LocalServer.Tests;

public class FaultTests
{
    [Fact]
    public async Task WhatWasAcknowledgedOutlivesAKilledServer()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var token = "";
        var acknowledged = 0;
        // The folder and the account outlive the five processes, so each life checks what the one
        // before it stored.
        for (var life = 0; life < 5; life++)
        {
            using var process = StartServer(folder);
            // In the first life the token is empty and an account is made. Later lives log in with
            // its token and must not be given new credentials, which would mean that the account
            // was lost.
            using var player = await TestClient.LogInAsync(await process.StandardOutput.ReadLineAsync() ?? "", token);
            if (life == 0) token = player.Session.NewAccountCredentials.UserStore.AuthToken;
            else Assert.Empty(player.Session.NewAccountCredentials.UserStore.AuthToken);
            // A write may be stored although the kill swallowed its answer. With 7 acknowledged
            // and 8 under way, both 7 and 8 are right; 6 would be a loss and 9 was not yet sent.
            Assert.InRange(await ReadNumberAsync(player), acknowledged, acknowledged + 1);

            var killing = Task.CompletedTask;
            var last = acknowledged + 3;
            try
            {
                while (true)
                {
                    // Only an answer raises the counter, as the increment comes after the await.
                    // The kill is started but not awaited, so that writing goes on meanwhile, and
                    // its delay grows from 0 to 12 milliseconds over the lives to hit different
                    // moments.
                    await WriteNumberAsync(player, acknowledged + 1);
                    // Strikes while one of the next writes is under way.
                    if (++acknowledged == last) killing = KillAsync(process, after: 3 * life);
                }
            }
            catch (IOException)
            {
                // The server is dead.
            }
            finally
            {
                // Writing can fail only once the kill has struck, but its task is awaited all the
                // same, so that an error in it is not lost. The process must have ended before the
                // next one uses the folder.
                await killing;
                await process.WaitForExitAsync();
            }
        }
        Directory.Delete(folder, true);
    }

    /// <summary>Servers keep their players for years. What accounts hold anew is added here; what changes its name is lost to all of them.</summary>
    [Fact]
    public void AnAccountOfTheFirstVersionKeepsAllThatItHolds()
    {
        const string stored =
            """
            {"Id":"ana","DisplayName":"Ana","Settings":{"ftue":"{}"},"Decks":{"0":{"Goalkeeper":1,"Footballers":[7,9]}},
            "Matches":[{"Token":"AB","Result":2,"Reward":{"Coins":30,"Trophies":25,"Points":15,"Experience":20},
            "Changes":[{"Product":"coin","Property":"amount","Delta":30,"FinalValue":130}]}],"LossesInARow":1,"Consents":{"2":true},
            "Economy":{"Wallet":{"coin":{"amount":130}},"Claims":{"kickoff_bundle":1},"Trophies":25,"BestTrophies":35,"ClaimedMilestones":[10],
            "Level":2,"Experience":3,"PrizeRoadPoints":40,"ClaimedPrizes":[1],"BankPoints":50,"BankRefilledAt":"2026-05-01T08:00:00+00:00",
            "PacksOpened":4,"LastGift":"2026-05-01"}}
            """;
        // The whole text is compared, so names, order and values of the properties all count. A
        // member with a new name would not pick up its old value, and the text written would
        // differ. The line breaks are taken out because the serializer writes none.
        Assert.Equal(stored.ReplaceLineEndings(""), JsonSerializer.Serialize(JsonSerializer.Deserialize<AccountRecord>(stored)));
    }

    /// <summary>
    /// 0 writes 3,000 zero bytes over the start of the file, 4096 writes them further in, and null
    /// cuts the file down to nothing.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4096)]
    [InlineData(null)]
    public async Task ADamagedOrEmptyFileOfAccountsMakesRoomForItsCopy(int? place)
    {
        await using var test = await TestServer.StartAsync();
        string account, token;
        using (var player = await TestClient.LogInAsync(test.Server.Invitation))
            (account, token) = (player.Session.UserId, player.Session.NewAccountCredentials.UserStore.AuthToken);
        await test.StopAsync();

        var file = Path.Combine(test.Folder, "accounts.db");
        using (var stream = File.OpenWrite(file))
        {
            stream.Position = place ?? 0;
            if (place is null) stream.SetLength(0);
            else stream.Write(new byte[3000]);
        }
        // Once more: the copy must be there again after it was used.
        for (var i = 0; i < 2; i++)
        {
            // Logging in with the old token would also succeed with a new account, hence the
            // comparison of ids: only the copy can still know the old one.
            await test.RestartAsync();
            using var back = await TestClient.LogInAsync(test.Server.Invitation, token);
            Assert.Equal(account, back.Session.UserId);
        }
        Assert.True(File.Exists(file + ".damaged"));
    }

    [Fact]
    public async Task WhoseRewardCannotBeStoredHearsOfIt()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        await player.SearchAsync(isBotTier: true);
        using var match = await MatchClient.EnterAsync(await player.NextInvitationAsync(), player.MatchTicket);
        // Without pooling the connection really closes at the end of the block and does not keep
        // the file open beside the server.
        using (var disk = new SqliteConnection($"Data Source={Path.Combine(test.Folder, "accounts.db")};Pooling=False"))
        {
            disk.Open();
            using var fill = disk.CreateCommand();
            // From now on each update of an account's row fails in the database, while reading
            // still works. The trigger comes only after the match was entered, so that what fails
            // is storing its outcome.
            fill.CommandText = "CREATE TRIGGER full BEFORE UPDATE ON accounts BEGIN SELECT RAISE(FAIL, 'The disk is full.'); END";
            fill.ExecuteNonQuery();
        }
        // Leaving ends the match. The error is expected on the player's main connection, not on
        // that of the match.
        await match.SendAsync(new() { QuitRoomRequest = new() });
        Assert.Equal(ConnectionError.Types.Reason.InternalError, (await player.NextPushAsync()).ConnectionError.Reason);
    }

    [Fact]
    public async Task TwoServersDoNotShareAFolder()
    {
        await using var test = await TestServer.StartAsync();
        // The same settings name the same folder, and the first server still runs, so the second
        // has to give up at its start.
        await Assert.ThrowsAsync<IOException>(() => GameServer.StartAsync(test.Settings));
    }

    [Fact]
    public async Task AnEmptyKeyIsMadeAnew()
    {
        await using var test = await TestServer.StartAsync();
        await test.Server.DisposeAsync();
        // An empty file is there but holds no key, unlike a missing one, so a mere check for
        // existence would not do. The certificate's file is emptied too, and the restart must cope
        // with all three.
        foreach (var key in (string[])["editor-key", "store-key", "server.pfx"]) File.WriteAllText(Path.Combine(test.Folder, key), "");
        await test.RestartAsync();
        // The new keys have to be between 16 and 32 bytes long.
        foreach (var key in (string[])["editor-key", "store-key"]) Assert.InRange(new FileInfo(Path.Combine(test.Folder, key)).Length, 16, 32);
        if (OperatingSystem.IsWindows()) return;
        // Nobody else who uses the machine may read keys and accounts. A running server still renames some.
        await test.StopAsync();
        // Unix file modes do not exist on Windows, which is why the test ends earlier there.
        // Elsewhere the files directly in the folder may be read and written by their owner alone.
        foreach (var file in Directory.GetFiles(test.Folder).Where(file => Path.GetFileName(file) != "in-use"))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public async Task NobodyFillsTheLog()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using var process = StartServer(folder, keepsLog: true);
        var lines = 0;
        // A null line marks the end of the stream and is not counted.
        process.ErrorDataReceived += (_, line) => lines += line.Data is null ? 0 : 1;
        process.BeginErrorReadLine();
        var invitation = await process.StandardOutput.ReadLineAsync() ?? "";
        for (var i = 0; i < 300; i++)
        {
            using var vandal = await TestClient.ConnectAsync(invitation);
            // The first four bytes claim the largest length there can be, so the server has to end
            // the connection, which the next read notices. Waiting for that makes sure that the
            // fault was handled before the next begins.
            await vandal.Stream.WriteAsync(new byte[] { 255, 255, 255, 255 });
            await Assert.ThrowsAnyAsync<IOException>(vandal.NextPushAsync);
        }
        process.Kill();
        // Also waits until the redirected output is read to its end, so the count is final
        // afterwards.
        await process.WaitForExitAsync();
        // A minute may have ended meanwhile.
        Assert.InRange(lines, 100, 200);
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("127.0.0.1", null, true)]
    [InlineData("0.0.0.0", null, false)]
    [InlineData("0.0.0.0", true, true)]
    public async Task OnlyThisMachineMayPretendALogin(string address, bool? allowed, bool isLetIn)
    {
        await using var test = await TestServer.StartAsync();
        test.Settings = test.Settings with { Address = IPAddress.Parse(address), FakeLogins = allowed };
        await test.RestartAsync();
        // The port is the part of the invitation after its first colon. The address is written
        // out, since the one in the invitation may change with the setting.
        using var player = await TestClient.ConnectAsync($"127.0.0.1:{test.Server.Invitation.Split(':')[1]}");
        var answer = await player.AskAsync(new FromClient { CreateSessionRequest = new() { AccountCredentials = new() { Facebook = new() { AuthToken = "fake:ana" } } } });
        Assert.Equal(isLetIn, answer.CreateSessionResponse is not null);
    }

    [Fact]
    public async Task WhoseFootballersHaveLeftTheGameKeepsTheOthersInHisDeck()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        await test.StopAsync();
        // The cards of the start deck, whose last one is the goalkeeper. The stored deck then gets
        // 12 and the first four in reverse, an order that a deck built anew would not have.
        int[] first = [.. StartDecks.Create(TestServer.Tables.Get<StartDeck>()).GetAllCards()], others = [12, .. first[..4].Reverse()];
        StoredAccounts.Change(test.Folder, player.Session.UserId, record =>
        {
            // 9001 to 9003 stand for footballers that the content does not know. The goalkeeper is
            // one of them, so his place has to be filled as well.
            record.Decks[0] = new StoredDeck(Goalkeeper: 9001, [9002, .. others, 9003]);
            // That content had more levels, too.
            foreach (var product in record.Economy.Wallet.Values.Where(product => product.GetValueOrDefault("level") > 0)) product["level"] = 99;
        });
        await test.RestartAsync();
        using var back = await TestClient.LogInAsync(test.Server.Invitation, player.Session.NewAccountCredentials.UserStore.AuthToken);
        var deck = (await back.AskAsync(new FromClientExtension { GetDeckRequest = new() })).GetDeckResponse.Success.Deck;
        // The five that are known keep their order, the two gaps are filled with the next cards of
        // the start deck that are not yet in it, and its goalkeeper takes the last place: eight
        // cards.
        Assert.Equal([.. others, .. first[4..6], first[^1]], deck.Footballers.Append(deck.Goalkeeper));
        await back.SearchAsync(isBotTier: true);
        using var match = await MatchClient.EnterAsync(await back.NextInvitationAsync(), back.MatchTicket);
        Assert.NotNull(await match.PlayAsync());
    }

    [Fact]
    public async Task NobodyLeadsTheGamesOfOthersToAnAddressOfHis()
    {
        await using var test = await TestServer.StartAsync();
        using var nosy = await TestClient.LogInAsync(test.Server.Invitation);
        using var other = await TestClient.LogInAsync(test.Server.Invitation);
        var picture = new KV { Ns = "settings", Key = "profilePicture", String = "https://nosy.example/who-asks" };
        await nosy.AskAsync(new FromClient { UpdateUserSettingsRequest = new() { SettingsUpdates = { picture } } });
        var seen = await other.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = nosy.Session.UserId } });
        // Were the address passed on as it is, the other player's game would fetch the picture
        // from there and so show its own address to that host. What he sees must lie on the server
        // itself.
        Assert.StartsWith($"{test.Server.WebAddress}/profiles/", Assert.Single(seen.GetUserProfileResponse.Success.Fields, field => field.Key == picture.Key).String);
    }

    [Fact]
    public async Task GarbageEndsOnlyItsOwnConnection()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        // The fixed seed gives the same bytes in each run, so a failure can be repeated.
        var random = new Random(5);
        var garbage = new byte[200];
        for (var i = 0; i < 20; i++)
        {
            using var vandal = await TestClient.LogInAsync(test.Server.Invitation);
            // With 0, 0, 0, 100 in front, the server takes the next 100 bytes for a message and
            // has to fail at reading it; 196 bytes follow, so it is not left waiting. The other
            // rounds begin with a random length.
            random.NextBytes(garbage);
            // Half of them claim a length that is allowed.
            if (i % 2 == 0) (garbage[0], garbage[1], garbage[2], garbage[3]) = (0, 0, 0, 100);
            await vandal.Stream.WriteAsync(garbage);
            // Ordinary messages may still arrive before the end, so it reads on until the
            // connection breaks.
            await Assert.ThrowsAnyAsync<IOException>(async () =>
            {
                while (true) await vandal.NextPushAsync();
            });
        }
        Assert.NotNull((await player.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = player.Session.UserId } })).GetUserProfileResponse.Success);
    }

    [Fact]
    public async Task WhoTakesNoAnswersIsCutOff()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        // 500 random bytes make 1,000 hex digits, ten times over, so a small question about this
        // profile can draw some 10,000 characters of answer.
        await player.AskAsync(new FromClient { UpdateUserSettingsRequest = new() { SettingsUpdates = { Enumerable.Range(0, 10).Select(i => new KV { Ns = "settings", Key = $"long{i}", String = Convert.ToHexString(RandomNumberGenerator.GetBytes(500)) }) } } });
        // Below the rate that is allowed, and soon more than the way between them can hold.
        var request = new FromClient { GetUserProfileRequest = new() { UserId = player.Session.UserId } };
        // If the server never cuts him off, the delay is cancelled after 60 seconds. That is no
        // IOException, so the test fails instead of running on.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(60));
        await Assert.ThrowsAnyAsync<IOException>(async () =>
        {
            while (true)
            {
                // Sends without reading an answer. The pause of 8 milliseconds keeps it to 125
                // questions a second at most.
                await player.SendAsync(request);
                await Task.Delay(8, patience.Token);
            }
        });
    }

    /// <summary>Whoever signs in as many guests leaves room for players from elsewhere.</summary>
    [Fact]
    public async Task ConnectionsOfOneAddressAreFew()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        // The guests are kept and stay connected, since it is open connections that are counted
        // here. Should all 300 be let in, the loop ends without an exception and the assertion
        // fails.
        var guests = new List<TestClient>();
        await Assert.ThrowsAnyAsync<IOException>(async () =>
        {
            while (guests.Count < 300) guests.Add(await TestClient.LogInAsync(test.Server.Invitation));
        });
        Assert.NotNull((await player.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = player.Session.UserId } })).GetUserProfileResponse.Success);
        guests.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task WhoComesFromWhereTooManyHaveJoinedMayJoinAnHourLater()
    {
        await using var test = await TestServer.StartAsync();
        test.Settings = test.Settings with { MostOfOneAddress = 20 };
        await test.RestartAsync();
        var token = "";
        // Each guest is gone before the next one comes, so it is the joining that is counted, not
        // the open connections.
        for (var i = 0; i < test.Settings.MostOfOneAddress; i++)
        {
            using var guest = await TestClient.LogInAsync(test.Server.Invitation);
            token = guest.Session.NewAccountCredentials.UserStore.AuthToken;
        }
        using (var late = await TestClient.ConnectAsync(test.Server.Invitation))
        {
            // Credentials without a token ask for a new account, which is one more than the 20
            // allowed.
            var answer = await late.AskAsync(new FromClient { CreateSessionRequest = new() { AccountCredentials = new() { UserStore = new() } } });
            Assert.Equal(ConnectionError.Types.Reason.SessionCreationTimeout, answer.ConnectionError.Reason);
        }
        // Whoever already has an account is let in although the limit is reached: it holds for new
        // accounts only.
        using (var known = await TestClient.LogInAsync(test.Server.Invitation, token)) Assert.NotNull(known.Session);
        test.Clock.Ahead += TimeSpan.FromHours(1);
        using var patient = await TestClient.LogInAsync(test.Server.Invitation);
        Assert.NotNull(patient.Session);
    }

    [Fact]
    public async Task ConnectionsOfOneAddressToTheWebAreFewToo()
    {
        await using var test = await TestServer.StartAsync();
        var address = new Uri(test.Server.WebAddress);
        var idle = new List<TcpClient>();
        for (var i = 0; i < 1100; i++) idle.Add(new TcpClient(address.Host, address.Port));
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        // Connecting succeeds even for those who are turned away, as the system accepts them
        // first. A read of 0 bytes shows that the server has closed the connection; one left open
        // would run into the 30 seconds.
        Assert.Equal(0, await idle[^1].GetStream().ReadAsync(new byte[1], patience.Token));
        idle.ForEach(client => client.Dispose());
    }

    /// <summary>The runtime ends a process that has no file left for a new thread.</summary>
    [Fact]
    public async Task ConnectionsLeaveTheServerTheFilesThatItNeeds()
    {
        // There it may have as many as it likes.
        if (OperatingSystem.IsWindows()) return;
        using var process = StartServer(Directory.CreateTempSubdirectory().FullName, mostFiles: 1024);
        var invitation = await process.StandardOutput.ReadLineAsync() ?? "";
        using (var player = await TestClient.LogInAsync(invitation))
        {
            // The token of the session begins with the port of the web server, followed by a dot.
            var port = int.Parse(player.Session.GdprToken.Split('.')[0]);
            var idle = new List<TcpClient>();
            // 1,000 connections would use up nearly all of the 1,024 files that the process may
            // open, so some have to be refused.
            for (var i = 0; i < 1000; i++) idle.Add(new TcpClient("127.0.0.1", port));
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
            Assert.Equal(0, await idle[^1].GetStream().ReadAsync(new byte[1], patience.Token));
            // The player's connection from before the flood must still be answered. He has not
            // stored a number, hence 0.
            Assert.Equal(0, await ReadNumberAsync(player));
            idle.ForEach(client => client.Dispose());
        }
        process.Kill();
    }

    /// <summary>Else each connection could hold a hundred files open.</summary>
    [Fact]
    public async Task AConnectionToTheWebAsksOneThingAtATime()
    {
        await using var test = await TestServer.StartAsync();
        using var http = new HttpClient(new HttpClientHandler { ServerCertificateCustomValidationCallback = HttpClientHandler.DangerousAcceptAnyServerCertificateValidator })
        {
            BaseAddress = new Uri($"https://{test.Server.Address}:{test.Server.TelemetryPort}"), DefaultVersionPolicy = HttpVersionPolicy.RequestVersionExact,
        };
        // Shows that the address and HTTP/1.1 work, so that the failure below comes from the
        // version alone.
        Assert.True((await http.GetAsync("/terms")).IsSuccessStatusCode);
        // HTTP/2 carries many requests at once over one connection. The exact policy keeps the
        // client from falling back to 1.1, which would hide that the server does not offer it.
        using var several = new HttpRequestMessage(HttpMethod.Get, "/terms") { Version = HttpVersion.Version20, VersionPolicy = HttpVersionPolicy.RequestVersionExact };
        await Assert.ThrowsAsync<HttpRequestException>(() => http.SendAsync(several));
    }

    /// <summary>Each of them keeps all other players waiting.</summary>
    [Fact]
    public async Task QuestionsAboutAccountsAreAsFewAsMessages()
    {
        await using var test = await TestServer.StartAsync();
        var time = new FakeTimeProvider(TimeProvider.System.GetUtcNow());
        test.Settings = test.Settings with { Clock = time, MostOfOneAddress = 1 };
        await test.RestartAsync();
        using var http = new HttpClient { BaseAddress = new Uri(test.Server.WebAddress) };
        // Not awaited: the answer is held back by the fake clock, which stands still until it is
        // moved below. Meanwhile a page that has nothing to do with accounts must come at once.
        var early = http.GetAsync("/account/consents");
        Assert.True((await http.GetAsync("/terms")).IsSuccessStatusCode);
        Assert.False(early.IsCompleted);
        // Moves the clock second by second and leaves 20 milliseconds of real time each round for
        // the answer to arrive.
        do time.Advance(TimeSpan.FromSeconds(1));
        while (await Task.WhenAny(early, Task.Delay(20)) != early);
        Assert.Equal(HttpStatusCode.Unauthorized, (await early).StatusCode);
    }

    [Fact]
    public async Task NobodyKeepsTheServerFromStopping()
    {
        await using var test = await TestServer.StartAsync();
        var address = new Uri(test.Server.WebAddress);
        using var slow = new TcpClient(address.Host, address.Port);
        // Announces nine bytes of content and sends none. The interim answer to the Expect header
        // shows that the server has begun to wait for them, so the restart meets a request that is
        // truly under way.
        await slow.GetStream().WriteAsync("POST /client_metrics HTTP/1.1\r\nHost: x\r\nContent-Length: 9\r\nExpect: 100-continue\r\n\r\n"u8.ToArray());
        // The server waits for the rest.
        Assert.NotEqual(0, await slow.GetStream().ReadAsync(new byte[100]));
        await test.RestartAsync().WaitAsync(TimeSpan.FromSeconds(25));
    }

    /// <summary>He may come from the same house or school, or through the same router.</summary>
    [Fact]
    public async Task NobodyWaitsForWhoeverHasAskedAndGone()
    {
        await using var test = await TestServer.StartAsync();
        test.Settings = test.Settings with { MostOfOneAddress = 5 };
        await test.RestartAsync();
        var address = new Uri(test.Server.WebAddress);
        using var playing = new TcpClient(address.Host, address.Port);
        // After two seconds the client gives up and closes, which plays the part of those who ask
        // and go.
        using var http = new HttpClient { BaseAddress = address, Timeout = TimeSpan.FromSeconds(2) };
        // Two minutes' worth.
        await Task.WhenAll(Enumerable.Range(0, 600).Select(_ => AskAsync()));
        // At five a second, 600 questions still in line would take 120 seconds. This one and its
        // 15 repetitions have about 32, so it is answered only if the abandoned ones are dropped.
        var answer = await AskAsync();
        // The server may still be noticing who has gone.
        for (var attempt = 0; answer is null && attempt < 15; attempt++) answer = await AskAsync();
        Assert.Equal(HttpStatusCode.Unauthorized, answer);

        // Null means that the time ran out. Other errors are let through and fail the test.
        async Task<HttpStatusCode?> AskAsync()
        {
            try
            {
                using var response = await http.GetAsync("/account/consents");
                return response.StatusCode;
            }
            catch (TaskCanceledException)
            {
                return null;
            }
        }
    }

    [Fact]
    public async Task ANameMayBeOfAnyAlphabetAndHasToShow()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        // These names contain letters with up to two combining marks, a sign of Chinese and an
        // emoji, and must come back unchanged, not normalized to other code points.
        foreach (var name in (string[])["Zoe\u0308", "Nguye\u0302\u0303n", "\u0E1B\u0E35\u0E48\u0E19", "\u0645\u064F\u062D\u064E\u0645\u0651\u064E\u062F", "\u674E", "\u26BD"]) Assert.Equal(name, await RenameAsync(name));
        var last = await RenameAsync("Nova");
        // Blank or invisible characters, a mark without a letter, and letters buried under marks,
        // even with a joiner in between. Each is refused by leaving the last good name in place,
        // not by an error.
        foreach (var name in (string[])["\u200B\u200D", "\u3164", "\u2800 \u2800", "\u0301", "a" + new string('\u0301', 23), "a\u0301\u0301\u0301\u200D\u0301\u0301"]) Assert.Equal(last, await RenameAsync(name));

        async Task<string> RenameAsync(string name)
        {
            var answer = await player.AskAsync(new FromClient { UpdateUserSettingsRequest = new() { SettingsUpdates = { new KV { Ns = "settings", Key = "displayName", String = name } } } });
            return Assert.Single(answer.UpdateUserSettingsResponse.UpdatedSettings).String;
        }
    }

    private static async Task KillAsync(Process process, int after)
    {
        // A delay of 0 is over at once, so the process is then killed before the caller goes on.
        await Task.Delay(after);
        process.Kill();
    }

    /// <summary>
    /// Returns only after the server's answer, which is what counts as acknowledged.
    /// </summary>
    private static async Task WriteNumberAsync(TestClient player, int number) => await player.AskAsync(new FromClient
    {
        UpdateUserSettingsRequest = new() { SettingsUpdates = { new KV { Ns = "settings", Key = "number", String = number.ToString() } } },
    });

    /// <summary>
    /// The settings come back as fields of the player's own profile. A number never written reads
    /// as 0, the value that the first life expects.
    /// </summary>
    private static async Task<int> ReadNumberAsync(TestClient player)
    {
        var profile = await player.AskAsync(new FromClient { GetUserProfileRequest = new() { UserId = player.Session.UserId } });
        return int.Parse(profile.GetUserProfileResponse.Success.Fields.FirstOrDefault(field => field.Key == "number")?.String ?? "0");
    }

    private static Process StartServer(string folder, bool keepsLog = false, int? mostFiles = null)
    {
        string[] command = ["dotnet", typeof(GameServer).Assembly.Location, "--data", folder, "--content", TestServer.ContentFolder];
        // The second "sh" only fills $0, so "$@" holds the whole command from "dotnet" on. The
        // exec replaces the shell, so the limit stays in force and Kill strikes the server, not a
        // shell around it.
        if (mostFiles is { } most) command = ["sh", "-c", $"ulimit -n {most}; exec \"$@\"", "sh", .. command];
        // The arguments go over as a list, so folders with spaces need no quoting. The error
        // output is redirected only on request, because a pipe that nobody reads can fill up and
        // block the server.
        return Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true, RedirectStandardError = keepsLog })!;
    }
}
