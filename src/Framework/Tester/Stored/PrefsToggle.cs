/*
 * Ties a check box to a stored boolean, which supplies its first state and receives each later
 * change.
 */
namespace Tervani.Tester;

/// <summary>A toggle that is remembered under its own name.</summary>
public sealed class PrefsToggle : CheckBox
{
    public BoolParam Prefs { get; private set; } = null!;

    public static PrefsToggle Make(string name, bool defaultValue)
    {
        var toggle = Elements.Make<PrefsToggle>(name);
        (toggle.Text, toggle.Prefs) = (name, new BoolParam(name, defaultValue));
        // Set before the handler is attached, so that loading writes nothing back.
        toggle.SetWithoutNotice(toggle.Prefs.Value);
        toggle.Changed += value => toggle.Prefs.Value = value;
        return toggle;
    }
}
