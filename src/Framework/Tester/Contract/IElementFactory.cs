using Engine.Interface;

namespace Tervani.Tester;

/// <summary>
/// Makes the elements of a panel. <c>Get…</c> makes one and leaves placing it to the caller; the <c>Add…</c> forms
/// of <see cref="ElementFactoryExtensions"/> do both. A callback runs on every real change, by the tester or by code,
/// and never while its element is made.
/// </summary>
public interface IElementFactory
{
    /// <summary>A factory that builds into a new sub-foldout.</summary>
    IElementFactory GetSubFactory(string name);

    /// <summary>A factory that builds into a given element.</summary>
    IElementFactory GetFactory(Element element);

    Label GetLabel(string? label);

    Button GetButton(string label, Action? callback);

    Toggle GetToggle(string label, Action<bool>? callback, bool defaultValue = false);

    Toggle GetToggle(string label, bool defaultValue, Action<bool>? callback);

    /// <summary>A toggle that is remembered from run to run.</summary>
    Toggle GetToggle(string label, string prefKey, Action<bool>? callback, bool defaultValue = false);

    TextField GetTextField(string textFieldLabel);

    TextField GetTextField(string textFieldLabel, string? initialValue, Action<string>? onChanged);

    /// <summary>A slider from 0 to 1.</summary>
    SliderField GetSlider(string label);

    SliderField GetSlider(string label, float lowValue, float highValue, float currentValue);

    /// <summary>A slider from 0 to 1, or as far beyond as its first value lies.</summary>
    SliderField GetSlider(string label, float defaultValue, Action<float>? callback);

    /// <summary>The same, remembered from run to run.</summary>
    SliderField GetSlider(string label, string prefKey, float defaultValue, Action<float>? callback);

    SliderField GetSlider(string label, float lowValue, float highValue, float currentValue, Action<float>? callback);

    DropdownField GetDropdownField(string label, Action<string>? callback, IEnumerable<string> choices);

    /// <summary>Starts on the first choice if the default is none of them.</summary>
    DropdownField GetDropdownField(
        string label, Action<string>? callback, IEnumerable<string> choices, string? defaultValue);

    DropdownField GetDropdownField(
        string label, Action<string>? callback, IEnumerable<string> choices, int defaultValueIndex);

    FoldoutElement GetSubFoldout(string name);

    /// <summary>A sub-foldout with Cancel and Confirm, for what cannot be undone.</summary>
    FoldoutElement GetConfirmation(string foldoutName, Action? confirmed);

    ValueBox GetCopiableValue(string label, string? value);

    ValueBox GetValueLabel(string label, string? value, bool copyable = false);

    IBoolStatusDisplay GetBoolStatus(string name, bool value);

    IProgressBar GetProgressBar(string name);

    /// <summary>A factory that builds from left to right, after a label unless the name is empty.</summary>
    IElementFactory GetRow(string? name);

    ILogFoldout GetLogFoldout(string? name);

    Element GetRoundedBox();

    /// <summary>The title of the foldout, button, toggle or row that it builds into.</summary>
    string Text { get; set; }

    /// <summary>What it builds into.</summary>
    Element Content { get; }

    /// <summary>Whether its content is a foldout and open.</summary>
    bool IsExpanded { get; set; }

    /// <summary>Whether it and all factories above it are open foldouts.</summary>
    bool IsBranchExpanded { get; }

    /// <summary>Runs whenever the overlay closes: the place to unsubscribe.</summary>
    Action? Destroyed { get; set; }

    IElementFactory? ParentFactory { get; }

    /// <summary>Its content, if that is a foldout.</summary>
    FoldoutElement? Foldout { get; }

    /// <summary>Empties its content. What is not added somewhere again in this frame is destroyed.</summary>
    void Clear();

    void Add(Element element);

    /// <summary>Logs a line under the panel's name; a panel's own factory also shows it at the panel's end.</summary>
    void LogResult(string message);
}
