/*
 * Turns the JSON of a Source into a tree of SceneObjects in two passes. ReadObject finds or makes
 * the object at each path, attaches its components and goes on to its children, while most
 * component fields are put aside in unread. ReadFields fills them once the additions are read too,
 * so that a field can point to an object described later. ReadScene runs both passes, but after
 * ReadTemplate the caller has to run ReadFields itself. The field addition tells which file is
 * being read, and so where problems and authorship are laid.
 */
using System.Text.Json;

namespace Engine;

/// <summary>
/// Builds the inactive objects of one scene or template: first the tree, then the fields that point into it.
/// </summary>
sealed class ObjectReader(Source source, Problems problems)
{
    /// <summary>
    /// Each entry remembers its addition, because that field has moved on by the time ReadFields
    /// runs. The order is that of reading, so for one component the fields of an addition are
    /// filled after those of the main file.
    /// </summary>
    readonly List<(Component Component, string Key, JsonElement Fields, Source? From)> unread = [];

    /// <summary>The addition that is being read; null for the file of the scene or template itself.</summary>
    Source? addition;

    string File => (addition ?? source).File;

    /// <summary>Builds a scene one root at a time, yielding the share that is done.</summary>
    public IEnumerable<float> ReadScene(Scene scene)
    {
        var count = source.Json.GetPropertyCount();
        foreach (var (index, root) in source.Json.EnumerateObject().Index())
        {
            ReadObject(root.Name, root.Value, scene.Holder);
            // Four roots give 0.25, 0.5, 0.75 and 1. Additions and fields are read only after the
            // 1, so the caller has to enumerate to the very end. An empty scene never gets to this
            // division.
            yield return (index + 1f) / count;
        }
        ReadAdditions(scene.Holder);
        ReadFields(scene.Holder);
    }

    /// <summary>Builds a template's objects and returns the top one. Their fields are still to be read.</summary>
    public SceneObject ReadTemplate()
    {
        var top = ReadObject(source.Name, source.Json, new Scene(source.Name).Holder);
        ReadAdditions(top);
        return top;
    }

    /// <summary>Makes the object at a path below a parent, or changes the one that is there.</summary>
    SceneObject ReadObject(string path, JsonElement json, SceneObject parent)
    {
        var isDescribed = json.ValueKind == JsonValueKind.Object;
        var basis = isDescribed && json.TryGetProperty("template", out var name) ? name.ToString() : null;
        var present = parent.Find(path);
        var made = present ?? Create(path, basis, parent);
        var authorship = World.Current.Content.Authorship;
        // Has to follow Create, where a copy inherits the file names of its template; this one
        // replaces the inherited name for the object itself.
        authorship?.Note(made, File);
        // The template is not applied to an object that exists, but the other keys still are.
        if (present is not null && basis is not null) At(made).Add("template", "the object exists already");
        if (!isDescribed)
        {
            At(made).Add("", $"expected {{ … }}, found {json.GetRawText()}");
            return made;
        }
        // True below an object that this file did not make itself. Without an Authorship the
        // comparison gives false, so the complaint comes up only while content is being checked.
        var isStranger = made.Parent is { Parent: not null } holder && authorship?.IsOwn(holder, File) == false;
        if (present is null && isStranger && OnlyChangesALook(json))
            At(made).Add("", "no object has this name, and a new one needs a style");
        foreach (var entry in json.EnumerateObject())
        {
            if (entry.Name is "template" or "children" or "before") continue;
            // The first letter decides: Image is read as a component, position as a member of
            // Basics.
            if (entry.Name is [>= 'A' and <= 'Z', ..]) ReadComponent(made, entry.Name, entry.Value);
            else new ValueReader(At(made), made).Fill(new Basics(made), entry);
        }
        if (json.TryGetProperty("before", out var sibling)) PutBefore(made, sibling.ToString());
        if (json.TryGetProperty("children", out var children)) ReadChildren(made, children);
        return made;
    }

    /// <summary>Reads the fields of all components built so far and binds members to children of their name.</summary>
    public void ReadFields(SceneObject top)
    {
        foreach (var (component, key, fields, from) in unread)
        {
            addition = from;
            Fill(component, key, fields);
        }
        // Binding comes after filling, so a member that content has set is no longer null and
        // keeps its value.
        foreach (var component in top.AllInChildren<Component>(includeInactive: true))
        {
            foreach (var member in Member.Of(component.GetType()))
            {
                if (member.Authored is not ChildAttribute child || member.Get(component) is not null) continue;
                var found = child.Path == "."
                    ? component.Object
                    : component.Object.FindDeep(child.Path ?? member.Name, ignoreCase: true);
                member.Set(component, ValueReader.Pick(found, member.Type));
            }
        }
    }

    void ReadAdditions(SceneObject top)
    {
        foreach (var next in source.Additions)
        {
            addition = next;
            ReadChildren(top, next.Json);
        }
    }

