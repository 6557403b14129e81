using Engine;

namespace Foundation.Ui;

/// <summary>Switches a graphic between the colour it had and another one.</summary>
public abstract class GraphicColorTweaker : Component
{
    private bool isRecorded;

    [Serialized] protected Graphic? TargetGraphic { get; set; }

    /// <summary>The recorded colour to return to.</summary>
    protected Color FromColor { get; set; }

    /// <summary>What is first shown after it was tweaked must not take the other look for its own.</summary>
    protected override void OnCreated()
    {
        if (!isRecorded) ResetFromColor();
    }

    /// <summary>Records the colour that the graphic has now.</summary>
    public virtual void ResetFromColor()
    {
        TargetGraphic ??= GetComponent<Graphic>();
        if (TargetGraphic is null) return;
        FromColor = TargetGraphic.Color;
        isRecorded = true;
    }

    public abstract void Enable();

    public abstract void Disable();
}

/// <typeparam name="T">What the other look is given by: a colour, or an amount.</typeparam>
public abstract class GraphicColorTweaker<T> : GraphicColorTweaker
{
    /// <summary>Seen at the next Enable.</summary>
    public abstract void SetTo(T toValue);
}
