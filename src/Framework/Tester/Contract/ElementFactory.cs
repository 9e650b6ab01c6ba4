using Engine.Interface;

namespace Tervani.Tester;

/// <inheritdoc cref="IElementFactory"/>
public class ElementFactory(Element element, IElementFactory? parentFactory) : IElementFactory
{
    const float UnchosenOpacity = 0.4f;

    readonly string? name;
    Action? destroyed;
    bool hearsClosing;

    /// <summary>A factory that builds into a column of its own.</summary>
    public ElementFactory(string? name = null) : this(Elements.Column(), null) => this.name = name;

    private protected ElementFactory(string name, Element element) : this(element, null) => this.name = name;

    public Element Content { get; } = element;

    public IElementFactory? ParentFactory { get; } = parentFactory;

    public FoldoutElement? Foldout => Content as FoldoutElement;

    public virtual string Text
    {
        get => Foldout?.Text ?? (Content as Control)?.Text ?? "";
        set
        {
            Foldout?.Text = value;
            (Content as Control)?.Text = value;
        }
    }

    public bool IsExpanded
    {
        get => Foldout is { IsOpen: true };
        set => Foldout?.IsOpen = value;
    }

    public bool IsBranchExpanded => IsExpanded && ParentFactory?.IsBranchExpanded != false;

    public Action? Destroyed
    {
        get => destroyed;
        set
        {
            destroyed = value;
            if (!hearsClosing)
                Workbench.Current.OverlayClosed += () => Engine.Log.Guard(destroyed);
            hearsClosing = true;
        }
    }

    /// <summary>Where <see cref="LogResult"/> shows its lines.</summary>
    private protected virtual Element? LogTarget => null;

    public IElementFactory GetSubFactory(string name) => GetFactory(GetSubFoldout(name));

    public IElementFactory GetFactory(Element element) => new ElementFactory(element, this);

    public IElementFactory GetRow(string? name) => new RowFactory(name, this);

    public Label GetLabel(string? label) => Elements.Label(label);

    public Button GetButton(string label, Action? callback) => Elements.Button(label, callback);

    public Toggle GetToggle(string label, Action<bool>? callback, bool defaultValue = false)
    {
        var toggle = Elements.Make<CheckBox>(label);
        toggle.Text = label;
        toggle.SetWithoutNotice(defaultValue);
        toggle.Changed += callback;
        return toggle;
    }

    public Toggle GetToggle(string label, bool defaultValue, Action<bool>? callback) =>
        GetToggle(label, callback, defaultValue);

    public Toggle GetToggle(string label, string prefKey, Action<bool>? callback, bool defaultValue = false)
    {
        var stored = new BoolParam(prefKey, defaultValue);
        return GetToggle(label, callback + (value => stored.Value = value), stored.Value);
    }

    public TextField GetTextField(string textFieldLabel) => GetTextField(textFieldLabel, "", null);

    public TextField GetTextField(string textFieldLabel, string? initialValue, Action<string>? onChanged)
    {
        var field = Elements.Field<TextField>("TesterTextField", textFieldLabel);
        field.SetWithoutNotice(initialValue ?? "");
        field.Changed += onChanged;
        return field;
    }

    public SliderField GetSlider(string label) => GetSlider(label, 0, 1, 0);

    public SliderField GetSlider(string label, float lowValue, float highValue, float currentValue) =>
        GetSlider(label, lowValue, highValue, currentValue, null);

    public SliderField GetSlider(string label, float defaultValue, Action<float>? callback) =>
        GetSlider(label, Math.Min(defaultValue, 0), Math.Max(defaultValue, 1), defaultValue, callback);

    public SliderField GetSlider(string label, string prefKey, float defaultValue, Action<float>? callback)
    {
        var stored = new FloatParam(prefKey, defaultValue);
        return GetSlider(label, stored.Value, (value => stored.Value = value) + callback);
    }

