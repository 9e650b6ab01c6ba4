using System.Text.Json;

namespace Engine;

/// <summary>
/// Which file has written what. Several may describe one object, and templates carry it on, so a fault that shows only in
/// the whole would else be laid at the wrong door.
/// </summary>
sealed class Authorship
{
    readonly Dictionary<SceneObject, string> makers = [], latest = [];
    readonly Dictionary<Component, Dictionary<string, string>> members = [];

    /// <summary>Takes note of a new object. What a template brought along was written by the template's files.</summary>
    public void NoteNew(SceneObject made, SceneObject? template, string file)
    {
        if (template is null) makers[made] = file;
        else Inherit(template, made);
    }

    /// <summary>Takes note that a file describes an object.</summary>
    public void Note(SceneObject described, string file) => latest[described] = file;

    /// <summary>Takes note that a file sets members.</summary>
    public void Note(Component filled, JsonElement fields, string file)
    {
        if (fields.ValueKind != JsonValueKind.Object) return;
        if (!members.TryGetValue(filled, out var known))
            members[filled] = known = new(StringComparer.OrdinalIgnoreCase);
        foreach (var field in fields.EnumerateObject()) known[field.Name] = file;
    }

    /// <summary>Whether an object is a file's own, and neither another file's nor from a template.</summary>
    public bool IsOwn(SceneObject known, string file) => makers.GetValueOrDefault(known) == file;

    /// <summary>The file that set a member or, where none did, the last that described the object.</summary>
    public string? FileOf(Component component, string member) =>
        members.GetValueOrDefault(component)?.GetValueOrDefault(member) ?? FileOf(component.Object);

    string? FileOf(SceneObject? described) =>
        described is null ? null : latest.GetValueOrDefault(described) ?? FileOf(described.Parent);

    void Inherit(SceneObject original, SceneObject copy)
    {
        if (latest.TryGetValue(original, out var file)) latest[copy] = file;
        foreach (var (from, to) in original.Components.Zip(copy.Components))
            if (members.TryGetValue(from, out var known)) members[to] = new(known, known.Comparer);
        foreach (var (from, to) in original.Children.Zip(copy.Children)) Inherit(from, to);
    }
}
