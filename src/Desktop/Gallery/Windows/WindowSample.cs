using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>A window of the game with made-up data. The gallery finds every class that derives from this.</summary>
public abstract class WindowSample
{
    /// <summary>What the gallery's button says.</summary>
    public abstract string Name { get; }

    public abstract void Open();
}

public abstract class WindowSample<T>(string name) : WindowSample where T : UIComponent
{
    public override string Name => name;

    public override void Open() => Open(addToQueue: false);

    public void Open(bool addToQueue) => GameUIManager.Instance.EnterAsyncWithParameters<T>(SetUp, addToQueue).Forget();

    protected abstract Task SetUp(T window);

    protected static void Close() => GameUIManager.Instance.ExitAsync<T>().Forget();
}
