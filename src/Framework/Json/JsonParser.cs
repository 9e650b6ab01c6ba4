/*
 * Parses text with one cursor that only moves forward. ReadContainer takes one token a turn and
 * remembers the pending key and whether a value is due; ReadNested calls it again for each inner
 * bracket, and ReadScalar takes the rest. The outermost call is a container around the root: it
 * returns the root as soon as that is read, and so ignores what follows it. A text that ends early
 * is no error; the loops stop and the finished entries are returned.
 */
using System.Globalization;
using System.Text;

namespace Tervani;

/// <summary>Reads JSON text into a tree, in one pass.</summary>
sealed class JsonParser
{
    /// <summary>Everything that walks a tree recurses, so no text may make one deeper than this.</summary>
    const int DeepestNesting = 256;

    /// <summary>
    /// Counted for each parsed text, so a long list of bad words cannot flood the log.
    /// </summary>
    const int MostComplaints = 100;
    const int ExcerptLead = 10, ExcerptLength = 30;

    readonly string text;
    readonly StringBuilder buffer = new();
    /// <summary>
    /// The last string that ReadUntil returned, kept for reuse.
    /// </summary>
    string lastRead = "";
    int position;
    int complaints;

    JsonParser(string text) => this.text = text;

    /// <summary>
    /// Tests with &gt;= because ReadQuoted and ReadCodeUnit may step past the end of a text that
    /// breaks off.
    /// </summary>
    bool IsAtEnd => position >= text.Length;

    public static PropertyTree ParseJsonToPropertyTree(string? json) =>
        new JsonParser(json ?? "").ReadContainer(isArray: false, depth: 0);

    /// <summary>Reads from behind an opening bracket to behind its closing one, or to the end of the text.</summary>
    PropertyTree ReadContainer(bool isArray, int depth)
    {
        var tree = new PropertyTree();
        var (index, isFirst) = (0, true);
        // An array starts with key "0" and a value due; an object first needs a key and a colon.
        var (key, isValueDue) = isArray ? ("0", true) : ((string?)null, false);
        for (; SkipBlanks(); isFirst = false)
        {
            var next = text[position];
            if (next is ',' or '}' or ']')
            {
                // In [1,] the comma makes a value due, so the bracket behind it throws, while in
                // [] nothing has been read yet and it passes. This is an ArgumentException, which
                // a catch for InvalidJsonFormatException does not see.
                if (isValueDue && !isFirst) throw new ArgumentException($"{Place()}: Read an empty value.");
                position++;
                if (next != ',') return Closed(tree, next);
                (key, isValueDue) = isArray ? ((++index).ToString(), true) : (null, false);
            }
            else if (next is '{' or '[' && (key is not null || depth == 0))
            {
                var inner = ReadNested(depth);
                // Without a key this can only be the root, at depth 0.
                if (key is null) return inner;
                // Array keys come from the counter and cannot repeat, so only object keys are
                // checked. Clearing the key afterwards makes a second value without a comma a
                // stray character.
                tree.AddPropertyTree(isArray ? key : Unused(key, tree), inner);
                (key, isValueDue) = (null, false);
            }
            else if (next == ':')
            {
                // An empty key "" is refused like a missing one.
                if (string.IsNullOrEmpty(key)) throw Fault("Read a ':' character, but there is no key before it.");
                position++;
                isValueDue = true;
            }
            else if (isValueDue)
            {
                // Null means that the text is over, so the entry is dropped and the loop ends.
                if (ReadScalar() is { } scalar) tree.Put(isArray ? key! : Unused(key!, tree), scalar);
                (key, isValueDue) = (null, false);
            }
            else key = next == '"' && key is null && !isArray ? ReadQuoted() : throw Stray();
        }
        return tree;
    }

    static PropertyTree Closed(PropertyTree tree, char bracket)
    {
        // The layout is what later tells a list from a dictionary when the wanted type is just
        // object.
        tree.HasSequentialLayout = bracket == ']';
        return tree;
    }

    static string Unused(string key, PropertyTree tree) => tree.HasOwnKey(key)
        ? throw new ArgumentException($"An item with the same key has already been added. Key: {key}")
        : key;

    /// <summary>
    /// Steps over the opening bracket, because ReadContainer starts behind it. The root is level 1,
    /// so level 256 is still read and level 257 throws.
    /// </summary>
    PropertyTree ReadNested(int depth) => depth < DeepestNesting
        ? ReadContainer(isArray: text[position++] == '[', depth + 1)
        : throw Fault($"Containers are nested more than {DeepestNesting} deep.");

