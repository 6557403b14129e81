/*
 * Remembers the host's answers by key, so that DataNode asks again only after a reset event. An
 * answer comes in through Add, from a rule or from the saved state, and Add subscribes it to its
 * reset events. When one of these is published, the PersistenceInfo unsubscribes and removes
 * itself from the manager. Saving and loading go through PromoSystem's own storage domain.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>What the host once answered, so that a random pick or a former price stays as it was.</summary>
public sealed class DataAccessPersistenceManager
{
    public const string DataAccessPersistenceKey = "PersistenceInfo";

    private readonly Dictionary<string, PersistenceInfo> dataAccessPersistenceInfo = [];

    public void StoreDataAccessPersistenceInfo(string key, List<string> resetEvents, object? value) =>
        Add(new PersistenceInfo { key = key, resetEvents = resetEvents, value = value });

    /// <summary>
    /// True also for a remembered null: the host had no answer then, and DataNode does not ask
    /// again.
    /// </summary>
    public bool TryToGetPersistenceInfo(string key, [NotNullWhen(true)] out PersistenceInfo? info) => dataAccessPersistenceInfo.TryGetValue(key, out info);

    /// <summary>
    /// Leaves the subscriptions alone; OnResetEvent has ended them before it calls this.
    /// </summary>
    public void RemovePersistenceKey(string key) => dataAccessPersistenceInfo.Remove(key);

    public void ClearPersistenceKeys()
    {
        foreach (var info in dataAccessPersistenceInfo.Values) info.UnregisterResetEvents();
        dataAccessPersistenceInfo.Clear();
    }

    /// <summary>Only what a living offer names is kept over the end of the program.</summary>
    public void SavePersistenceKeys(IEnumerable<Offer> offers)
    {
        var kept = new RememberedAnswers();
        // Offers may share a key, so each is taken once. Keys that have no answer yet are passed
        // over.
        foreach (var key in offers.Where(offer => !offer.IsOfferKilled()).SelectMany(offer => offer.Config.PersistenceKeyIds).Distinct())
            if (TryToGetPersistenceInfo(key, out var info)) kept.Values.Add(info);
        PromoSystem.Instance.SaveInPromoSystemDomain(DataAccessPersistenceKey, kept);
    }

    public void LoadPersistenceKeys()
    {
        if (!PromoSystem.Instance.LoadFromPromoSystemDomain<RememberedAnswers>(DataAccessPersistenceKey, out var kept)) return;
        foreach (var info in kept.Values) Add(info);
    }

    private void Add(PersistenceInfo info)
    {
        // A replaced answer must stop listening first, or its next reset event would remove the
        // new one, which has the same key.
        if (dataAccessPersistenceInfo.Remove(info.key, out var former)) former.UnregisterResetEvents();
        dataAccessPersistenceInfo[info.key] = info;
        info.RegisterResetEvents();
    }
}

/// <summary>The saved form.</summary>
public sealed class RememberedAnswers : DataAsset
{
    [Serialized] public List<PersistenceInfo> Values = [];
}

/// <summary>One answer and the events after which it is asked for again.</summary>
[Serialized]
public sealed class PersistenceInfo : ISerializationHooks
{
    public string key = "";
    public List<string> resetEvents = [];
    public object? value;

    /// <summary>All is stored as text; this is what it was.</summary>
    [Serialized] private TypeCode kind = TypeCode.String;

    public void RegisterResetEvents()
    {
        foreach (var name in resetEvents.Where(name => name != "")) PromoEventDispatcher.Instance.AddSubscriber(name, OnResetEvent, this, ThreadPreference.MainThread);
    }

    public void UnregisterResetEvents() => PromoEventDispatcher.Instance.RemoveSubscriber(this);

    void ISerializationHooks.OnAfterDeserialize()
    {
        // The conditions on answers check the type, so a number has to come back as a number: 5 is
        // saved with the kind Int32 and read from "5" as an int again. A null is no string and
        // stays null.
        if (value is string text) value = Convert.ChangeType(text, kind, CultureInfo.InvariantCulture);
    }

    void ISerializationHooks.OnBeforeSerialize() => kind = Convert.GetTypeCode(value);

    private void OnResetEvent(string name, object? argument)
    {
        // One event is enough, so the subscriptions to the others end with it.
        UnregisterResetEvents();
        PromoSystem.Instance.DataAccessPersistenceManager.RemovePersistenceKey(key);
    }
}