    void PutBefore(SceneObject made, string name)
    {
        var sibling = (made.Parent ?? made.Scene.Holder).Find(name);
        // Finds only siblings that exist by now, and moves the object forward only: from index 5
        // with the sibling at 2 it goes to 2, while from 1 it stays.
        if (sibling is null) At(made).Add("before", $"no sibling is called '{name}'");
        else if (sibling.SiblingIndex < made.SiblingIndex) made.SiblingIndex = sibling.SiblingIndex;
    }

    SceneObject Create(string path, string? basis, SceneObject parent)
    {
        var slash = path.LastIndexOf('/');
        // For "Door/Handle" the holder is Door. If there is no Door, Handle goes right below the
        // parent and the problem is reported, so that reading can go on.
        var holder = slash < 0 ? parent : parent.Find(path.AsSpan(0, slash));
        // The store returns null for a template whose objects are still being built. That is how
        // one that contains itself ends up as an empty object with a problem.
        var template = basis is null ? null : Content.FindTemplate(basis);
        var made = template is null
            ? new SceneObject("", holder ?? parent)
            : Cloner.Copy(template.Root, holder ?? parent);
        made.Name = path[(slash + 1)..];
        World.Current.Content.Authorship?.NoteNew(made, template?.Root, File);
        if (holder is null) At(made).Add("", $"no object is called '{path[..slash]}'");
        if (template is not null) World.Current.Content.ExtendedTemplates.Add(template.Name);
        else if (basis is not null) At(made).Add("template", $"'{basis}' is no template, or it contains itself");
        return made;
    }

    void ReadChildren(SceneObject parent, JsonElement children)
    {
        if (children.ValueKind != JsonValueKind.Object) At(parent).Add("children", "expected { \"Name\": { … }, … }");
        else foreach (var child in children.EnumerateObject()) ReadObject(child.Name, child.Value, parent);
    }

    void ReadComponent(SceneObject carrier, string key, JsonElement fields)
    {
        // Image#2 means the second component of exactly this type, and Image the first. If that
        // place is empty, one component is attached, however high the number. Digits that do not
        // parse leave the whole key as the class name, which is then reported.
        var (className, number) = key.Split('#') is [var name, var digits] && int.TryParse(digits, out var parsed)
            ? (name, parsed)
            : (key, 1);
        if (World.Current.Types.Named(className, typeof(Component)) is not { IsAbstract: false } type)
        {
            At(carrier).Add(key, "no component has this name");
            return;
        }
        var present = carrier.Components.Where(known => known.GetType() == type).ElementAtOrDefault(number - 1);
        var component = present ?? carrier.Attach((Component)Activator.CreateInstance(type)!);
        // A new builder is filled and run at once, because ReadObject turns to the children next
        // and their entries may change what it has built. One that is already there is not run
        // again; its fields wait like any others.
        if (present is null && component is IBuildsChildren builder) Build(builder, key, fields);
        else unread.Add((component, key, fields, addition));
    }

    void Build(IBuildsChildren builder, string key, JsonElement fields)
    {
        var component = (Component)builder;
        Fill(component, key, fields);
        try { builder.BuildChildren(); }
        catch (Exception failure) { At(component.Object).Add(key, $"could not build its children: {failure.Message}"); }
    }

    void Fill(Component component, string key, JsonElement fields)
    {
        World.Current.Content.Authorship?.Note(component, fields, File);
        new ValueReader(At(component.Object), component.Object).Fill(component, fields, key);
    }

    /// <summary>What is enough for an object that is there, but makes a new one that nobody sees.</summary>
    static bool OnlyChangesALook(JsonElement json) => json.GetPropertyCount() > 0
        && json.EnumerateObject().All(entry => entry.Name is "active" or "before"
            || entry.Name is nameof(Interface.Image) or nameof(Interface.Label)
            && entry.Value.ValueKind == JsonValueKind.Object && !entry.Value.TryGetProperty("style", out _));

    Problems At(SceneObject place) => problems.At(File, place.Path);

    /// <summary>The keys that describe the object itself, as authored members.</summary>
    [Authored]
    sealed class Basics(SceneObject of)
    {
        /// <summary>
        /// The setters write straight to the object, which lets ValueReader treat its keys like the
        /// fields of a component. The mark on the class covers public properties, so another key
        /// needs no more than a property here.
        /// </summary>
        public Vector3 Position { get => of.LocalPosition; set => of.LocalPosition = value; }
        public Quaternion Rotation { get => of.LocalRotation; set => of.LocalRotation = value; }
        public Vector3 Scale { get => of.LocalScale; set => of.LocalScale = value; }
        public string Tag { get => of.Tag; set => of.Tag = value; }
        public Layer Layer { get => of.Layer; set => of.Layer = value; }
        public bool Active { get => of.IsActiveSelf; set => of.SetActive(value); }
    }
}
