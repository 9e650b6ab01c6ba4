using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The words that the console's lines are filtered by: those of the configuration, and one to type.</summary>
public sealed class StringFilter(IElementFactory factory, ConsoleLineHandlerConfiguration config, string label)
    : FilterSubFoldout(factory)
{
    readonly StringParam customText = new("Custom Filter", "");
    Toggle? useCustom;

    public override string Name => "Preconfigured Filters";

    protected override IEnumerable<string> ActiveWords =>
        useCustom is { IsOn: true } && customText.Value is { Length: > 0 } text
            ? base.ActiveWords.Append(text)
            : base.ActiveWords;

    public override IEnumerable<string> GetFilterOptions() =>
        config.Settings.predefinedFilters.Where(word => !string.IsNullOrEmpty(word));

    public override Element GetVisualElement()
    {
        var content = Build(label, out var options);
        useCustom = options.Add(Factory.GetToggle("Use Custom Filter", _ => RaiseChanged()));
        options.Add(Factory.GetTextField("Custom:", customText.Value, text =>
        {
            customText.Value = text;
            useCustom.SetWithoutNotice(text.Length > 0);
            RaiseChanged();
        }));
        return content;
    }

    // Nothing here calls what follows.

    /// <summary>A switch for a word, off and tied to nothing.</summary>
    public Toggle GetToggleFor(string item) => Factory.GetToggle(item, _ => { });
}
