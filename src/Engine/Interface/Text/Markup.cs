/*
 * Turns a text into Letters, in the list that the caller passes to Read. The pen is a Letter that
 * holds the current look: tags change it, and every character or icon is added as a copy of it
 * with its own glyph and advance. Stacks remember the colours and sizes to return to when a tag
 * closes. Read resets all of this state except the reported characters, so one instance can serve
 * many texts, one after another.
 */
using System.Globalization;
using System.Text;

namespace Engine.Interface;

/// <summary>Reads a text and its tags into letters. A tag that it does not know stays text.</summary>
sealed class Markup
{
    /// <summary>
    /// In ems, like IconRoom: they are multiplied by the pen's size when used.
    /// </summary>
    const float IconGap = 0.38f, BorrowedMargin = 0.16f;

    /// <summary>The room of every icon within a text, so that the words after them begin in one line.</summary>
    const float IconRoom = 1.25f;

    readonly Stack<Color?> colors = [];
    readonly Stack<float> sizes = [];
    /// <summary>
    /// Kept from one text to the next, so a missing character is warned of once, not at each Read.
    /// </summary>
    readonly HashSet<int> reported = [];
    List<Letter> letters = [];
    Letter pen;
    FontWeight baseFont;

    public void Read(string text, Sprite? icon, bool isPlain, in Style style, List<Letter> into)
    {
        (letters, baseFont, pen) = (into, style.Font, new Letter { Font = style.Font, Size = style.TextSize });
        letters.Clear();
        colors.Clear();
        sizes.Clear();
        // An icon without text gets no gap, which would otherwise widen it on one side.
        if (icon is not null && !style.IsIconLast)
            AddIcon(icon, gap: text.Length > 0 ? IconGap : 0);

        for (ReadOnlySpan<char> rest = style.IsTitle ? TitleCase.Of(text) : text; !rest.IsEmpty;)
        {
            // Without a closing '>' or a known tag, the '<' is added as a plain character and
            // reading goes on right behind it, so '<3' appears as written.
            int close = rest[0] == '<' && !isPlain ? rest.IndexOf('>') : -1;
            if (close > 0 && ApplyTag(rest[1..close]))
            {
                rest = rest[(close + 1)..];
                continue;
            }
            // Decoding by rune keeps a surrogate pair together as one character; a broken one
            // yields a replacement character and still moves on.
            Rune.DecodeFromUtf16(rest, out var rune, out int length);
            Add((style.IsCapitals ? Rune.ToUpperInvariant(rune) : rune).Value, text);
            rest = rest[length..];
        }
        if (icon is not null && style.IsIconLast)
        {
            // The space sets the icon apart and also gives TextBlock a place to break the line.
            Add(' ', text);
            AddIcon(icon);
        }
    }

    bool ApplyTag(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case "b": pen.Font = FontWeight.Heavy; break;
            // Bold has no stack: the first closing tag returns to the style's font, however many
            // were opened.
            case "/b": pen.Font = baseFont; break;
            case "i" or "/i": pen.IsItalic = tag is "i"; break;
            case "s" or "/s": pen.IsStruck = tag is "s"; break;
            case "br": letters.Add(pen with { Character = '\n' }); break;
            case "lt": Add('<', "<lt>"); break;
            case "/color": pen.Color = colors.TryPop(out var color) ? color : null; break;
            // A closing tag too many leaves the size alone, whereas one for colour falls back to
            // the label's.
            case "/size": pen.Size = sizes.TryPop(out float size) ? size : pen.Size; break;
            default:
                int equals = tag.IndexOf('=');
                return equals > 0 && ApplyTag(tag[..equals], tag[(equals + 1)..].Trim('"'));
        }
        return true;
    }

    /// <summary>
    /// A value that cannot be read fails its guard and ends in the default case, so the whole tag
    /// stays visible as text.
    /// </summary>
    bool ApplyTag(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        switch (name)
        {
            case "color" when Theme.Current.TryColor(value.ToString(), out var color):
                colors.Push(pen.Color);
                pen.Color = color;
                return true;
            case "size" when float.TryParse(value.TrimEnd('%'), CultureInfo.InvariantCulture, out float size):
                sizes.Push(pen.Size);
                // A percentage is of the current size, so nested tags multiply: 150% within 150%
                // of 20 gives 45. The last character exists, since an empty value would not have
                // parsed.
                pen.Size = value[^1] == '%' ? pen.Size * size / 100 : size;
                return true;
            case "icon" when Sprite.TryParse(value.ToString(), null, out var icon):
                // Half of the spare room goes to each side: an icon 0.75 em wide gets margins of
                // 0.25, and one wider than the room gets none.
                AddIcon(icon, MathF.Max(0, IconRoom - WidthOf(icon)) / 2);
                return true;
            case "key" when KeyBindings.Of(value.ToString()) is not Key.None and var key:
                foreach (var letter in Input.LabelOf(key)) Add(letter, "<key>");
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The gap adds to the advance but not to the margin, so it falls behind the icon only. At size
    /// 20, an icon 1 em wide with a gap of 0.38 advances by 27.6.
    /// </summary>
    void AddIcon(Sprite icon, float margin = 0, float gap = 0) => letters.Add(pen with
    {
        Icon = icon,
        Margin = margin * pen.Size,
        Advance = (WidthOf(icon) + 2 * margin + gap) * pen.Size,
    });

    /// <summary>
    /// In ems; TextBlock draws the icon with the same product, so the two must change together.
    /// </summary>
    static float WidthOf(Sprite icon) => icon.Aspect * icon.InlineHeight;

    const int DirectHit = 0x1F3AF, Bullseye = 0xF140;

    /// <summary>What is drawn for the few characters that none of the fonts has.</summary>
    static int LookAlike(int character) => character switch
    {
        '\t' => ' ',
        '〖' => '[',
        '〗' => ']',
        DirectHit => Bullseye,
        _ => character,
    };

    void Add(int character, string text)
    {
        // A carriage return is dropped, so a Windows line end makes one break. The break itself
        // has no glyph or advance.
        if (character is '\n' or '\r')
        {
            if (character == '\n')
                letters.Add(pen with { Character = '\n' });
            return;
        }

        // The text faces have no arrows, checks or stars; the icon font answers to those characters.
        foreach (var font in (ReadOnlySpan<FontWeight>)[pen.Font, FontWeight.Icons, FontWeight.Tester])
        {
            Typeface face = Typeface.Of(font);
            // The first font with a glyph wins. The letter keeps the character as written, even
            // where a look-alike is drawn.
            int glyph = face.Find(LookAlike(character));
            if (glyph == 0)
                continue;

            // Its glyphs have no room at their sides, and would touch the letters there.
            float margin = font == FontWeight.Icons ? BorrowedMargin * pen.Size : 0;
            var letter = pen with { Character = character, Glyph = glyph, Font = font, Margin = margin };
            letters.Add(letter with { Advance = face.Advance(glyph) * pen.Size + 2 * margin });
            return;
        }
        // The character leaves no letter behind, not even an empty space.
        if (reported.Add(character))
            EngineLog.Warning($"No font has a glyph for U+{character:X4} in \"{text}\"");
    }
}
