namespace Sunmerra.Cabin;

/// <summary>
/// Replaces the floor that people walk on, when content wires something to it. No scene here has one.
/// </summary>
public sealed class NavMeshDataAssigner : Component
{
    /// <summary>The new walk areas.</summary>
    [Authored] Template navMeshData = null!;

    /// <summary>Puts them in place of this object's children.</summary>
    public void ForceAssign()
    {
        foreach (var former in Object.Children)
        {
            former.SetActive(false);
            former.Destroy();
        }
        navMeshData.Spawn(Object);
    }
}
