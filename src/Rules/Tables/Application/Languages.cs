/*
 * Gives the languages typed rows that carry only their code, which is also the key, so a row tells
 * just that the language is there.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("Languages", typeof(Language), "table_Languages", "1.0.2", DataSourceType.Legacy)]
public sealed class Languages : Table<string, Language>
{
    public override string GetPrimaryKey(Language row) => row.LanguageCode;
}

/// <summary>A language that has texts.</summary>
public sealed class Language
{
    private string language_code = null!;

    /// <summary>"xx" or "xx_yy".</summary>
    public string LanguageCode => language_code;
}
