namespace Game.Footballers;

/// <summary>Passes things on to whoever listens at the moment, in the order in which they came.</summary>
public sealed class EventDispatch<T>
{
    public event Action<T>? OnDeckItemHolder;

    public void Subscribe(Action<T> handler) => OnDeckItemHolder += handler;

    public void Unsubscribe(Action<T> handler) => OnDeckItemHolder -= handler;

    public void Dispatch(T item) => OnDeckItemHolder?.Invoke(item);
}
