namespace Tervani.Tester;

/// <summary>Shows or hides one panel.</summary>
public sealed class FoldoutVisibilityPreference
{
    /// <summary>The name of the panel's class, without its namespace.</summary>
    public string foldoutName = "";

    public bool enabled;
}
