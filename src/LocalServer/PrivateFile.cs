namespace LocalServer;

/// <summary>Files that only their owner may read.</summary>
internal static class PrivateFile
{
    /// <summary>The file as it is, or as it is made now.</summary>
    public static byte[] ReadOrCreate(string path, Func<byte[]> create)
    {
        if (!File.Exists(path)) Write(path, create());
        return File.ReadAllBytes(path);
    }

    public static void Write(string path, byte[] content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // A crash while writing must not leave half a file under the name.
        var temporary = path + ".new";
        using (var stream = new FileStream(temporary, options)) stream.Write(content);
        File.Move(temporary, path, overwrite: true);
    }
}
