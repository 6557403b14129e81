using Engine;

namespace Foundation.Ui;

/// <summary>The root component of whatever the UI manager opens.</summary>
public abstract class UIComponent : Component
{
    /// <summary>What covered the component on its layer has left.</summary>
    public event EventHandler? OnFocus;

    /// <summary>Another component covers this one on its layer.</summary>
    public event EventHandler? OnLostFocus;

    /// <summary>Runs when the object is copied: injected services are not there yet.</summary>
    protected override void OnCreated() => StopTransitions();

    protected override void OnDestroyed()
    {
        OnFocus = null;
        OnLostFocus = null;
    }

    public abstract void SetDrawOrder(int position);

    /// <summary>The last part of loading: ends when the component can be shown whole.</summary>
    protected internal virtual Task PrepareToShowAsync() => Task.CompletedTask;

    /// <summary>Ends when the component has come in. Plays its enter transitions.</summary>
    public virtual Task OnUIEnter() => StartEnterTransitions();

    /// <summary>Ends when the component may go. Plays its exit transitions.</summary>
    public virtual Task OnUIExit(bool fromTopOfStack) => StartExitTransitions();

    /// <summary>True: the component has dealt with the back button, and nothing else happens.</summary>
    public virtual bool TryCustomBackButtonBehaviour() => false;

    /// <summary>What the history remembers with the component's type when it leaves.</summary>
    public virtual object? GetState() => null;

    internal void Focus() => OnFocus.RaiseGuarded(this);

    internal void LostFocus() => OnLostFocus.RaiseGuarded(this);

    protected void StopTransitions()
    {
        foreach (var transition in Owner.GetComponents<IUITransition>()) transition.Stop();
    }

    protected Task StartEnterTransitions() => StartTransitions([TransitionDirection.In, TransitionDirection.Both], invert: false);

    protected Task StartExitTransitions() => StartTransitions([TransitionDirection.Out, TransitionDirection.Both], invert: true);

    /// <summary>Plays this object's own transitions one after another, in component order.</summary>
    protected async Task StartTransitions(IReadOnlyList<TransitionDirection> directions, bool invert)
    {
        foreach (var transition in Owner.GetComponents<IUITransition>().ToArray())
            if (directions.Contains(transition.Direction)) await transition.Run(invert);
    }
}
