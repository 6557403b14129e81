using Engine;

namespace Desktop;

/// <summary>Reveals a card: a timeline moves it and tells the page what to show when.</summary>
public sealed class TimelinePage : Component
{
    [Serialized] private TimelinePlayer player = null!;
    [Serialized] private Button again = null!;
    [Serialized] private SceneObject back = null!;
    [Serialized] private SceneObject front = null!;
    [Serialized] private Label count = null!;

    private int reveals;

    protected override void OnCreated() => again.Clicked += player.Play;

    [Signal]
    private void ShowFront(bool isShown)
    {
        front.SetActive(isShown);
        back.SetActive(!isShown);
    }

    [Signal]
    private void Count() => count.Text = ++reveals == 1 ? "Revealed once" : $"Revealed {reveals} times";
}
