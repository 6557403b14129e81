namespace Foundation.Promotions;

public class PersistenceDelegate
{
    /// <summary>Whose offers these are; null: whoever is logged in.</summary>
    public virtual string? UserId => null;
}
