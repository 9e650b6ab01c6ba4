/*
 * Looks up the parameters once, when the panel is filled, and binds a captioned slider to each;
 * one that appears later has no slider until the content is built again.
 */
namespace Tervani.Tester;

/// <summary>A slider for each number that a component of the loaded scenes offers.</summary>
[DefaultVisibility(false)]
public sealed class CustomParameters : ITesterGUIFoldout
{
    public string Name => "Custom Params";

    public void FillContent(IElementFactory factory)
    {
        var parameters = World.All<ICustomParameter>();
        if (parameters.Count == 0)
        {
            factory.AddLabel("No custom parameter listeners found \n Add ParameterReceiver to the scene");
            factory.Content.IsDisplayed = false;
        }
        foreach (var parameter in parameters)
        {
            factory.AddLabel($"[{parameter.Object.Name}] {parameter.ParameterName}");
            (float min, float max) = parameter.Range;
            // The loop variable is new in each round, so every slider writes to its own parameter.
            factory.AddSlider("", min, max, parameter.Value, value => parameter.Value = value)
                .Number.IsDisplayed = false;
        }
    }
}
