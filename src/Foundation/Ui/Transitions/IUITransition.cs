namespace Foundation.Ui;

/// <summary>When a transition plays: as its component enters, leaves, or both.</summary>
public enum TransitionDirection { In, Out, Both }

public interface IUITransition
{
    TransitionDirection Direction { get; }

    void Stop();

    /// <summary>Ends when the transition has finished. Leaving components play inverted.</summary>
    Task Run(bool invert);
}
