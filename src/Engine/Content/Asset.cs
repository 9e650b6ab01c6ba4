namespace Engine;

/// <summary>Authored data with a name. Within a world the same name always gives the same object.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    /// <summary>Reports authored values that cannot be right. Called by the content check.</summary>
    public virtual void Check(Problems problems) { }

    public override string ToString() => Name;
}
