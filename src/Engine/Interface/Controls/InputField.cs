/*
 * Edits a single line of text at a caret, with a mark that covers either the whole text or
 * nothing. While it has the focus, OnKeys turns the frame's typing and keys into an edit, a caret
 * move or a submission. Edits by key and through Value end in Edit, which stores the text through
 * SetWithoutNotice and raises Changed only if it differs.
 */
namespace Engine.Interface;

/// <summary>One line of text that the player types. It is never read as tags.</summary>
public sealed class InputField : Control
{
    const float BlinkSeconds = 1, CaretWidth = 2, MarkOpacity = 0.25f;

    /// <summary>Shown while it is empty.</summary>
    [Authored] string placeholder = "";

    /// <summary>What it holds.</summary>
    [Authored] string value = "";

    /// <summary>
    /// An index into the value, from 0 before the first character to its length after the last.
    /// </summary>
    int caret;
    bool isMarked;

    /// <summary>The text has changed.</summary>
    public event Action<string>? Changed;

    /// <summary>Enter was pressed in it.</summary>
    public event Action<string>? Submitted;

    /// <summary>The most characters that it takes.</summary>
    [Authored(Min = 1)] public int MaxLength { get; set; } = 200;

    public string Value
    {
        get => value;
        set => Edit(value, value.Length);
    }

    protected override string BaseStyle => "input";

    Vector2 CaretSize => new(CaretWidth, Style.TextSize * 1.2f);

    /// <summary>Shifted to the left when the caret would lie beyond the right edge.</summary>
    private protected override Rect TextArea => base.TextArea.Moved(Math.Min(0, base.TextArea.Size.X - CaretOffset), 0);

    /// <summary>
    /// The right edge of the letter before the caret, or 0 at the start. The index is capped
    /// because the laid-out block may hold fewer letters than the caret counts.
    /// </summary>
    float CaretOffset => Block.Letters[..Math.Min(caret, Block.Letters.Length)] is [.., Letter last]
        ? last.Origin.X + last.Advance
        : 0;

    /// <summary>Marks all of it, so that what is typed next takes its place.</summary>
    public void SelectAll() => isMarked = value.Length > 0;

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(string text)
    {
        // The text is cut first, because the label, the caret and the placeholder class all follow
        // from the stored value. The caret always lands at the end, so a caller that wants it
        // elsewhere must set it afterwards.
        value = text.Length > MaxLength ? text[..MaxLength] : text;
        (Plain, Text, caret, isMarked) = (true, value.Length > 0 ? value : placeholder, value.Length, false);
        SetClass("placeholder", value.Length == 0);
    }

    protected override void OnCreate() => SetWithoutNotice(value);

    protected override void OnClick()
    {
        Screens.Focus(this);
        isMarked = false;
    }

    protected internal override bool OnKeys()
    {
        // Only one branch runs per frame, and typed text wins over the editing keys. The marked
        // case stands before the single deletions, or Backspace would remove just one character of
        // a marked text.
        if (Input.Typed is { Length: > 0 } typed)
            Insert(typed);
        else if (isMarked && (Input.WasPressed(Key.Backspace) || Input.WasPressed(Key.Delete)))
            Edit("", 0);
        else if (Input.WasPressedOrRepeated(Key.Backspace) && caret > 0)
            Edit(value.Remove(caret - 1, 1), caret - 1);
        else if (Input.WasPressedOrRepeated(Key.Delete) && caret < value.Length)
            Edit(value.Remove(caret, 1), caret);
        else if (Input.WasPressedOrRepeated(Key.Left) || Input.WasPressedOrRepeated(Key.Right))
            MoveCaret(caret + (Input.WasPressedOrRepeated(Key.Left) ? -1 : 1));
        else if (Input.WasPressed(Key.Home) || Input.WasPressed(Key.End))
            MoveCaret(Input.WasPressed(Key.Home) ? 0 : value.Length);
        else if (Input.WasPressed(Key.Enter))
            Submitted?.Invoke(value);
        else
            return Input.WasPressed(Key.Space);
        return true;
    }

    protected override void PaintContent(Painter painter)
    {
        // Painted before the text, so that the mark lies beneath the letters.
        if (isMarked && (State & ControlState.Focus) != 0)
            painter.Box(
                Rect.Around(new(TextArea.Min.X + CaretOffset / 2, Area.Center.Y), new(CaretOffset, CaretSize.Y)),
                Style.Accent.Top with { A = MarkOpacity });
        base.PaintContent(painter);
        // The caret shows during the first half of each second of unscaled time.
        if ((State & ControlState.Focus) != 0 && Clock.UnscaledTime % BlinkSeconds < BlinkSeconds / 2)
            painter.Box(Rect.Around(new(TextArea.Min.X + CaretOffset, Area.Center.Y), CaretSize), Style.Accent);
    }

    void MoveCaret(int place) => (caret, isMarked) = (Math.Clamp(place, 0, value.Length), false);

    void Insert(string typed)
    {
        var (kept, place) = isMarked ? ("", 0) : (value, caret);
        // Cuts the typed text rather than the result, which would lose the end of what was there.
        // With a limit of 10, eight characters and the caret at 3, typing "abcd" inserts "ab" and
        // leaves the caret at 5.
        typed = typed[..Math.Min(typed.Length, MaxLength - kept.Length)];
        Edit(kept.Insert(place, typed), place + typed.Length);
    }

    void Edit(string text, int caretAfter)
    {
        string before = value;
        SetWithoutNotice(text);
        // Must follow SetWithoutNotice, which moves the caret to the end, and precede Changed, so
        // that handlers meet the finished state.
        caret = Math.Min(caretAfter, value.Length);
        if (value != before)
            Changed?.Invoke(value);
    }
}
