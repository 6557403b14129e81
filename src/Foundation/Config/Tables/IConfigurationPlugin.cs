using Rules.Configuration;

namespace Foundation.Config;

/// <summary>Follows the life of the tables. All hooks run on the main thread, while the loader holds its lock.</summary>
public interface IConfigurationPlugin
{
    /// <param name="table">Null for a table that was left out because of its version.</param>
    void OnProcessedTable(ITable? table, TableRuntimeInfo info, IFileReader reader);

    void OnTablesCacheClear();

    void OnTableDataModified();
}

/// <summary>What a plug-in may ask of the loader beyond the tables.</summary>
public interface IConfigurationInternalProvider
{
    bool IsLoaded(Type tableType);
    void TriggerOnTableDataModifiedEvent();
}
