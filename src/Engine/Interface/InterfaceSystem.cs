namespace Engine.Interface;

/// <summary>
/// Knows every canvas: gives them the pointer and the keys before the world sees those, and paints them.
/// </summary>
public sealed class InterfaceSystem : WorldSystem
{
    readonly List<Canvas> canvases = [];
    readonly List<Modal> modals = [];
    readonly List<Element> hits = [];
    InterfaceMesh? mesh;
    Painter? painter;
    bool isGameDeaf;

    public InterfaceSystem() => (Pointer, Keyboard) = (new PointerRouter(this), new KeyboardFocus(this));

    /// <summary>
    /// Paints over the world and its panels, under all screens, in units: for what is not an element.
    /// </summary>
    public event Action<Painter>? PaintingUnderScreens;

    internal event Action<Control>? Clicked;

    public override Phase Phase => Phase.Input;

    internal PointerRouter Pointer { get; }
    internal KeyboardFocus Keyboard { get; }
    internal Signal Escaped { get; } = new();
    internal Modal? TopModal { get; private set; }
    internal IReadOnlyList<Canvas> Canvases => canvases;

    public override void Step()
    {
        LayOut();
        FindTopModal();
        Pointer.Step();
        Keyboard.Step();
        if ((TopModal is not null || Escaped.IsHeard) && Input.Take(Key.Escape))
            (TopModal?.Escaped ?? Escaped).Raise();
        if (isGameDeaf)
            World.Current.InputFeed.Mute();
    }

    /// <summary>The whole interface as it is now: panels in the world from far to near, then the screens.</summary>
    public InterfaceMesh Paint()
    {
        mesh ??= new InterfaceMesh();
        painter ??= new Painter(mesh);
        LayOut();
        PaintAll(painter, mesh);
        if (mesh.Glyphs.IsFull)
        {
            mesh.Glyphs.Clear();
            PaintAll(painter, mesh);
        }
        return mesh;
    }

    internal void Add(Canvas canvas, Scope scope)
    {
        canvases.Add(canvas);
        scope.Add(() => canvases.Remove(canvas));
    }

    internal void Add(Modal modal, Scope scope)
    {
        modals.Add(modal);
        scope.Add(() => modals.Remove(modal));
    }

    /// <summary>Puts letters into the atlas as a screen would show them. Without a picture there is none.</summary>
    internal void Prewarm(ReadOnlySpan<Letter> letters)
    {
        if (mesh is null) return;
        foreach (ref readonly var letter in letters)
            for (int phase = 0; phase < GlyphAtlas.Phases && letter.Character is not (' ' or '\n'); phase++)
                mesh.Glyphs.Get(
                    new(letter.Font, letter.Glyph, Painter.GlyphPixels(letter.Size, Canvas.ScreenDensity), phase));
    }

    internal void Announce(Control control) => Clicked?.Invoke(control);

    internal void Cast(Vector2 pixel, List<Element> into, bool worldOnly = false)
    {
        into.Clear();
        for (int i = canvases.Count - 1; i >= 0; i--)
            if ((!worldOnly || canvases[i] is WorldPanel) && canvases[i].PointAt(pixel) is { } point)
                canvases[i].Cast(point, pixel, GroupState.Of(canvases[i].Object), into);
    }

    internal Element? TopmostAt(Vector2 pixel, bool worldOnly = false)
    {
        Cast(pixel, hits, worldOnly);
        return hits.Count > 0 ? hits[0] : null;
    }

    internal void LayOut()
    {
        // An insertion sort: stable, and free when nothing has changed.
        for (int i = 1; i < canvases.Count; i++)
            for (int j = i; j > 0 && Depth(canvases[j - 1]) > Depth(canvases[j]); j--)
                (canvases[j - 1], canvases[j]) = (canvases[j], canvases[j - 1]);
        for (int i = 0; i < canvases.Count; i++)
            canvases[i].LayOut();
    }

    static float Depth(Canvas canvas) => canvas is WorldPanel panel ? -10_000 - panel.Distance : canvas.Order;

    void FindTopModal()
    {
        (TopModal, isGameDeaf) = (null, false);
        foreach (var modal in modals)
        {
            modal.Update();
            isGameDeaf |= modal is { IsOpen: true, Deafens: true };
            if (modal.IsOpen && (TopModal is null || modal.Rank.CompareTo(TopModal.Rank) >= 0))
                TopModal = modal;
        }
    }

    void PaintAll(Painter with, InterfaceMesh into)
    {
        into.Clear();
        int next = 0;
        for (; next < canvases.Count && canvases[next] is WorldPanel; next++)
            Paint(canvases[next], with);
        with.Begin(null, Canvas.ScreenDensity);
        PaintingUnderScreens?.Invoke(with);
        for (; next < canvases.Count; next++)
            Paint(canvases[next], with);
    }

    static void Paint(Canvas canvas, Painter with)
    {
        with.Begin(canvas as WorldPanel, canvas.Density);
        canvas.Paint(with, GroupState.Of(canvas.Object));
    }
}
