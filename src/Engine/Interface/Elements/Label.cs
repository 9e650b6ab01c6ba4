namespace Engine.Interface;

/// <summary>A text, with an icon before it if wanted.</summary>
public class Label : Element
{
    /// <summary>The directions in which the letters are painted again, to outline them.</summary>
    const int OutlineSides = 8;

    readonly TextBlock block = new();
    bool isBlockStale = true;

    /// <summary>What it says, with tags.</summary>
    [Authored] public string Text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>Stands before the text.</summary>
    [Authored] public Sprite? Icon { get; set => Change(ref field, value); }

    /// <summary>Whether tags are shown as they are written: for anything that a player typed.</summary>
    [Authored] public bool Plain { get; set => Change(ref field, value); }

    private protected TextBlock Block
    {
        get
        {
            ref readonly var style = ref Style;
            if (isBlockStale)
                block.Set(Text, Icon, Plain, style);
            isBlockStale = false;
            return block;
        }
    }

    private protected virtual Rect TextArea => Area.Inside(Style.Padding);

    /// <summary>A player's words, made safe to stand between tags: none of their own is obeyed.</summary>
    public static string Literal(string words) => words.Replace("<", "<lt>");

    /// <summary>Has these characters rasterised in its style now, so that their first showing costs nothing.</summary>
    public void Prewarm(string characters)
    {
        var sample = new TextBlock();
        sample.Set(characters, null, isPlain: true, Style);
        World.Local<InterfaceSystem>().Prewarm(sample.Letters);
    }

    protected override Vector2? MeasureContent(float width) =>
        Vector2.Max(Block.Fit(width, Style), base.MeasureContent(width) ?? Vector2.Zero);

    protected override void PaintContent(Painter painter)
    {
        var (width, color) = Style.Outline;
        for (int side = 0; width > 0 && side < OutlineSides; side++)
        {
            var (y, x) = MathF.SinCos(MathF.Tau * side / OutlineSides);
            Block.Paint(painter, TextArea.Moved(width * x, width * y), Style, color);
        }
        Block.Paint(painter, TextArea, Style, Style.Color);
    }

    private protected override void OnMeasuresChanged()
    {
        isBlockStale = true;
        base.OnMeasuresChanged();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        OnMeasuresChanged();
    }
}
