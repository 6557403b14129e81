/*
 * Holds a line of text and a caret, which counts chars from 0 to the text's length. Keys come in
 * through OnKeys and end in Insert, Remove or MoveTo; the pointer ends in MoveTo as well. Text is
 * changed only through its setter, which applies the limit, redraws and raises Changed. Touch
 * restarts the blinking and calls Show, which brings label, placeholder and caret in line with the
 * two fields.
 */
using System.Numerics;

namespace Engine;

/// <summary>A line that the player writes in, while it is selected.</summary>
public class InputField : Selectable, IPointerDragHandler, IKeyHandler
{
    private const double BlinkSeconds = 0.5;
    private const float CaretRoom = 6;

    private string text = "";
    private int caret;
    private double blinkStart;

    /// <summary>Raised with the new text, by the player and by code alike.</summary>
    public event Action<string>? Changed;

    /// <summary>The player has pressed Enter or left the field.</summary>
    public event Action<string>? Submitted;

    /// <summary>At most so many characters; 0 for any number.</summary>
    [Serialized] public int CharacterLimit { get; set; }

    /// <summary>Shows the text.</summary>
    [Serialized] public Label? Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    [Serialized] public Graphic? Placeholder { get; set; }

    /// <summary>Stands before the next character and blinks while the field is selected.</summary>
    [Serialized] public RectTransform? Caret { get; set; }

    [Serialized]
    public string Text
    {
        get => text;
        // Null counts as empty, and an equal text raises nothing. The caret is pulled back to the
        // new end: at 5 in "hello", it lands at 2 when the text becomes "hi". Without an owner, or
        // with an inert one, the text is only stored; OnActivated shows it later.
        set
        {
            value = Shorten(value ?? "");
            if (text == value) return;
            text = value;
            caret = Math.Min(caret, text.Length);
            if (Owner is null or { IsInert: true }) return;
            Show();
            Changed.RaiseGuarded(this, text);
        }
    }

    private bool IsWriting => EventSystem.Current?.Selected == Owner;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        PlaceCaret(e);
    }

    public void OnPointerDrag(PointerEvent e) => PlaceCaret(e);

    public override void OnSelected()
    {
        base.OnSelected();
        Touch();
    }

    /// <summary>
    /// Submits whether or not the text has changed.
    /// </summary>
    public override void OnUnselected()
    {
        base.OnUnselected();
        Show();
        Submitted.RaiseGuarded(this, text);
    }

    /// <summary>
    /// The steps run in this order within a frame, each on the text and caret that the one before
    /// has left. Backspace and Delete test for the ends themselves because Remove does not clamp;
    /// the moves rely on MoveTo for that.
    /// </summary>
    public void OnKeys(Input input)
    {
        if (!IsInteractable) return;
        if (input.TypedText.Length > 0) Insert(input.TypedText);
        if (input.WentDown(Key.Paste)) Insert(GameLoop.Current.Host.Clipboard);
        if (input.WentDown(Key.Backspace) && caret > 0) Remove(caret - Step(-1), caret);
        if (input.WentDown(Key.Delete) && caret < text.Length) Remove(caret, caret + Step(1));
        if (input.WentDown(Key.Left)) MoveTo(caret - Step(-1));
        if (input.WentDown(Key.Right)) MoveTo(caret + Step(1));
        if (input.WentDown(Key.Home)) MoveTo(0);
        if (input.WentDown(Key.End)) MoveTo(text.Length);
        if (input.WentDown(Key.Enter)) Submitted.RaiseGuarded(this, text);
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        Show();
    }

    protected internal override void OnFrame()
    {
        if (Caret is null) return;
        // One round takes 1 second: 0.3 after the last touch the caret shows, at 0.7 it is hidden,
        // at 1.2 it shows again.
        var visible = IsWriting && IsInteractable && (Time.RealNow - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        if (Caret.Owner.ActiveSelf != visible) Caret.Owner.SetActive(visible);
    }

    private void Insert(string typed)
    {
        // Line breaks and tabs in a pasted text drop out here, which keeps it to one line.
        typed = new string([.. typed.Where(c => !char.IsControl(c))]);
        // With a limit of 5 and "abc" in the field, room is 2, so "xyz" goes in as "xy".
        var room = CharacterLimit > 0 ? CharacterLimit - text.Length : int.MaxValue;
        typed = Cut(typed, Math.Max(0, room));
        if (typed.Length == 0) return;
        var at = caret;
        // Moved before the text is set, since the setter already draws the caret and calls the
        // listeners.
        caret += typed.Length;
        Text = text.Insert(at, typed);
        Touch();
    }

    private void Remove(int from, int to)
    {
        caret = from;
        Text = text.Remove(from, to - from);
        Touch();
    }

    private void MoveTo(int place)
    {
        caret = Math.Clamp(place, 0, text.Length);
        Touch();
    }

    /// <summary>How many chars the character before (-1) or after (1) the caret takes.</summary>
    private int Step(int direction) => direction < 0
        ? caret >= 2 && char.IsSurrogatePair(text, caret - 2) ? 2 : 1
        : caret + 1 < text.Length && char.IsSurrogatePair(text, caret) ? 2 : 1;

    private void PlaceCaret(PointerEvent e)
    {
        if (Label is null || Owner.GetComponentInParent<Canvas>() is not { } canvas) return;
        var rect = Label.RectTransform;
        var point = rect.ToLocal(e.WorldPoint(canvas));
        // The block is asked in distances from the label's upper left corner, with y growing
        // downwards, hence the flipped difference.
        MoveTo(text.Length == 0 ? 0 : Label.Block.CharacterAt(new Vector2(point.X - rect.Rect.X, rect.Rect.Top - point.Y)));
    }

    private void Touch()
    {
        blinkStart = Time.RealNow;
        Show();
    }

    private void Show()
    {
        if (Label is not null) Label.Text = text;
        Placeholder?.Owner.SetActive(text.Length == 0 && !IsWriting);
        if (Caret is null || Label is null) return;
        var x = text.Length == 0 ? 0 : Label.Block.CaretAt(caret).X;
        // A long text moves aside so far that the caret stays in sight.
        var beyond = Math.Max(0, x - Label.RectTransform.Size.X + CaretRoom);
        // With x at 200 and a label 150 wide, beyond is 56 and the label moves 56 to the left; at
        // 100 it would be negative, so the label stays at 0.
        Label.RectTransform.AnchoredPosition = Label.RectTransform.AnchoredPosition with { X = -beyond };
        // Comes after the label's move, because the caret's place is worked out from where the
        // label now stands.
        Caret.Position = Label.RectTransform.ToWorld(new Vector3(Label.RectTransform.Rect.X + x, Label.RectTransform.Rect.Center.Y, 0));
    }

    private string Shorten(string value) => CharacterLimit > 0 ? Cut(value, CharacterLimit) : value;

    /// <summary>Leaves no half of a character that takes two chars.</summary>
    private static string Cut(string value, int length)
    {
        if (value.Length <= length) return value;
        // If the cut would fall between the two chars of a surrogate pair, the first one goes too,
        // so the result may be one char shorter than allowed.
        return value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];
    }
}
