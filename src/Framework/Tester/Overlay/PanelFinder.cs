/*
 * Collects the types that inherit from ITesterGUIFoldout, sets aside those that the visibility
 * hides, and creates the rest. TryCreate returns a sequence of one panel or none, so SelectMany
 * simply skips a type that failed while the others go on.
 */
using System.Diagnostics;

namespace Tervani.Tester;

/// <summary>Makes one of every class of panel that is not hidden, in the order of their names.</summary>
static class PanelFinder
{
    public static List<ITesterGUIFoldout> CreateToolInstances(FoldoutVisibility visibility)
    {
        var watch = Stopwatch.StartNew();
        var types = ReflectionUtility.GetInheritingTypes(typeof(ITesterGUIFoldout)).ToList();
        var hidden = types.Where(type => !visibility.ShouldDisplayFoldout(type)).ToList();
        var panels = types.Except(hidden).SelectMany(TryCreate)
            .OrderBy(made => made.Name, StringComparer.OrdinalIgnoreCase).Select(made => made.Panel).ToList();

        // The first count is of the types found, including any whose creation failed.
        Log.Info(hidden.Count == 0
            ? $"[TesterGUI] Generation for {types.Count} foldouts took {watch.ElapsedMilliseconds} ms."
            : $"[TesterGUI] not displaying {hidden.Count} foldouts set to hidden in ConfigNode: "
                + $"{string.Join(",  ", hidden.Select(type => type.Name))})."
                + $" Generation took {watch.ElapsedMilliseconds} ms.");
        return panels;
    }

    static IEnumerable<(string Name, ITesterGUIFoldout Panel)> TryCreate(Type type)
    {
        try
        {
            // A type without a public parameterless constructor throws here and is left out.
            // OnInitialize runs before Name is read for sorting, so a panel may settle its name
            // there.
            var panel = (ITesterGUIFoldout)Activator.CreateInstance(type)!;
            (panel as IStartOnTesterGUIServiceInitialize)?.OnInitialize();
            return [(panel.Name, panel)];
        }
        catch (Exception failure)
        {
            // Reflection wraps a constructor's exception in another; the base exception holds the
            // actual cause.
            Log.Error($"[{nameof(TesterGUIService)}] Error while  creating foldout of type {type}:"
                + $" {failure.GetBaseException().Message}.");
            return [];
        }
    }
}
