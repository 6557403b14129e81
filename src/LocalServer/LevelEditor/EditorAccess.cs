using System.Security.Cryptography;

namespace LocalServer.LevelEditor;

/// <summary>With what the level editor signs in to have its rounds played. The password is made at the server's first start.</summary>
public sealed record EditorAccess(string User, string Password)
{
    internal static EditorAccess LoadOrCreate(string folder)
    {
        var password = PrivateFile.ReadOrCreate(Path.Combine(folder, "editor-key"), () => RandomNumberGenerator.GetBytes(16));
        return new("level-editor", Convert.ToHexString(password));
    }
}
