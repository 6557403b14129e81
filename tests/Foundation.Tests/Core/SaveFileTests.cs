/*
 * Checks how LocalPersistenceService keeps values in files: their layout, their bytes, and what is
 * left after damage, failed writes, a hanging disk or a killed process. A typical test sets values
 * on one service, flushes it, changes the files by hand and reads through a new service, which has
 * nothing in memory yet. A domain has one file for the device and one for a user, with a copy
 * beside it. Tests that wait for a later try run the loop in real time.
 */
using System.Diagnostics;
using Engine;
using Foundation.Core;
using MessagePack;

namespace Foundation.Tests.Core;

public class SaveFileTests : CoreStage
{
    /// <summary>
    /// "_" is the folder for values set without a domain, "ds" the file of the device scope and
    /// "uu1s" that of the user "u1".
    /// </summary>
    private string FileOf(string name) => Path.Combine(DataFolder, "vy1", name);

    private static LocalPersistenceService Service() => new() { SyncPeriod = TimeSpan.Zero };

    /// <summary>
    /// GetDomains is called for its effect alone: it comes back when the writes under way are done,
    /// so the files can then be examined.
    /// </summary>
    private static void Flush(LocalPersistenceService service) => service.GetDomains();

    [Fact]
    public void ValuesOfAllKindsSurviveInOneFileOfTheirDomain()
    {
        var service = Service();
        var when = new DateTime(2026, 5, 4, 3, 2, 1, DateTimeKind.Utc);
        service.Set("flag", (bool?)true, "sounds", PersistenceScope.Device);
        service.Set("when", when, "sounds", PersistenceScope.Device);
        service.Set("counts", new Dictionary<string, int> { ["a"] = 3 }, "sounds", PersistenceScope.Device);
        service.Set("colours", new List<Color> { new(1, 0.5f, 0, 0.25f), Color.Black }, "sounds", PersistenceScope.Device);
        service.Set("edges", new Padding(1, 2, 3, 4), "sounds", PersistenceScope.Device);
        service.Set("user", new UserData { UserId = "u1", LoginRealm = "" }, "sounds", PersistenceScope.Device);
        Flush(service);
        Assert.Equal([FileOf("sounds/ds"), FileOf("sounds/ds.copy")], Directory.GetFiles(FileOf("sounds")).Order());

        var next = Service();
        Assert.True(next.Get<bool?>("flag", "sounds", PersistenceScope.Device));
        Assert.Equal(when, next.Get<DateTime>("when", "sounds", PersistenceScope.Device));
        Assert.Equal(3, next.Get<Dictionary<string, int>>("counts", "sounds", PersistenceScope.Device)["a"]);
        Assert.Equal([new(1, 0.5f, 0, 0.25f), Color.Black], next.Get<List<Color>>("colours", "sounds", PersistenceScope.Device));
        Assert.Equal(new Padding(1, 2, 3, 4), next.Get<Padding>("edges", "sounds", PersistenceScope.Device));
        Assert.Equal(("u1", "", null), Read(next.Get<UserData>("user", "sounds", PersistenceScope.Device)));
        // Asking for a number where a truth value is stored gives the default, not an exception.
        Assert.Equal(7, next.Get("flag", "sounds", PersistenceScope.Device, null, 7));

        // With its last key gone, a domain loses its file and the copy as well.
        foreach (var key in next.GetDomainKeys("sounds", PersistenceScope.Device)) next.Delete(key, "sounds", PersistenceScope.Device);
        Flush(next);
        Assert.Empty(Directory.GetFiles(FileOf("sounds")));

        static (string?, string?, string?) Read(UserData data) => (data.UserId, data.LoginRealm, data.AuthToken);
    }

    [Fact]
    public void PlayersAreKnownByTheirDataUntilTheRunEnds()
    {
        var service = Service();
        service.Set("coins", 1, null, PersistenceScope.User, "ann");
        service.Set("coins", 1, null, PersistenceScope.User, "bob");
        service.Set("coins", 1, null, PersistenceScope.Device);
        service.DeleteDomain(null, PersistenceScope.User, "bob");
        Assert.Empty(service.GetDomains(PersistenceScope.User, "bob"));
        // The deleted player stays known to the service that had his data; a new one goes by the
        // files and finds only "ann".
        Assert.Equal(["ann", "bob"], service.GetPersistedUserIds().Order());
        Assert.Equal(["ann"], Service().GetPersistedUserIds());
    }

