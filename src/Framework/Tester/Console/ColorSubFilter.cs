/*
 * Offers the configured colour presets as toggles and copies each toggle's state into its preset's
 * enabled flag. ConsoleLineHandler reads those flags when it colours a row.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The switches of the presets that colour the console's lines by a word in them.</summary>
public sealed class ColorSubFilter(IElementFactory factory, ConsoleLineHandlerConfiguration config)
    : FilterSubFoldout(factory)
{
    public override string Name => "Custom colors";

    List<ColorFilterConfiguration> Presets => config.Settings.colorFilters;

    public override IEnumerable<string> GetFilterOptions() => Presets.Select(preset => preset.filterString);

    public override Element GetVisualElement()
    {
        // Without presets there is nothing to switch, so two labels saying so take the place of
        // the options.
        if (Presets.Count > 0)
            return base.GetVisualElement();
        var content = Factory.GetSubFoldout(Name);
        content.Add(Factory.GetLabel("No color filtering presets found."));
        content.Add(Factory.GetLabel("Please add color filters in config node"));
        return content;
    }

    protected override Toggle MakeOption(string option)
    {
        // The option must be a text that GetFilterOptions gave, as First throws when no preset has
        // it.
        var preset = Presets.First(candidate => candidate.filterString == option);
        var toggle = base.MakeOption(option).WithClass("swatched");
        toggle.Add(Elements.Make<Element>("Swatch").WithClass("swatch")).Fill = (Color)preset.color;
        toggle.Changed += isOn => preset.enabled = isOn;
        // The handler above hears only of later changes, so the starting state is copied once
        // here.
        preset.enabled = toggle.IsOn;
        return toggle;
    }
}
