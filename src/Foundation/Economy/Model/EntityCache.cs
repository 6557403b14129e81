/*
 * Wraps table rows into entities, singly through Find or all at once through All, and keeps them
 * until Clear. The complete flag says that the whole table is held; only then is a miss answered
 * without asking the table.
 */
namespace Foundation.Economy;

/// <summary>The entities of one kind, made from their table's rows when first asked for.</summary>
internal sealed class EntityCache<TEntity, TRow>(Func<IReadOnlyDictionary<string, TRow>> table, Func<TRow, TEntity> wrap)
    where TEntity : class, IBaseEntity
{
    private readonly OrderedDictionary<string, TEntity> entities = [];
    private bool complete;

    public IReadOnlyCollection<TEntity> All
    {
        get
        {
            if (complete) return entities.Values;
            // Entities from earlier finds lie in the order of asking. Starting empty gives the
            // table's order, at the price of new instances for them.
            entities.Clear();
            foreach (var row in table().Values)
            {
                var entity = wrap(row);
                entities[entity.Name] = entity;
            }
            complete = true;
            return entities.Values;
        }
    }

    public TEntity? Find(string name)
    {
        if (entities.TryGetValue(name, out var known)) return known;
        if (complete || !table().TryGetValue(name, out var row)) return null;
        return entities[name] = wrap(row);
    }

    public void Clear()
    {
        entities.Clear();
        complete = false;
    }
}