    [Fact]
    public void RecordsKeepTheirBytes()
    {
        Assert.Equal("C0", Convert.ToHexString(MessagePackSerializer.Serialize<UserData?>(null)));
        // An array of twelve: 9C is its head, C0 a nil and C2 a false. Members are stored by
        // position, so moving one would give stored data another meaning.
        Assert.Equal("9CC0C0C0C0C0C0C0C0C0C0C2C2", Convert.ToHexString(MessagePackSerializer.Serialize(new UserData())));
        // 9E announces fourteen members, two more than are written above. "u" is the first, C3
        // (true) the eleventh, and the surplus two are skipped, so longer records can be read.
        var longer = MessagePackSerializer.Deserialize<UserData>(Convert.FromHexString("9EA175C0C0C0C0C0C0C0C0C0C3C2C0C0"));
        Assert.Equal(("u", true), (longer.UserId, longer.IsPayer));
        Assert.Equal("9AC0C0C0C0C0C0C0C0C0C2", Convert.ToHexString(MessagePackSerializer.Serialize(new CredentialData(new Credential()))));
    }

    /// <summary>In such a file stands the only key to a player's account.</summary>
    [Fact]
    public void AFileOfTheFirstVersionCanStillBeRead()
    {
        Directory.CreateDirectory(FileOf("_"));
        File.WriteAllBytes(FileOf("_/ds"), Convert.FromBase64String("IgIgGQEAMSEOkfHOczaR7EZnPbU8lg/z8hSZ6On1vujc7QlyVqQmwiF8Wl+DOpFMQj7OoINO06PItOi8S+VPHsU5mbS+Pb/IecpeRT8atY92qBJXJBI="));
        // Whoever changes one thing takes over the others like this.
        var user = new UserData(Service().Get<UserData>("UserData", null, PersistenceScope.Device));
        Assert.Equal(("user", "key", "name", "realm", "privacy", true), (user.UserId, user.AuthToken, user.UserDisplayName, user.LoginRealm, user.GdprToken, user.IsPayer));
        Assert.Equal(("f1", "f2", "f3", "a1", "ads"), (user.FacebookToken, user.FacebookAlternateToken, user.FacebookUserId, user.AppleAlternateToken, user.GdprTargetedAdsConsent));
    }

    [Fact]
    public void AnInterruptedWriteIsUndone()
    {
        var service = Service();
        service.Set("coins", 1, null, PersistenceScope.Device);
        Flush(service);
        // This is how a write broken off halfway looks: the good content has been moved to "db"
        // and the new file is incomplete.
        File.Move(FileOf("_/ds"), FileOf("_/db"));
        File.WriteAllText(FileOf("_/ds"), "half");
        Assert.Equal(1, Service().Get("coins", null, PersistenceScope.Device, null, 0));
    }

    [Fact]
    public void ADamagedFileCostsOnlyItsOwnContent()
    {
        var service = Service();
        service.Set("coins", 1, null, PersistenceScope.Device);
        service.Set("other", 2, "safe", PersistenceScope.Device);
        service.Set("music", true, null, PersistenceScope.User, "u1");
        Flush(service);
        // The copies are spoiled too, or the values could be restored from them.
        foreach (var file in (string[])["_/ds", "_/ds.copy", "_/uu1s", "_/uu1s.copy"]) File.WriteAllText(FileOf(file), "this is no save file");

        LocalPersistenceService.PutDamagedFilesAside();
        var next = Service();
        Assert.Equal(0, next.Get("coins", null, PersistenceScope.Device, null, 0));
        Assert.False(next.Get("music", null, PersistenceScope.User, "u1", false));
        Assert.Equal(2, next.Get("other", "safe", PersistenceScope.Device, null, 0));
        Assert.True(File.Exists(FileOf("_/ds.damaged")));
    }

    /// <summary>Wherever the bit lies: some of them would leave a file that can be read and holds something else.</summary>
    [Fact]
    public void AFlippedBitCostsNothing()
    {
        var service = Service();
        service.Set("user", "ana", null, PersistenceScope.Device);
        Flush(service);
        var good = File.ReadAllBytes(FileOf("_/ds"));
        // Needed below: a file newer than its copy is taken for a deliberate write and wins over
        // the copy.
        var written = File.GetLastWriteTimeUtc(FileOf("_/ds"));
        for (var place = 0; place < good.Length; place++)
        {
            var bytes = good.ToArray();
            // Turns the lowest bit of one byte. The copy is still whole, so the value must be
            // found and the file repaired with the same bytes.
            bytes[place] ^= 1;
            File.WriteAllBytes(FileOf("_/ds"), bytes);
            // A disk that loses a bit writes no date.
            File.SetLastWriteTimeUtc(FileOf("_/ds"), written);
            Assert.Equal("ana", Service().Get("user", null, PersistenceScope.Device, null, ""));
            Assert.Equal(good, File.ReadAllBytes(FileOf("_/ds")));
        }
    }

