namespace Tervani.Tester;

/// <summary>For a component that wants a slider in the panel "Custom Params".</summary>
public interface ICustomParameter
{
    string ParameterName { get; }

    float Value { get; set; }

    (float Min, float Max) Range { get; }

    /// <summary>The object it belongs to; every component has it already.</summary>
    SceneObject Object { get; }
}
