/*
 * Shows addresses in one native web page, whose handle is created by the first call and kept for
 * later ones; 0 stands for no page yet.
 */
namespace Game.Accounts;

/// <summary>The in-app web page: created once, reused, deleted when the process ends.</summary>
public static class Webpage
{
    private const string Library = "vyprime";

    private static nint nativeWebpage;

    public static void OpenWebPage(string address, bool useCache, IReadOnlyList<string>? urlComponents = null)
    {
        if (nativeWebpage == 0)
        {
            // The handler reads the field when the process ends, not now, so it can be added
            // before the page exists.
            AppDomain.CurrentDomain.ProcessExit += (_, _) =>
            {
                if (nativeWebpage != 0) NativeLibraries.Get<Action<nint>>(Library, "vy_webpage_deleteInstance")(nativeWebpage);
            };
            nativeWebpage = NativeLibraries.Get<Func<nint>>(Library, "vy_webpage_createInstance")();
        }
        NativeLibraries.Get<Action<nint, string, int, IReadOnlyList<string>>>(Library, "vy_webpage_show")(
            nativeWebpage, address, useCache ? 1 : 0, urlComponents ?? []);
    }
}
