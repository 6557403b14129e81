using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("AccountDeletionSettings", typeof(AccountDeletionSetting), "table_AccountDeletionSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class AccountDeletionSettings : Table<int, AccountDeletionSetting>
{
    public override int GetPrimaryKey(AccountDeletionSetting row) => row.Id;
}

/// <summary>The game reads the row with id 0.</summary>
public sealed class AccountDeletionSetting
{
    private int gracePeriodDays;
    private int id;

    /// <summary>Days between the request and the deletion.</summary>
    public int GracePeriodDays => gracePeriodDays;

    public int Id => id;
}
