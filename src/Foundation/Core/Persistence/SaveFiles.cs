using System.Buffers.Binary;
using System.Security.Cryptography;
using Engine;
using MessagePack;

namespace Foundation.Core;

/// <summary>
/// The files of the save folder: one for each domain and scope. While one is written anew, its last complete form stands beside it as a
/// backup, and the next read brings that back. Afterwards a copy stands there, for the day on which a disk damages the file.
/// </summary>
internal static class SaveFiles
{
    private const string RootFolderName = "vy1", SaveFileSuffix = "s", BackupFileSuffix = "b", DamagedSuffix = ".damaged";
    private const ushort DataFormatVersion = 1;
    private const int HeaderSize = 6;

    private static readonly byte[] DataFormatVersionPrefix = [0x22, 0x02, 0x20, 0x19];

    // One for all services: a read during another one's write would take the backup for a crash.
    private static readonly Lock DiskLock = new();

    /// <summary>Ends with a separator.</summary>
    public static string? BasePath { get; private set; }

    public static void SetBasePath() => BasePath = Path.GetFullPath(Path.Combine(Engine.App.DataFolder, RootFolderName)) + Path.DirectorySeparatorChar;

    public static string GetSaveFilePath(string domainPath) => GetPath(domainPath + SaveFileSuffix);

    public static string GetBackupFilePath(string domainPath) => GetPath(domainPath + BackupFileSuffix);

    /// <summary>The domain paths of all files, each once.</summary>
    public static IReadOnlyCollection<string> ListDomains()
    {
        if (!Directory.Exists(BasePath)) return [];
        return [.. Directory.EnumerateFiles(BasePath, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(BasePath, file).Replace(Path.DirectorySeparatorChar, '/'))
            .Where(file => file.Contains('/') && (file.EndsWith(SaveFileSuffix, StringComparison.Ordinal) || file.EndsWith(BackupFileSuffix, StringComparison.Ordinal)))
            .Select(file => file[..^1])
            .Distinct()];
    }

    /// <summary>Null when the domain has no data.</summary>
    public static Dictionary<string, byte[]>? ReadDomain(string domainPath)
    {
        lock (DiskLock)
        {
            var (save, backup) = (GetSaveFilePath(domainPath), GetBackupFilePath(domainPath));
            if (File.Exists(backup))
            {
                File.Move(backup, save, overwrite: true);
                // It may hold already what was being written.
                SaveFileCopy.Delete(save);
            }
            if (!File.Exists(save)) return null;
            var bytes = Repair(save, File.ReadAllBytes(save), domainPath);
            if (bytes.Length == 0)
            {
                File.Delete(save);
                return null;
            }
            return Decode(bytes, domainPath);
        }
    }

    /// <summary>No contents delete the files.</summary>
    public static void WriteDomain(string domainPath, byte[]? bytes)
    {
        using var disk = DiskLock.EnterScope();
        var (save, backup) = (GetSaveFilePath(domainPath), GetBackupFilePath(domainPath));
        if (bytes is null)
        {
            if (!Directory.Exists(Path.GetDirectoryName(save))) return;
            File.Delete(save);
            File.Delete(backup);
            SaveFileCopy.Delete(save);
            return;
        }
        SafeFile.CreateFolder(Path.GetDirectoryName(save)!);
        // A backup that is there already is the last complete file.
        if (!File.Exists(backup))
        {
            if (File.Exists(save)) File.Move(save, backup);
            else using (Create(backup)) { }
        }
        Write(save, bytes);
        File.Delete(backup);
    }

    private static void Write(string save, byte[] bytes)
    {
        using (var stream = Create(save))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        SaveFileCopy.Write(save, bytes);
    }

    /// <summary>What the file held before something damaged it.</summary>
    private static byte[] Repair(string save, byte[] bytes, string domainPath)
    {
        if (SaveFileCopy.Read(save) is not { } copy || bytes.AsSpan().SequenceEqual(copy)) return bytes;
        if (SaveFileCopy.IsOlderThan(save) && FindDamage(bytes, domainPath) is null) return bytes;
        Log.Error($"Save file {save} was damaged; its copy takes its place.");
        File.Copy(save, save + DamagedSuffix, overwrite: true);
        Write(save, copy);
        return copy;
    }

    public static byte[]? Encode(Dictionary<string, byte[]>? contents, string domainPath)
    {
        if (contents is null or { Count: 0 }) return null;
        var header = new byte[HeaderSize];
        DataFormatVersionPrefix.CopyTo(header, 0);
        BinaryPrimitives.WriteUInt16LittleEndian(header.AsSpan(4), DataFormatVersion);
        return [.. header, .. SaveFileCipher.Encrypt(MessagePackSerializer.Serialize(contents), domainPath)];
    }

    /// <summary>Puts a file aside that cannot be read, so that its domain starts empty. A file that is only out of reach stays.</summary>
    public static void PutDamagedAside(string domainPath)
    {
        try
        {
            if (FindDamage(domainPath) is not { } damage) return;
            var save = GetSaveFilePath(domainPath);
            File.Move(save, save + DamagedSuffix, overwrite: true);
            SaveFileCopy.Delete(save);
            Log.Error($"Save file {save} is damaged ({damage.GetType().Name}) and was put aside.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Save file {GetSaveFilePath(domainPath)} cannot be checked now: {e.Message}");
        }
    }

    private static Exception? FindDamage(string domainPath) => Catch(() => ReadDomain(domainPath));

    private static Exception? FindDamage(byte[] bytes, string domainPath) => Catch(() => Decode(bytes, domainPath));

    private static Exception? Catch(Action reading)
    {
        try
        {
            reading();
            return null;
        }
        catch (Exception e) when (e is FormatException or CryptographicException or MessagePackSerializationException)
        {
            return e;
        }
    }

    private static Dictionary<string, byte[]>? Decode(byte[] bytes, string domainPath)
    {
        Array.Resize(ref bytes, Math.Max(bytes.Length, HeaderSize));
        if (!bytes.AsSpan(0, 4).SequenceEqual(DataFormatVersionPrefix))
            throw new FormatException($"Invalid format version prefix: \"{BitConverter.ToString(bytes, 0, 4)}\"");
        if (BinaryPrimitives.ReadUInt16LittleEndian(bytes.AsSpan(4)) != DataFormatVersion)
            Debug.LogError("Data version does not match current zopersistence version!");
        var contents = MessagePackSerializer.Deserialize<Dictionary<string, byte[]>>(SaveFileCipher.Decrypt(bytes.AsSpan(HeaderSize), domainPath));
        return contents is { Count: > 0 } ? contents : null;
    }

    // Domains and user ids come from outside, too: with "..", one would mean a file beyond the save folder, or another domain's.
    private static string GetPath(string relative)
    {
        if (BasePath is null) throw new InvalidOperationException("LocalPersistenceService has not been initialized.");
        var path = BasePath + relative.Replace('/', Path.DirectorySeparatorChar);
        return Path.GetFullPath(path) == path ? path : throw new ArgumentException($"\"{relative}\" is no name for a save file.");
    }

    private static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }
}