    public SliderField GetSlider(
        string label, float lowValue, float highValue, float currentValue, Action<float>? callback)
    {
        var slider = Elements.Field<SliderField>("TesterSlider", label);
        slider.SetRange(lowValue, highValue);
        slider.SetWithoutNotice(currentValue);
        slider.Changed += callback;
        return slider;
    }

    public DropdownField GetDropdownField(string label, Action<string>? callback, IEnumerable<string> choices) =>
        GetDropdownField(label, callback, choices, 0);

    public DropdownField GetDropdownField(
        string label, Action<string>? callback, IEnumerable<string> choices, string? defaultValue)
    {
        string[] texts = [.. choices];
        return GetDropdownField(label, callback, texts, Math.Max(0, Array.IndexOf(texts, defaultValue)));
    }

    public DropdownField GetDropdownField(
        string label, Action<string>? callback, IEnumerable<string> choices, int defaultValueIndex)
    {
        var field = Elements.Field<DropdownField>("TesterDropdown", label);
        field.Choices = [.. choices];
        field.Index = defaultValueIndex;
        field.OnChosen(callback);
        return field;
    }

    public FoldoutElement GetSubFoldout(string name) => Elements.Foldout(name, UIStyles.SubFoldout);

    public FoldoutElement GetConfirmation(string foldoutName, Action? confirmed)
    {
        var foldout = GetSubFoldout(foldoutName);
        foldout.Body.SetClass(UIStyles.RowClass);
        foldout.Add(GetButton("Cancel", () => foldout.IsOpen = false).WithClass(UIStyles.CancelButton));
        foldout.Add(GetButton("Confirm", confirmed).WithClass(UIStyles.ConfirmButton));
        return foldout;
    }

    public ValueBox GetCopiableValue(string label, string? value) => GetValueLabel(label, value, copyable: true);

    public ValueBox GetValueLabel(string label, string? value, bool copyable = false) =>
        ValueBox.Make(label, value, copyable);

    public IBoolStatusDisplay GetBoolStatus(string name, bool value) => new BoolStatusDisplay(name, value);

    public IProgressBar GetProgressBar(string name) => new ProgressBar(this, name);

    public ILogFoldout GetLogFoldout(string? name) => new LogFoldout(this, name, startOpen: false);

    public Element GetRoundedBox() => Elements.Column().WithClass(UIStyles.RoundedBox);

    /// <summary>A row that names a flag with its value, and has a button for each of the two.</summary>
    public Element GetOnOffToggle(string parameterName, bool defaultValue, Action? onAction, Action? offAction)
    {
        var row = GetRow(parameterName);
        var on = GetButton("On", onAction).WithClass(UIStyles.OnClass);
        var off = GetButton("Off", offAction).WithClass(UIStyles.OffClass);
        on.Clicked.Add(() => Show(true));
        off.Clicked.Add(() => Show(false));
        row.Add(on);
        row.Add(off);
        Show(defaultValue);
        return row.Content;

        void Show(bool isOn)
        {
            (on.Opacity, off.Opacity) = isOn ? (1f, UnchosenOpacity) : (UnchosenOpacity, 1f);
            row.Text = $"{parameterName} : {isOn}";
        }
    }

    public void Clear() => Content.Clear();

    public void Add(Element element) => Content.Add(element);

    /// <summary>Appends the content of another factory.</summary>
    public void Add(IElementFactory factory) => Add(factory.Content);

    public void LogResult(string message)
    {
        LogTarget?.Add(GetLabel(message));
        Engine.Log.Info($"[{name}] {message}");
    }

    // Nothing here calls what follows.

    /// <summary>A label in the look of a value's description.</summary>
    public Label GetValueLabel(string name) => GetLabel(name).WithClass(UIStyles.ValueDescriptionClass);

    /// <inheritdoc cref="GetOnOffToggle"/>
    public Element AddOnOffToggle(string foldoutName, bool defaultValue, Action? onAction, Action? offAction) =>
        Content.Add(GetOnOffToggle(foldoutName, defaultValue, onAction, offAction));
}
