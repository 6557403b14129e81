namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    public enum State
    {
        NotInitialized,

        /// <summary>The next frame may start a command.</summary>
        Idle,

        /// <summary>Final: no further command is carried out.</summary>
        Failure,
        LoadingTemplates,
        BlurringUIs,
        EnteringUIs,
        ExitingUIs,
        UnloadingTemplates,
    }

    public enum CommandType { Enter, Exit, ExitTop, ExitAll, ReplaceTop }

    public sealed class StateUpdatedEventArgs : EventArgs
    {
        public State State { get; set; }

        /// <summary>What the new state concerns; null when it concerns no component.</summary>
        public List<UIComponent>? Components { get; set; }
    }

    /// <summary>One request, from the call until its task completes.</summary>
    internal sealed class Command(CommandType type)
    {
        public CommandType Type { get; } = type;

        public IReadOnlyList<Type> UITypes { get; init; } = [];

        public IReadOnlyList<TLayerEnum> Layers { get; init; } = [];

        /// <summary>The one component that an exit by instance names.</summary>
        public UIComponent? UIInstance { get; init; }

        /// <summary>Prepares the first entering component before it shows. Null once it has been called.</summary>
        public Func<UIComponent, Task>? ClientDelegateAsync { get; set; }

        /// <summary>Seconds of scaled time.</summary>
        public int ClientDelegateExecutionTimeout { get; init; } = 5;

        public bool ClientDelegateIgnoreError { get; init; }

        /// <summary>Null once it has been completed.</summary>
        public TaskCompletionSource<UIComponent[]>? Promise { get; set; } = new();
    }
}