    [Fact]
    public void WhatAnOlderVersionOfTheGameHasWrittenCounts()
    {
        var service = Service();
        service.Set("coins", 1, null, PersistenceScope.Device);
        Flush(service);
        var older = File.ReadAllBytes(FileOf("_/ds"));
        service.Set("coins", 2, null, PersistenceScope.Device);
        Flush(service);
        File.WriteAllBytes(FileOf("_/ds"), older);
        // The copy still holds 2. The later date marks the main file as the newer one, so its 1
        // counts.
        File.SetLastWriteTimeUtc(FileOf("_/ds"), DateTime.UtcNow.AddSeconds(1));
        Assert.Equal(1, Service().Get("coins", null, PersistenceScope.Device, null, 0));
    }

    [Fact]
    public void WhatIsStoredWhileTheProgramQuitsIsThereInTheNextRun()
    {
        // Set while quitting is already under way; ShutDown has to write after this handler has
        // run.
        ApplicationEvents.Instance.Quitting += () => PersistenceService.Set("last", 7, null, PersistenceScope.Device);
        Loop.ShutDown();
        Assert.Equal(7, Service().Get("last", null, PersistenceScope.Device, null, 0));
        File.Delete(FileOf("_/ds"));
        using var next = new GameLoop();
        // The first run's 7 must not linger in memory: with the file gone, the new run gets the
        // default.
        Assert.Equal(0, PersistenceService.Get("last", null, PersistenceScope.Device, null, 0));
    }

    /// <summary>
    /// File names are built from these strings. For the last case the path would be
    /// ok/u/../../_/ds, which is the device file of the default domain.
    /// </summary>
    [Theory]
    [InlineData("../../escape", null)]
    [InlineData("ok", "/../../../escape")]
    [InlineData("ok", "/../../_/d")]
    public void NoNameLeadsToAnotherFile(string domain, string? userId)
    {
        Assert.Throws<ArgumentException>(() => Service().Set("key", 1, domain, PersistenceScope.User, userId));
        Assert.Throws<ArgumentException>(() => Service().DeleteDomain(domain, PersistenceScope.User, userId));
    }

    [Fact]
    public void AFileThatCannotBeWrittenNowIsWrittenLaterAndKeepsNoOtherWaiting()
    {
        var service = Service();
        service.RetryPeriod = TimeSpan.FromSeconds(0.2);
        Directory.CreateDirectory(FileOf("locked"));
        File.WriteAllText(FileOf("locked/ds"), "");
        // Makes the service load the domain while it can still be opened. The empty file must also
        // be gone afterwards, for CreateDirectory throws where a file of that name exists.
        Assert.Equal(0, service.Get("value", "locked", PersistenceScope.Device, null, 0));
        // A folder stands where the file belongs.
        Directory.CreateDirectory(FileOf("locked/ds"));
        // Both values go into one save, so the failure of "locked" could hold up "open".
        service.StartBulkSave();
        service.Set("value", 1, "locked", PersistenceScope.Device);
        service.Set("value", 2, "open", PersistenceScope.Device);
        service.StopBulkSave();
        Flush(service);
        Assert.Equal(2, Service().Get("value", "open", PersistenceScope.Device, null, 0));
        Directory.Delete(FileOf("locked/ds"));
        Assert.True(Loop.RunUntil(() => File.Exists(FileOf("locked/ds")), limit: 30, realTime: true));
        Flush(service);
        Assert.Equal(1, Service().Get("value", "locked", PersistenceScope.Device, null, 0));
    }

    [Fact]
    public void AFullDiskIsNotTriedMoreAndMoreOften()
    {
        var service = Service();
        service.RetryPeriod = TimeSpan.FromSeconds(0.1);
        service.StartBulkSave();
        // Inside a bulk save nothing reaches the disk yet, so the folders can take the places of
        // the files first.
        foreach (var name in (string[])["coins", "cards", "prizes"])
        {
            service.Set("value", 1, name, PersistenceScope.Device);
            // A folder stands where the file belongs.
            Directory.CreateDirectory(FileOf(name + "/ds"));
        }
        var failures = 0;
        GlobalEventDispatcher.AddSubscriber<SavingFailed>(_ => failures++, this);
        service.StopBulkSave();
        // Three for each try.
        Assert.False(Loop.RunUntil(() => failures > 100, limit: 1, realTime: true));
        // At 0.1 s between tries, one second allows about ten tries and 30 failures. Were each
        // failure to start a try of its own, four rounds would give 3 + 9 + 27 + 81 = 120.
        Assert.InRange(failures, 3, 100);
        GlobalEventDispatcher.RemoveSubscriber(this);
        // Else it would be tried again in the folder of the next test.
        foreach (var name in (string[])["coins", "cards", "prizes"]) Directory.Delete(FileOf(name + "/ds"));
        Assert.True(Loop.RunUntil(() => File.Exists(FileOf("prizes/ds")), limit: 30, realTime: true));
        Flush(service);
    }

