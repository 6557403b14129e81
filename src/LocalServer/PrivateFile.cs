namespace LocalServer;

/// <summary>Files that only their owner may read.</summary>
internal static class PrivateFile
{
    /// <summary>The file as it is, or as it is made now. An empty one, such as a power cut can leave, is none.</summary>
    public static byte[] ReadOrCreate(string path, Func<byte[]> create)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 }) Write(path, create());
        return File.ReadAllBytes(path);
    }

    public static void Write(string path, byte[] content)
    {
        // A crash while writing must not leave half a file under the name.
        var temporary = path + ".new";
        using (var stream = Create(temporary))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(temporary, path, overwrite: true);
    }

    public static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }
}
