namespace Engine.Interface;

/// <summary>A scroll view of any number of rows, of which only those in view exist.</summary>
public sealed class VirtualList : ScrollView
{
    /// <summary>Kept beyond both edges, so that the keyboard's focus always finds a next row.</summary>
    const int SpareRows = 1;

    /// <summary>What each row is made from.</summary>
    [Authored] Template row = null!;

    readonly Dictionary<int, Element> shown = [];
    readonly Stack<Element> spare = [];
    float[] tops = [0];
    Action<int, SceneObject>? bind;
    int first, end;

    /// <summary>How many rows it has.</summary>
    public int Count => tops.Length - 1;

    /// <summary>
    /// Replaces its rows. <paramref name="bindRow"/> fills an object with a row whenever that comes into view.
    /// </summary>
    public void Show(int count, Func<int, float> heightOf, Action<int, SceneObject> bindRow)
    {
        Keep(0, 0);
        (tops, bind) = (new float[count + 1], bindRow);
        for (int i = 0; i < count; i++)
            tops[i + 1] = tops[i] + heightOf(i) + Style.Gap.Y;
        Invalidate();
    }

    protected override void LateStep()
    {
        if (Count > 0)
            Keep(Math.Max(0, RowAt(Offset) - SpareRows), Math.Min(Count, RowAt(Offset + Box.Size.Y) + 1 + SpareRows));
    }

    private protected override float ArrangeContent(Rect area) => Math.Max(0, tops[^1] - Style.Gap.Y);

    int RowAt(float y) => Array.BinarySearch(tops, y) is var found && found >= 0 ? found : ~found - 1;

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
        for (int i = first; i < end; i++)
            if (!shown.ContainsKey(i))
                shown[i] = Place(spare.Count > 0 ? spare.Pop() : row.Spawn(Object).Require<Element>(), i);
    }

    Element Place(Element element, int index)
    {
        element.SetClass("virtual-row");
        element.Height = tops[index + 1] - tops[index] - Style.Gap.Y;
        element.Position = new(0, Style.Padding.Top + tops[index]);
        element.Object.SetActive(true);
        bind!(index, element.Object);
        return element;
    }
}
