/*
 * Checks that names can't lead out of a folder and that settings survive damage and a change of
 * folder. App.DataFolder is static, so each test gets a temporary one and Dispose deletes
 * whichever is current before restoring the former. A test that switches folders must therefore
 * switch back before it ends.
 */
using Engine;

namespace Engine.Tests.Storage;

public class StorageTests : IDisposable
{
    private readonly string former = App.DataFolder;

    public StorageTests() => App.DataFolder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        Directory.Delete(App.DataFolder, true);
        App.DataFolder = former;
    }

    /// <summary>
    /// "../content-of-others" begins with the same letters as the folder, so comparing the start of
    /// the path is not enough. The folder itself is not below itself either.
    /// </summary>
    [Theory]
    [InlineData("a/b.json", true)]
    [InlineData("a/../b.json", true)]
    [InlineData("../content-of-others/b.json", false)]
    [InlineData("../content", false)]
    [InlineData("/etc/passwd", false)]
    public void NoNameLeadsOutOfAFolder(string name, bool isBelow) => Assert.Equal(isBelow, SafeFile.Below("here/content", name) is not null);

    /// <summary>Catalogs of new content come over an open line: whoever changes one could write anything anywhere on the player's disk.</summary>
    [Fact]
    public void NoCatalogLeadsOutOfTheContent() =>
        Assert.Throws<InvalidDataException>(() => new ContentStore(App.DataFolder).Provide("../autostart.sh", new ContentFile("", 0)));

    [Fact]
    public void SettingsThatCannotBeReadAreAsDamagedOnes()
    {
        var file = Path.Combine(App.DataFolder, "settings.json");
        // FileShare.Delete forbids others to read the file but lets them rename it, so it can be
        // moved aside as damaged while still open. The lock ends with this statement, before
        // SetInt writes a new file.
        using (var locked = new FileStream(file, FileMode.Create, FileAccess.ReadWrite, FileShare.Delete))
            Assert.Equal(5, StoredSettings.GetInt("runs", 5));
        StoredSettings.SetInt("runs", 6);
        Assert.Equal("{\"runs\":\"6\"}", File.ReadAllText(file));
        Assert.True(File.Exists(file + ".damaged"));
    }

    [Fact]
    public void SettingsSurviveAndADamagedFileStartsEmpty()
    {
        StoredSettings.SetInt("runs", 3);
        StoredSettings.SetText("name", "Nova");
        var (home, other) = (App.DataFolder, Directory.CreateTempSubdirectory().FullName);

        App.DataFolder = other;
        Assert.Equal(0, StoredSettings.GetInt("runs", 0));
        App.DataFolder = home;
        Assert.Equal(3, StoredSettings.GetInt("runs", 0));

        // Written while home is current, so that switching to other has to read it anew.
        File.WriteAllText(Path.Combine(other, "settings.json"), "{ half");
        App.DataFolder = other;
        Assert.Null(StoredSettings.GetText("name", null));
        Assert.True(File.Exists(Path.Combine(other, "settings.json.damaged")));
        Directory.Delete(other, true);
        App.DataFolder = home;
    }
}
