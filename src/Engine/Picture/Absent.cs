namespace Engine.Picture;

/// <summary>Whatever is below its object is there, but not in cameras' pictures.</summary>
public sealed class Absent : Component
{
    /// <inheritdoc/>
    protected override void OnEnable() => Roster<Absent>.Join(this, WhileEnabled);

    /// <summary>Keeps it out of the list that is being filled.</summary>
    internal void Conceal(DrawList list) => Compartment.Conceal(Object, list);
}