    [Fact]
    public void WhatCouldNotBeWrittenIsTriedAgainBeforeTheEnd()
    {
        // Takes the service in use, because ShutDown ends that one and not a service made by the
        // test.
        var service = (LocalPersistenceService)PersistenceService.Implementation;
        service.Set("value", 1, "late", PersistenceScope.Device);
        // A folder stands where the file belongs.
        Directory.CreateDirectory(FileOf("late/ds"));
        Flush(service);
        Directory.Delete(FileOf("late/ds"));
        Loop.ShutDown();
        Assert.Equal(1, Service().Get("value", "late", PersistenceScope.Device, null, 0));
    }

    [Fact]
    public void ADiskThatHangsKeepsNobodyWaiting()
    {
        // Only there is a file that hangs until somebody reads it.
        if (OperatingSystem.IsWindows()) return;
        var service = Service();
        service.Set("coins", 0, null, PersistenceScope.Device);
        Flush(service);
        // The copy is written under this name first. Opening a pipe for writing blocks until
        // somebody reads, so the writer hangs here.
        var pipe = FileOf("_/ds.copy.new");
        Process.Start("mkfifo", pipe).WaitForExit();
        for (var coins = 1; coins <= 20; coins++)
        {
            // Runs on another thread, so a Set that blocks fails the assertion after 10 s instead
            // of stopping the test. The lambda shares the loop variable, which works only because
            // the loop waits for the task before counting on.
            var setting = Task.Run(() => service.Set("coins", coins, null, PersistenceScope.Device));
            Assert.True(Loop.RunUntil(() => setting.IsCompleted, limit: 10, realTime: true));
        }
        // Opening the pipe for reading lets the writer go on; Flush would otherwise wait for it.
        using var reader = Process.Start(new ProcessStartInfo("cat", pipe) { RedirectStandardOutput = true });
        Flush(service);
        Assert.Equal(20, Service().Get("coins", null, PersistenceScope.Device, null, 0));
    }

    [Fact]
    public void AnOpenBulkSaveWritesNothingUntilItsEnd()
    {
        var service = Service();
        service.StartBulkSave();
        service.Set("coins", 1, null, PersistenceScope.Device);
        // Returns although a value is waiting, since an open bulk save holds it back.
        Flush(service);
        Assert.False(File.Exists(FileOf("_/ds")));
        service.StopBulkSave();
        Flush(service);
        Assert.True(File.Exists(FileOf("_/ds")));
    }

    /// <summary>A real process writes without end and is killed at any moment: the last value or the one before it must be there.</summary>
    [Fact]
    public void AKilledProcessLeavesTheOldValueOrTheNew()
    {
        var known = 0;
        // The limit grows from 3 numbers in the first round to 80 in the last, so the kill falls
        // at different moments.
        for (var round = 0; round < 12; round++)
        {
            using var writer = Process.Start(new ProcessStartInfo("dotnet")
            {
                ArgumentList = { typeof(SaveFileTests).Assembly.Location.Replace("Foundation.Tests.dll", "SaveWriter.dll"), DataFolder, known.ToString() },
                RedirectStandardOutput = true,
            })!;
            var written = known;
            while (written < known + 3 + round * 7) written = int.Parse(writer.StandardOutput.ReadLine()!);
            writer.Kill();
            // Lines printed before the kill can still be in the pipe and are read too. The last
            // may be cut short, "12" of "123", so Math.Max keeps it from lowering the number.
            writer.WaitForExit();
            while (writer.StandardOutput.ReadLine() is { } line) written = int.TryParse(line, out var number) ? Math.Max(written, number) : written;

            var found = Service().Get("number", "killed", PersistenceScope.Device, null, -1);
            // The writer can die after storing a number and before printing it, hence one more is
            // allowed; a lost value would give -1 and fail.
            Assert.InRange(found, written, written + 1);
            known = found;
        }
    }
}
