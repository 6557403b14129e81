/*
 * Tells a listener which menu action its button stands for.
 */
using Engine;

namespace Game.Footballers;

public sealed class DeckDropDownButton : Component
{
    [Serialized] public DeckDropDownActions DropDownAction { get; private set; }

    /// <summary>
    /// Call it once: each call adds another click handler.
    /// </summary>
    public void Initialize(Action<DeckDropDownActions>? onSelect) => GetComponent<Button>()!.Clicked += () => onSelect?.Invoke(DropDownAction);

    public void SetActive(bool active) => Owner.SetActive(active);
}
