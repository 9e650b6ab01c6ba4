using System.Reflection;

namespace Tervani.Tester;

/// <summary>Which panels the overlay has.</summary>
public sealed class FoldoutVisibility
{
    /// <summary>Overrules the <see cref="DefaultVisibilityAttribute"/> of the panels that it names.</summary>
    public List<FoldoutVisibilityPreference> foldoutStatus = [];

    public static bool GetDefaultEnabledStatus(Type panel) =>
        panel.GetCustomAttribute<DefaultVisibilityAttribute>()?.EnabledByDefault ?? true;

    public bool ShouldDisplayFoldout(Type panel) =>
        foldoutStatus.Find(entry => entry.foldoutName == panel.Name)?.enabled ?? GetDefaultEnabledStatus(panel);
}
