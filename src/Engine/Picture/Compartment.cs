namespace Engine.Picture;

/// <summary>A bin, cupboard or room: while its lid is shut, what it holds is not drawn for an eye outside.</summary>
public sealed class Compartment : Component
{
    /// <summary>What shuts it, by being at rest.</summary>
    [Authored] ModelPart lid = null!;

    /// <summary>The objects on and below which its contents lie.</summary>
    [Authored] SceneObject[] contents = [];

    protected override void OnEnable() => Roster<Compartment>.Join(this, WhileEnabled);

    /// <summary>Keeps what cannot be seen out of the list that is being filled.</summary>
    internal void Conceal(DrawList list)
    {
        if (list.Purpose == Purpose.Shadow || !lid.Object.IsActive || !lid.IsAtRest) return;
        foreach (var root in contents)
            if (!Drawn.BoundsOf(root).Contains(list.Eye)) Conceal(root, list);
    }

    static void Conceal(SceneObject root, DrawList list)
    {
        foreach (var component in root.Components)
            if (component is Drawn drawn) drawn.ConcealedFrom = list.Pass;
        foreach (var child in root.Children) Conceal(child, list);
    }
}
