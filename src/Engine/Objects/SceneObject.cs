namespace Engine;

/// <summary>A node of a scene: a name and a pose, with components and children. This file holds the tree.</summary>
public sealed partial class SceneObject : Entity
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];

    // The roots of a scene hang on a hidden holder, so that they need no rules of their own. Only holders know a scene.
    readonly Scene? heldScene;
    SceneObject? above;
    int siblingIndex;
    bool isActiveInTree;

    /// <summary>Makes an empty, active object below a parent, or as a root of the active scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        AttachTo(parent ?? Scenes.Active.Holder);
        isActiveInTree = above!.isActiveInTree;
    }

    internal SceneObject(Scene scene)
    {
        Name = scene.Name;
        heldScene = scene;
        IsActiveSelf = false;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public Layer Layer { get; set; } = Layer.Default;

    /// <summary>Null for a root of a scene.</summary>
    public SceneObject? Parent => above?.heldScene is null ? above : null;

    /// <summary>The children in sibling order. Copy the list before changing the tree while walking it.</summary>
    public ReadOnlyList<SceneObject> Children => new(children);

    /// <summary>The components in order of adding.</summary>
    public ReadOnlyList<Component> Components => new(components);

    public Scene Scene => heldScene ?? above!.Scene;

    /// <summary>The names from the root down, for messages.</summary>
    public string Path => Parent is { } parent ? $"{parent.Path}/{Name}" : Name;

    /// <summary>The object's own switch; it is active in the tree only if all above it are as well.</summary>
    public bool IsActiveSelf { get; private set; } = true;

    public override bool IsActive => isActiveInTree;

    /// <summary>Grows whenever a child comes, goes, changes its place among the others or is switched.</summary>
    public int ChildrenVersion { get; private set; }

    /// <summary>The place among the siblings. Values past either end mean first or last.</summary>
    public int SiblingIndex
    {
        get => siblingIndex;
        set
        {
            var place = Math.Clamp(value, 0, above!.children.Count - 1);
            if (place == siblingIndex || IsDestroyed) return;
            above.children.RemoveAt(siblingIndex);
            above.children.Insert(place, this);
            above.Renumber(Math.Min(place, siblingIndex));
            World.Current.Lifecycle.TreeOrderChanged();
        }
    }

    /// <summary>Switches the object. Creation, enable and disable calls of the subtree run inside this call.</summary>
    public void SetActive(bool active)
    {
        if (IsActiveSelf == active || IsDestroyed) return;
        IsActiveSelf = active;
        above?.ChildrenVersion += 1;
        RefreshActivity();
    }

    /// <summary>
    /// Moves the object to the end of another's children, or with null to the roots of its scene. That saves it from
    /// a parent that is to be destroyed, unless the disable and destroy calls have begun.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        parent ??= Scene.Holder;
        if (parent == above || End >= Ending.UnderWay) return;
        if (parent.IsInside(this)) throw new InvalidOperationException($"{Path} cannot become its own descendant.");
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Unhook();
        AttachTo(parent);
        InvalidatePose();
        if (keepWorldPose) (Position, Rotation, WorldScale) = (position, rotation, scale);
        World.Current.Lifecycle.TreeOrderChanged();
        var isSaved = End == Ending.WithParent && !parent.IsDoomed;
        if (isSaved) Reprieve();
        RefreshActivity();
        if (isSaved) Lifecycle.Wake(AllInChildren<Component>());
    }

    /// <summary>Makes the object a root that outlives every change of scene.</summary>
    public void KeepAcrossScenes() => SetParent(World.Current.Scenes.Survivors.Holder);

    /// <summary>Whether this is the other object or lies anywhere below it.</summary>
    public bool IsInside(SceneObject other) => this == other || above is not null && above.IsInside(other);

    /// <summary>Adds a component. On an active object it is created and enabled at once, after the set-up.</summary>
    public T Add<T>(Action<T>? setUp = null) where T : Component, new()
    {
        var component = Attach(new T());
        setUp?.Invoke(component);
        component.Refresh();
        return component;
    }

    /// <inheritdoc cref="Add{T}"/>
    public Component Add(Type type)
    {
        var component = Attach((Component)Activator.CreateInstance(type)!);
        component.Refresh();
        return component;
    }

    /// <summary>Copies the object with its children and authored fields, keeping its local pose.</summary>
    /// <param name="parent">Null makes the copy a root of the active scene.</param>
    /// <param name="setUp">Runs on the copy before any of its components is created.</param>
    public SceneObject Clone(SceneObject? parent = null, Action<SceneObject>? setUp = null)
    {
        var copy = Cloner.Copy(this, World.Current.Scenes.Backstage.Holder);
        setUp?.Invoke(copy);
        copy.SetParent(parent ?? Scenes.Active.Holder, keepWorldPose: false);
        return copy;
    }

    public override string ToString() => Path;

    /// <summary>Negative if <paramref name="a"/> comes first when the scenes are read from top to bottom.</summary>
    public static int CompareTreeOrder(SceneObject a, SceneObject b)
    {
        var deeper = a.Depth - b.Depth;
        for (var i = deeper; i > 0; i--) a = a.above!;
        for (var i = deeper; i < 0; i++) b = b.above!;
        if (a == b) return deeper;
        while (a.above != b.above) (a, b) = (a.above!, b.above!);
        return a.above is null ? a.Id - b.Id : a.siblingIndex - b.siblingIndex;
    }

    int Depth => above is null ? 0 : above.Depth + 1;

    internal T Attach<T>(T component) where T : Component
    {
        component.Object = this;
        components.Add(component);
        World.Current.Index.Add(component);
        return component;
    }

    internal void Detach(Component component) => components.Remove(component);

    internal override void Doom(Ending ending)
    {
        base.Doom(ending);
        var inherited = ending == Ending.Told ? Ending.WithParent : ending;
        foreach (var component in components) component.Doom(inherited);
        foreach (var child in children) child.Doom(inherited);
    }

    internal override void Reprieve()
    {
        base.Reprieve();
        if (IsDoomed) return;
        foreach (var component in components) component.Reprieve();
        foreach (var child in children) child.Reprieve();
    }

    internal override void DestroyNow()
    {
        if (IsDestroyed) return;

        // The calls may put more into the tree, which gets its own in a further round.
        List<Component> leaving;
        do
        {
            leaving = AllInChildren<Component>(includeInactive: true);
            leaving.RemoveAll(static component => component.End >= Ending.UnderWay);
            Doom(Ending.UnderWay);
            foreach (var component in leaving) component.StopRunning();
            foreach (var component in leaving) component.TakeLeave();
        } while (leaving.Count > 0);
        Unhook();
        Bury();
        if (heldScene is not null) World.Current.Scenes.Close(heldScene);
    }

    void Bury()
    {
        isActiveInTree = false;
        Die();
        for (var i = 0; i < components.Count; i++) components[i].Bury();
        for (var i = 0; i < children.Count; i++) children[i].Bury();
    }

    void AttachTo(SceneObject parent)
    {
        above = parent;
        parent.children.Add(this);
        parent.Renumber(parent.children.Count - 1);
    }

    void Unhook()
    {
        above?.children.RemoveAt(siblingIndex);
        above?.Renumber(siblingIndex);
    }

    void Renumber(int first)
    {
        ChildrenVersion++;
        for (var i = first; i < children.Count; i++) children[i].siblingIndex = i;
    }

    void RefreshActivity()
    {
        var active = IsActiveSelf && (above?.isActiveInTree ?? true);
        if (active == isActiveInTree) return;
        var touched = new List<Component>();
        Spread(active, touched);
        Lifecycle.Wake(touched);
    }

    void Spread(bool active, List<Component> touched)
    {
        isActiveInTree = active;
        touched.AddRange(components);
        foreach (var child in children)
            if (child.IsActiveSelf) child.Spread(active, touched);
    }
}
