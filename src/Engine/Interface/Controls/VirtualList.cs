namespace Engine.Interface;

/// <summary>A scroll view of any number of rows, of which only those in view exist.</summary>
public sealed class VirtualList : ScrollView
{
    /// <summary>Kept beyond both edges, so that the keyboard's focus always finds a next row.</summary>
    const int SpareRows = 1;

    /// <summary>Rows that turn out higher or lower than guessed change which rows are in view.</summary>
    const int MostPasses = 4;

    /// <summary>What each row is made from.</summary>
    [Authored] Template row = null!;

    /// <summary>Whether the heights given are only guesses, and a row in view is as high as its content.</summary>
    [Authored] bool measuresRows;

    readonly Dictionary<int, Element> shown = [];
    readonly Stack<Element> spare = [];
    readonly List<float> tops = [0];
    Action<int, SceneObject>? bind;
    int first, end;
    float boundForWidth;
    bool areRowsStale, haveRowsMoved, goesToEnd;

    /// <summary>A row has another height than was guessed: its index, and the better guess for next time.</summary>
    public event Action<int, float>? Measured;

    /// <summary>How many rows it has.</summary>
    public int Count => tops.Count - 1;

    /// <summary>
    /// Replaces its rows. <paramref name="bindRow"/> fills an object with a row whenever that comes into view.
    /// </summary>
    public void Show(int count, Func<int, float> heightOf, Action<int, SceneObject> bindRow)
    {
        Keep(Math.Min(first, count), Math.Min(end, count));
        (bind, areRowsStale) = (bindRow, true);
        tops.RemoveRange(1, Count);
        float gap = Style.Gap.Y;
        for (int i = 0; i < count; i++)
            tops.Add(tops[i] + heightOf(i) + gap);
        Invalidate();
    }

    /// <summary>Has the last row in view at the end of this frame, however high the rows turn out.</summary>
    public void ScrollToEnd() => goesToEnd = true;

    protected override void LateStep()
    {
        if (areRowsStale)
            LayOutNow();
        areRowsStale |= measuresRows && boundForWidth != Box.Size.X;
        boundForWidth = Box.Size.X;
        for (int pass = 0; Count > 0 && pass < MostPasses && (pass == 0 || haveRowsMoved); pass++)
        {
            haveRowsMoved = false;
            if (goesToEnd)
                Offset = float.MaxValue;
            FillView();
        }
        (goesToEnd, areRowsStale) = (false, false);
    }

    private protected override float ArrangeContent(Rect area) => Math.Max(0, tops[^1] - Style.Gap.Y);

    int RowAt(float y) => tops.BinarySearch(y) is var found && found >= 0 ? found : ~found - 1;

    float HeightOf(int index) => tops[index + 1] - tops[index] - Style.Gap.Y;

    void FillView()
    {
        Keep(Math.Max(0, RowAt(Offset) - SpareRows), Math.Min(Count, RowAt(Offset + Box.Size.Y) + 1 + SpareRows));
        for (int i = first; i < end; i++)
        {
            bool isNew = !shown.TryGetValue(i, out var element);
            element ??= shown[i] = spare.Count > 0 ? spare.Pop() : row.Spawn(Object).Require<Element>();
            if (isNew || areRowsStale)
                Bind(element, i);
            element.Position = new(0, Style.Padding.Top + tops[i]);
        }
        areRowsStale = false;
    }

    /// <summary>Puts away the rows outside a range.</summary>
    void Keep(int from, int to)
    {
        for (int i = first; i < end; i++)
        {
            if ((i < from || i >= to) && shown.Remove(i, out var element))
            {
                element.Object.SetActive(false);
                spare.Push(element);
            }
        }
        (first, end) = (from, to);
    }

    void Bind(Element element, int index)
    {
        element.SetClass("virtual-row");
        element.Height = HeightOf(index);
        element.Object.SetActive(true);
        bind!(index, element.Object);
        if (!measuresRows)
            return;

        float height = element.ContentHeight(Box.Size.X - element.Style.Inset.Total.X);
        float growth = height - HeightOf(index);
        if (Math.Abs(growth) < 0.5f)
            return;
        for (int i = index + 1; i < tops.Count; i++)
            tops[i] += growth;
        (element.Height, haveRowsMoved) = (height, true);
        Measured?.Invoke(index, height);
    }
}
