/*
 * Holds a list of contents per user id, mirrors it in one JSON file and publishes changes through
 * Dispatch. The constructor loads the file and then subscribes to server responses. Each response
 * is merged into the list of its user, contents left inactive are published and dropped, and the
 * result is saved. OnUserIdChanged has to be called when the client's user changes, since contents
 * stored for a player who was not current are published to the game then.
 */
using Engine;
using Foundation.Core;
using Rules;

namespace Foundation.Analytics;

/// <summary>Keeps the service's contents of each player, also over restarts, and tells the game about those of the current one.</summary>
public sealed class ServerContentPersistence
{
    // After the answer to one of these events only what it carries holds.
    private readonly HashSet<string> eventsThatClearPersistence = ["client_init"];
    private readonly OrderedDictionary<string, List<ServerContent>> serverContentsByUserId = [];
    private readonly string savePath;
    private readonly IOberran client;
    /// <summary>
    /// The file's text as last read or written. Comparing with it spares a write when nothing has
    /// changed.
    /// </summary>
    private string? savedText;

    public ServerContentPersistence(string saveDirectoryPath, IOberran client)
    {
        savePath = Path.Combine(saveDirectoryPath, "SCP.data");
        this.client = client;
        // Loading comes before subscribing, so answers are laid over the stored values and not the
        // other way round.
        LoadContentsFromPersistentStorage();
        EventDispatcher.GlobalInstance.AddSubscriber(ServerResponse.EventDispatcherEventName,
            (_, arguments) => OnServerResponse(arguments.FirstOrDefault() as ServerResponse), this, ThreadPreference.MainThread);
    }

    public void OnUserIdChanged()
    {
        SaveContentsToPersistentStorage();
        // The copy keeps the loop valid if a listener causes the list to change.
        foreach (var content in ContentsOf(client.UserId).ToArray()) content.Dispatch();
    }

    public void OnServerResponse(ServerResponse? serverResponse)
    {
        if (string.IsNullOrEmpty(serverResponse?.UserId))
        {
            client.Logger.Error(serverResponse is null ? "Server Response cannot be null!" : "UserId cannot be null or empty on Server Response!");
            return;
        }
        // Example: A = 1 and B = 2 are stored, and the answer to client_init carries A = 3. Both
        // are deactivated, A is revived with 3, and B, still inactive, is published once more and
        // removed. The order of these steps matters: clearing after the update would lose A as
        // well.
        if (serverResponse.OriginClientEvents.Overlaps(eventsThatClearPersistence))
            foreach (var content in ContentsOf(serverResponse.UserId)) content.Deactivate();
        foreach (var content in serverResponse.Contents) OnServerContentUpdate(content, serverResponse.UserId);
        DispatchAndRemoveDeactivatedContents(serverResponse.UserId);
        SaveContentsToPersistentStorage();
    }

    /// <summary>
    /// A known user gets the live list, so removing from it changes the store. An unknown or empty
    /// id gets a fresh empty list that is not kept.
    /// </summary>
    private List<ServerContent> ContentsOf(string? userId) =>
        string.IsNullOrEmpty(userId) ? [] : serverContentsByUserId.GetValueOrDefault(userId) ?? [];

    private void OnServerContentUpdate(ServerContent serverContent, string userId)
    {
        var stored = StoreServerContent(userId, serverContent);
        // Contents for another player are stored silently.
        if (client.UserId == userId) stored.Dispatch();
    }

    private ServerContent StoreServerContent(string userId, ServerContent serverContent)
    {
        if (!serverContentsByUserId.TryGetValue(userId, out var contents)) serverContentsByUserId[userId] = contents = [];
        if (contents.Find(c => c.IsSameContent(serverContent)) is { } known)
        {
            // The stored object is kept and takes the new value, so whoever holds a reference to
            // it sees the update. An incoming null deactivates it.
            known.OverrideContent(serverContent.Content);
            return known;
        }
        contents.Add(serverContent);
        return serverContent;
    }

    private void DispatchAndRemoveDeactivatedContents(string userId)
    {
        var contents = ContentsOf(userId);
        // The inactive ones are copied first, because the loop removes from the list it would
        // otherwise be walking through.
        foreach (var content in contents.Where(c => !c.Active).ToArray())
        {
            content.Dispatch();
            // Active is read again after the dispatch, so a content that has been given a value in
            // the meantime stays.
            if (!content.Active) contents.Remove(content);
        }
        if (contents.Count == 0) serverContentsByUserId.Remove(userId);
    }

    private void SaveContentsToPersistentStorage()
    {
        try
        {
            var contents = new OrderedDictionary<string, object?>();
            foreach (var (userId, list) in serverContentsByUserId) contents[userId] = list.Select(c => (object?)c.ToDictionary()).ToList();
            var text = Json.Serialize(contents);
            // This runs in a frame, and after most answers nothing is new.
            if (text == savedText) return;
            SafeFile.WriteAllText(savePath, text);
            // Set after the write has succeeded, so a failed save is tried again at the next call
            // even if the contents are the same.
            savedText = text;
            client.Logger.Info("Server contents saved to persistent storage");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            client.Logger.Error("Server content list serialization failed: " + e.Message);
        }
    }

    private void LoadContentsFromPersistentStorage()
    {
        // Entries of the wrong shape are skipped one by one, so a bad record does not cost the
        // player the others. Loading goes through the same update as an answer, which merges
        // duplicates and publishes at once if the user is already current.
        foreach (var (userId, list) in ReadContentsFromPersistentStorage())
            foreach (var map in (list as IEnumerable<object?> ?? []).OfType<IReadOnlyDictionary<string, object?>>())
                if (ServerContentFactory.FromDictionary(map, client.Logger) is { } content) OnServerContentUpdate(content, userId);
    }

    /// <summary>
    /// A missing, unreadable or malformed file gives an empty map, and the game starts without
    /// stored contents.
    /// </summary>
    private IReadOnlyDictionary<string, object?> ReadContentsFromPersistentStorage()
    {
        if (!File.Exists(savePath))
        {
            client.Logger.Warning(savePath + " not found! ignore this message if it's the first time running Oberran");
            return new Dictionary<string, object?>();
        }
        try
        {
            savedText = File.ReadAllText(savePath);
            if (Json.Deserialize(savedText) is IReadOnlyDictionary<string, object?> contents) return contents;
            client.Logger.Error("Failed to deserialize Oberran server contents!");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            client.Logger.Error($"Error deserializing Oberran server contents: {e}");
        }
        return new Dictionary<string, object?>();
    }
}
