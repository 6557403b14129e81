/*
 * Asks Windows for the user's locale name, and elsewhere takes the first non-empty variable of
 * LC_ALL, LC_MESSAGES and LANG and reshapes it with FromPosix; when neither yields a name, the
 * answer is Unknown.
 */
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The language and region that the player has chosen for his machine.</summary>
internal static partial class DeviceLocale
{
    private const string Unknown = "en-US";
    private const int LongestName = 85;

    /// <summary>"de-DE"</summary>
    public static string Read()
    {
        if (OperatingSystem.IsWindows())
        {
            Span<char> name = stackalloc char[LongestName];
            var length = GetUserDefaultLocaleName(name, name.Length);
            // The returned length counts the closing null character: "de-DE" comes back as 6, and
            // the slice keeps 5. Zero means that the call failed.
            return length > 1 ? new string(name[..(length - 1)]) : Unknown;
        }
        return new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value)) is { } locale
            ? FromPosix(locale)
            : Unknown;
    }

    /// <summary>"de_DE.UTF-8" gives "de-DE", and "C" nothing to go by.</summary>
    internal static string FromPosix(string locale)
    {
        // Cuts off the encoding and the modifier, so "de_DE@euro" also gives "de-DE".
        var name = locale.Split('.', '@')[0].Replace('_', '-');
        return name is "C" or "POSIX" or "" ? Unknown : name;
    }

    [LibraryImport("kernel32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName(Span<char> name, int length);
}
