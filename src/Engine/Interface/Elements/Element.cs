namespace Engine.Interface;

/// <summary>
/// The rectangle of an object in a screen, and the box painted on it. Labels, images and controls are kinds of it.
/// This file holds its style; layout, painting and input have a file each.
/// </summary>
public partial class Element : Component
{
    /// <summary>Class names and <c>key=value</c> pairs, parted by spaces.</summary>
    [Authored] string style = "";

    /// <summary>More of the same, for adding to the style that a template gave.</summary>
    [Authored] string with = "";

    [Cloned] List<string> classes = [];
    [Cloned] Vector2? position, anchorMin, anchorMax, pivot;
    [Cloned] float? width, height;
    Color? color;
    Gradient? fill;
    bool? isTouchable;

    Style computed = new();
    bool isStyleStale = true;
    ControlState ownState;

    /// <summary>What its classes, its state and the values set from code add up to.</summary>
    public ref readonly Style Style
    {
        get
        {
            if (isStyleStale)
                Restyle();
            return ref computed;
        }
    }

    /// <summary>Its own state together with that of the control it lies in.</summary>
    public ControlState State => ownState | (PassesState ? Parent?.State ?? default : default);

    /// <summary>Where its pivot lies from its anchor; in a flow, how far it is shifted from its place.</summary>
    public Vector2 Position { get => position ?? Style.Position; set => position = value; }

    /// <summary>Its size as laid out. Setting it fixes both sides.</summary>
    public Vector2 Size
    {
        get
        {
            LayOutNow();
            return LastSize;
        }
        set => (Width, Height) = (value.X, value.Y);
    }

    public float Width { get => Size.X; set => Override(ref width, value); }
    public float Height { get => Size.Y; set => Override(ref height, value); }

    /// <summary>The top left anchor, in shares of the parent.</summary>
    public Vector2 AnchorMin { get => Style.AnchorMin; set => Override(ref anchorMin, value); }

    /// <summary>The bottom right anchor. Where it differs from the other, the element stretches between them.</summary>
    public Vector2 AnchorMax { get => Style.AnchorMax; set => Override(ref anchorMax, value); }

    /// <summary>Both anchors at one point.</summary>
    public Vector2 Anchor { get => AnchorMin; set => AnchorMin = AnchorMax = value; }

    /// <summary>The point of its own that it is placed by, and scaled and turned about.</summary>
    public Vector2 Pivot { get => Style.Pivot; set => Override(ref pivot, value); }

    /// <summary>The colour of text and plain icons, here and below.</summary>
    public Color Color { get => Style.Color; set => Override(ref color, value); }

    /// <summary>The colour of the box.</summary>
    public Gradient Fill { get => Style.Fill; set => Override(ref fill, value); }

    /// <summary>Multiplied into everything painted here and below.</summary>
    [Authored] public Color Tint { get; set; } = Color.White;

    /// <summary>Whether it takes the presses that land on it.</summary>
    public bool IsTouchable { get => Style.IsTouchable; set => Override(ref isTouchable, value); }

    /// <summary>The classes that every element of this kind begins with.</summary>
    protected virtual string BaseStyle => "";

    private protected virtual bool PassesState => true;

    /// <summary>Adds a class after all others, or takes one away that was added this way.</summary>
    public void SetClass(string name, bool isOn = true)
    {
        if (isOn == HasClass(name))
            return;
        if (isOn)
            classes.Add(name);
        else
            classes.Remove(name);
        MarkStyleStale();
    }

    /// <summary>Whether <see cref="SetClass"/> has added this class.</summary>
    public bool HasClass(string name) => classes.Contains(name);

    /// <summary>Whether it has a class, be it authored or added.</summary>
    public bool IsStyledAs(string name) => HasClass(name) || $"{style} {with}".Split(' ').Contains(name);

    protected internal void SetState(ControlState state, bool isOn)
    {
        var changed = isOn ? ownState | state : ownState & ~state;
        if (changed == ownState)
            return;
        ownState = changed;
        MarkStyleStale();
    }

    public override void Check(Problems problems)
    {
        Theme.Current.Check(style, nameof(style), problems);
        Theme.Current.Check(with, nameof(with), problems);
        var first = Object.Require<Element>();
        problems.Require(first == this, "", $"an object has one element, and here is a {first.GetType().Name} already");
    }

    /// <summary>Its size or the look of its text may have changed.</summary>
    private protected virtual void OnMeasuresChanged() => Invalidate();

    void Override<T>(ref T? field, T value) where T : struct, IEquatable<T>
    {
        if (field is { } old && old.Equals(value))
            return;
        field = value;
        MarkStyleStale();
    }

    void MarkStyleStale()
    {
        isStyleStale = true;
        foreach (var child in children)
            child.MarkStyleStale();
    }

    void Restyle()
    {
        isStyleStale = false;
        var next = Parent?.Style.Inherited() ?? new();
        var state = State;
        ApplyRules(ControlState.None, ref next);
        foreach (var variant in StyleRule.States)
            if ((state & variant) != 0)
                ApplyRules(variant, ref next);
        ApplyOverrides(ref next);

        bool keepsMeasures = next.Measures() == computed.Measures();
        if (next.Sink != computed.Sink)
            BeginSinking(next.Sink);
        computed = next;
        if (!keepsMeasures)
            OnMeasuresChanged();
    }

    void ApplyRules(ControlState state, ref Style target)
    {
        var theme = Theme.Current;
        Apply(theme.Rules(BaseStyle), ref target);
        Apply(theme.Rules(style), ref target);
        Apply(theme.Rules(with), ref target);
        foreach (string name in classes)
            Apply(theme.Rules(name), ref target);

        void Apply(StyleRule[] rules, ref Style target)
        {
            foreach (var rule in rules)
                if (rule.State == state)
                    rule.Apply(ref target);
        }
    }

    void ApplyOverrides(ref Style target)
    {
        target.Width = width is { } givenWidth ? new(givenWidth) : target.Width;
        target.Height = height is { } givenHeight ? new(givenHeight) : target.Height;
        target.IsAnchored |= anchorMin is not null || anchorMax is not null;
        target.AnchorMin = anchorMin ?? target.AnchorMin;
        target.AnchorMax = anchorMax ?? target.AnchorMax;
        target.Pivot = pivot ?? target.Pivot;
        target.Color = color ?? target.Color;
        target.Fill = fill ?? target.Fill;
        target.IsTouchable = isTouchable ?? target.IsTouchable;
    }
}
