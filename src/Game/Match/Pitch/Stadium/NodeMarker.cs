/*
 * Keeps a state and a colour and hands them to the plate's material whenever they are set.
 */
using Engine;

namespace Game.Match.Pitch;

/// <summary>The plate on the grass that shows a place for a footballer.</summary>
[Requires(typeof(MeshRenderer))]
public sealed class NodeMarker : Component
{
    /// <summary>
    /// The shader gets the state as a number, Free as 0 up to HasBall as 5, so the order matters.
    /// </summary>
    public enum States { Free, Locked, Lit, Aimed, Held, HasBall }

    private static readonly Color Own = Color.Parse("#2F9BF5"), Opponent = Color.Parse("#E8304C");
    private static readonly int StateId = ShaderProperty.Id("state"), ColorId = ShaderProperty.Id("markCol");

    private States state;
    private Color color = Color.White;

    [Serialized]
    public States State
    {
        get => state;
        set
        {
            state = value;
            Material?.Set(StateId, (float)value);
        }
    }

    [Serialized]
    public Color Color
    {
        get => color;
        set
        {
            color = value;
            Material?.Set(ColorId, value);
        }
    }

    /// <summary>
    /// Null without an owner or while it is inert; the setters then only store the value.
    /// </summary>
    private Material? Material => Owner is { IsInert: false } ? GetComponent<MeshRenderer>()?.Material : null;

    public static Color ColorOf(bool isOpponent) => isOpponent ? Opponent : Own;

    /// <summary>
    /// Sends the stored values through the setters, so the material gets them too.
    /// </summary>
    protected override void OnCreated() => (State, Color) = (state, color);
}
