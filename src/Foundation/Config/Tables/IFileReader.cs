using Rules.Configuration;

namespace Foundation.Config;

/// <summary>Reads the files of the tables, by their names below one folder.</summary>
public interface IFileReader
{
    string ReadFileAsText(string fileName);
    bool FileExists(string fileName);
    Task<string> ReadFileAsTextAsync(string fileName);

    /// <summary>Can the main thread read this table without waiting?</summary>
    bool CanLoadSynchronously<T>();
}

public interface IDataParser
{
    Task<ITable?> InjectData(TableRuntimeInfo info, IFileReader reader);
}

public sealed class JsonDataParser : IDataParser
{
    public async Task<ITable?> InjectData(TableRuntimeInfo info, IFileReader reader) =>
        JsonTableReader.Read(info, await reader.ReadFileAsTextAsync(info.FileName).ConfigureAwait(false));
}
