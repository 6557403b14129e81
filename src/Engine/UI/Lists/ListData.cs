using System.Collections;

namespace Engine;

/// <summary>The items behind a virtual list; what is added or removed here shows there.</summary>
/// <param name="inserted">Called with the place and number of new items.</param>
/// <param name="removed">Called with the place and number of items that are gone.</param>
public sealed class ListData<T>(Action<int, int> inserted, Action<int, int> removed) : IReadOnlyList<T>
{
    private readonly List<T> items = [];

    public int Count => items.Count;

    public T this[int index] => items[index];

    public void Add(T item) => Insert(items.Count, item);

    public void Insert(int index, T item)
    {
        items.Insert(index, item);
        inserted(index, 1);
    }

    public void RemoveAt(int index)
    {
        items.RemoveAt(index);
        removed(index, 1);
    }

    public IEnumerator<T> GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();
}
