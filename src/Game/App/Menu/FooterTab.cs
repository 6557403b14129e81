using Engine;

namespace Game.App;

/// <summary>A tab of the footer: small among the others, or wide and raised when it is the open one.</summary>
[Requires(typeof(Button))]
public sealed class FooterTab : Component
{
    private const float Width = 204, ChosenWidth = 264;

    [Serialized] private SceneObject idle = null!;
    [Serialized] private SceneObject chosen = null!;

    public Button Button => GetComponent<Button>()!;

    public bool IsChosen
    {
        set
        {
            idle.SetActive(!value);
            chosen.SetActive(value);
            var rect = (RectTransform)Transform;
            rect.SizeDelta = rect.SizeDelta with { X = value ? ChosenWidth : Width };
        }
    }
}