    /// <summary>
    /// Reads up to the separator behind a value. Null if the text ends first: the value may be cut off.
    /// </summary>
    JsonProperty? ReadScalar()
    {
        var isQuoted = text[position] == '"';
        var value = isQuoted ? ReadQuoted() : ReadWord();
        var isNumber = !isQuoted && JsonUtility.IsValidJsonNumber(value);
        // Moves to the separator without consuming it, since ReadContainer acts on it. A digit
        // after a number is refused, so 1 2 throws instead of giving 1.
        for (; SkipBlanks() && !IsSeparator(text[position]); position++)
        {
            if (text[position] is '{' or '[') throw Stray();
            if (text[position] == '"' || (isNumber && char.IsAsciiDigit(text[position])))
                throw Fault("Read a '\"' character, but currently parsing unenquoted value, this is not allowed!");
        }
        // In {"a":12 the number might have gone on, so it is not trusted without a separator
        // behind it.
        if (IsAtEnd) return null;
        return new JsonProperty(
            value, isQuoted ? JsonObjectType.String : isNumber ? JsonObjectType.Number : KindOf(value));
    }

    static bool IsSeparator(char character) => character is ',' or '}' or ']';

    /// <summary>
    /// Sees only unquoted words that are no numbers. Case matters: True is logged and kept as a
    /// String, which is written back in quotes.
    /// </summary>
    JsonObjectType KindOf(string word)
    {
        if (word is "true" or "false") return JsonObjectType.Boolean;
        if (word == JsonProperty.NullText) return JsonObjectType.Null;
        if (complaints++ < MostComplaints)
            Log.ErrorFormat("The value {0} is not a proper unescaped value in JSON. This will throw exceptions in "
                + "future updates", word);
        return JsonObjectType.String;
    }

    string ReadQuoted()
    {
        position++;
        var content = ReadUntil(static character => character == '"');
        position++;
        return content;
    }

    string ReadWord() => ReadUntil(static character =>
        IsSeparator(character) || char.IsWhiteSpace(character) || character is '"' or '{' or '[');

    /// <summary>
    /// Leaves the cursor on the character that ended the run; the caller decides whether to step
    /// over it.
    /// </summary>
    string ReadUntil(Func<char, bool> isEnd)
    {
        buffer.Clear();
        while (!IsAtEnd && !isEnd(text[position]))
        {
            var character = text[position++];
            // ReadEscape consumes the character behind the backslash, so an escaped quote never
            // reaches isEnd and does not close the text.
            buffer.Append(character == '\\' && !IsAtEnd ? ReadEscape() : character);
        }

        // The longest lists repeat one short value, and are then spared a string for each.
        return buffer.Equals(lastRead.AsSpan()) ? lastRead : lastRead = buffer.ToString();
    }

    char ReadEscape() => text[position++] switch
    {
        ('"' or '\\' or '/') and var same => same,
        'b' => '\b',
        'f' => '\f',
        'n' => '\n',
        'r' => '\r',
        't' => '\t',
        'u' => ReadCodeUnit(),
        var other => throw new InvalidJsonFormatException(
            $"The incoming character '{other}' ({(int)other}) is not a valid escaped character!"),
    };

    char ReadCodeUnit()
    {
        const int length = 4;
        position += length;
        // The text ends within the digits. The cursor is now past the end, so the default returned
        // here goes into a value that ReadScalar drops.
        if (position > text.Length) return default;
        var digits = text.AsSpan(position - length, length);
        return ushort.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var unit)
            ? (char)unit
            : throw new InvalidJsonFormatException(
                $"The incoming unicode sequence '0x{digits}' can not be parsed to an integer!");
    }

    /// <summary>False at the end of the text.</summary>
    bool SkipBlanks()
    {
        while (!IsAtEnd && char.IsWhiteSpace(text[position])) position++;
        return !IsAtEnd;
    }

    /// <summary>
    /// Needs the cursor to be on a character of the text, because it quotes it.
    /// </summary>
    InvalidJsonFormatException Stray() => Fault(
        $"Read a '{text[position]}' character, but because currently not parsing neither key, nor value, "
        + "this is not allowed.");

    InvalidJsonFormatException Fault(string what) => new($"{Place()}: {what}");

    string Place()
    {
        // The excerpt starts up to 10 characters before the cursor: at position 50 it shows 40 to
        // 69, or less if the text ends sooner.
        var start = Math.Max(0, position - ExcerptLead);
        return $"JSON error at '{position}' '{text.AsSpan(start, Math.Min(ExcerptLength, text.Length - start))}'";
    }
}
