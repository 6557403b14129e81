using Engine;
using Foundation.Core;

namespace Game.Match.LevelEditor;

/// <summary>The document in which designers share their sheets. Without an address each of them has his own.</summary>
public sealed class SharedSheets : ResourceDataAssetSingleton<SharedSheets>
{
    /// <summary>Gives comma-separated text. It ends where the name of a sheet follows.</summary>
    [Serialized] public string ExportAddress { get; private set; } = "";

    /// <summary>Their names there, in the order of <see cref="GoogleSheetDownloader.Sheets"/>.</summary>
    [Serialized] public string[] Sheets { get; private set; } = [];
}
