/*
 * Shows the chosen option's text in a caption and, while open, a list with one copy of the pattern
 * item for each option. Open builds the copies and Close destroys them, so they never outlive a
 * change made through SetOptions. A click on a copy's button sets SelectedIndex, which updates the
 * caption, and then closes the list.
 */
namespace Engine;

/// <summary>Shows the chosen one of several texts; a click opens the list of all.</summary>
public class OptionList : Selectable, IPointerClickHandler
{
    private readonly List<SceneObject> items = [];
    private int selectedIndex;

    [Serialized] public List<string> Options { get; set; } = [];

    [Serialized]
    public int SelectedIndex
    {
        get => selectedIndex;
        // The index is not checked against the options; one that lies outside shows an empty
        // caption.
        set
        {
            if (selectedIndex == value) return;
            selectedIndex = value;
            if (Owner is { IsInert: false }) Show();
        }
    }

    /// <summary>Shows the chosen text.</summary>
    [Serialized] public Label? Caption { get; set; }

    /// <summary>Shown while the list is open.</summary>
    [Serialized] public SceneObject? List { get; set; }

    /// <summary>Inside the list: the pattern for an option, with a button and a label. It stays hidden.</summary>
    [Serialized] public SceneObject? Item { get; set; }

    /// <summary>Null when the index lies outside.</summary>
    public string? SelectedText => selectedIndex >= 0 && selectedIndex < Options.Count ? Options[selectedIndex] : null;

    public bool IsOpen => List is { ActiveSelf: true };

    public void SetOptions(IEnumerable<string> options)
    {
        Close();
        Options = [.. options];
        // An index of 5 becomes 2 with three options, and 0 with none; the inner Max keeps the
        // upper bound from falling to -1, on which Clamp would throw.
        selectedIndex = Math.Clamp(selectedIndex, 0, Math.Max(0, Options.Count - 1));
        Show();
    }

    public void Open()
    {
        if (List is null || Item is null) return;
        // Clears the copies of an earlier opening, which would otherwise stand beside the new
        // ones.
        Close();
        for (var i = 0; i < Options.Count; i++)
        {
            // The handler below needs an index of its own: all handlers would share the loop's i
            // and see its final value, Options.Count.
            var (index, item) = (i, Item.Duplicate());
            items.Add(item);
            item.SetActive(true);
            if (item.GetComponentInChildren<Label>(includeInactive: true) is { } label) label.Text = Options[i];
            if (item.GetComponentInChildren<Button>(includeInactive: true) is not { } button) continue;
            button.Clicked += () =>
            {
                SelectedIndex = index;
                Close();
            };
        }
        List.SetActive(true);
    }

    public void Close()
    {
        foreach (var item in items) item.Destroy();
        items.Clear();
        List?.SetActive(false);
    }

    void IPointerClickHandler.OnPointerClick(PointerEvent e)
    {
        // Holds back only the player's click; code can still call Open.
        if (!IsInteractable) return;
        if (IsOpen) Close();
        else Open();
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        EventSystem.Current?.SelectionChanged += Leave;
        Item?.SetActive(false);
        Close();
        Show();
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        EventSystem.Current?.SelectionChanged -= Leave;
    }

    private void Leave()
    {
        // Selecting a button inside the list must not close it, or the copy would be gone before
        // its click arrives.
        if (IsOpen && IsPlayerOutside(List!)) Close();
    }

    private void Show()
    {
        if (Caption is not null) Caption.Text = SelectedText ?? "";
    }
}
