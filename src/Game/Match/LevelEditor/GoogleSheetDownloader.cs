using Foundation.Net;

namespace Game.Match.LevelEditor;

/// <summary>Fetches the designers' sheets as comma-separated text.</summary>
public static class GoogleSheetDownloader
{
    /// <summary>Ends where the name of a sheet follows.</summary>
    public static string ExportAddress { get; set; } = "";

    /// <summary>Their names in the document at that address: footballers, powers, stars, strange positions, rules, energy, match.</summary>
    public static IReadOnlyList<string> Sheets { get; set; } = ["0", "1", "2", "3", "4", "5", "6"];

    /// <summary>In the order of <see cref="Sheets"/>.</summary>
    public static string[] DownloadedData { get; private set; } = [];

    public static async Task DownloadDataRoutine()
    {
        var data = new string[Sheets.Count];
        for (var i = 0; i < data.Length; i++)
        {
            try
            {
                data[i] = await ZoWebRequestServiceHelpers.Client.GetStringAsync(ExportAddress + Sheets[i]);
            }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException)
            {
                throw new IOException($"Failed to download Gameplay Debug Configuration: sheet {Sheets[i]} can't be read.", e);
            }
        }
        DownloadedData = data;
    }
}
