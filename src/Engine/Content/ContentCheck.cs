/*
 * Loads a library's content into a throwaway world and collects the faults that turn up. Run
 * gathers them in one list: those of parsing first, then those of reading assets, scenes and
 * templates, then those of Examine, which looks for missing members and runs a subject's own Check
 * only if there are none. Reading has to come before examining, since it fills the objects, the
 * authorship notes and the list of read assets. Rehearse goes through the same Build but drops the
 * faults.
 */
using System.Collections;

namespace Engine;

/// <summary>Reads content in a world of its own, where nothing is ever created. It can run on any thread.</summary>
public static class ContentCheck
{
    /// <summary>Reads every asset, template and scene, and returns all that is wrong with them.</summary>
    public static List<Problem> Run(WorldOptions options)
    {
        var library = options.Content;
        var found = new List<Problem>(library.Problems);
        var problems = new Problems(found.Add);
        using var world = new World(options with { IsSeen = true }); // Broken pictures are to be found too.
        var store = world.Content;
        (store.Problems, store.Authorship) = (problems, new Authorship());

        foreach (var name in library.Assets.Keys) store.Asset(name);
        var trees = library.Scenes.Values.Select(source => (source, Top: Build(source, problems))).ToList();
        var templates = library.Templates.Values
            .Select(source => (source, Top: store.Template(source.Name)!.Root)).ToList();
        // A template that others extend may leave required members open, so it is not examined by
        // itself. This has to wait until all scenes and templates are read, because reading is
        // what fills ExtendedTemplates.
        trees.AddRange(templates.Where(template => !store.ExtendedTemplates.Contains(template.source.Name)));

        foreach (var (source, top) in trees)
            foreach (var component in top.AllInChildren<Component>(includeInactive: true))
                Examine(component, component.Check, problems.Of(component, store.Authorship, source.File));
        foreach (var (asset, place) in store.ReadAssets.ToList()) Examine(asset, asset.Check, place);

        // A field whose value was refused is missing too; saying so once is enough.
        return [.. found.DistinctBy(problem =>
            (problem.File, problem.Object, problem.Field.ToUpperInvariant(), IsMissing(problem) ? "" : problem.Message))
            .Where(problem => !IsMissing(problem)
                || !found.Exists(other => !IsMissing(other) && IsSamePlace(problem, other)))];
    }

    /// <summary>Builds a scene once and throws it away, which leaves every file that it names decoded.</summary>
    internal static void Rehearse(WorldOptions options, Source scene)
    {
        using var world = new World(options);
        Build(scene, world.Content.Problems = new Problems(_ => { }));
    }

    /// <summary>
    /// Depends on the wording in IsComplete, whose messages both start with this word. If they are
    /// reworded, Run no longer drops them beside a refused value.
    /// </summary>
    static bool IsMissing(Problem problem) => problem.Message.StartsWith("missing", StringComparison.Ordinal);

    static bool IsSamePlace(Problem a, Problem b) =>
        a.File == b.File && a.Object == b.Object && a.Field.Equals(b.Field, StringComparison.OrdinalIgnoreCase);

    static SceneObject Build(Source source, Problems problems)
    {
        var scene = new Scene(source.Name);
        // ReadScene is lazy, and counting its steps is what runs it to the end, additions and
        // fields included.
        _ = new ObjectReader(source, problems).ReadScene(scene).Count();
        return scene.Holder;
    }

    static void Examine(object subject, Action<Problems> ownCheck, Problems problems)
    {
        if (!IsComplete(subject, problems)) return;
        try { ownCheck(problems); }
        catch (Exception failure) { problems.Add("", $"its check failed: {failure.Message}"); }
    }

    /// <summary>
    /// Goes down through nested values and collections. Entities and assets end the descent; Run
    /// examines the assets it has read by themselves.
    /// </summary>
    static bool IsComplete(object? value, Problems problems)
    {
        var isComplete = true;
        var members = value is null ? [] : Member.Of(value.GetType());
        foreach (var member in members.Where(member => member.Authored is not null))
        {
            switch (member.Get(value))
            {
                case null when member.IsRequired:
                    problems.Add(member.Name, member.Authored is ChildAttribute child
                        ? $"missing: no child '{child.Path ?? member.Name}' with a {member.Type.Name}"
                        : "missing");
                    isComplete = false;
                    break;
                case null or string or Entity or Asset: break;
                case IEnumerable items:
                    // A dictionary is walked by its values, so the number is a position and not a
                    // key: the second item of Parts is Parts[1]. The &= does not stop at the first
                    // failure, so later items are reported too.
                    foreach (var (index, item) in ((items as IDictionary)?.Values ?? items).Cast<object?>().Index())
                        isComplete &= item is Entity or Asset
                            || IsComplete(item, problems.Inside($"{member.Name}[{index}]"));
                    break;
                case var inner: isComplete &= IsComplete(inner, problems.Inside(member.Name)); break;
            }
        }
        return isComplete;
    }
}
