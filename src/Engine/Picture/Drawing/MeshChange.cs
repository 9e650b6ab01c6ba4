namespace Engine.Picture;

/// <summary>
/// Lets one mesh of a body turn into another before the player's eyes: over the old one appears the new one, from which
/// the old one then fades.
/// </summary>
sealed class MeshChange
{
    const float Seconds = 0.2f;

    /// <summary>Seconds after which the last picture is forgotten, and nothing in the next one is a jump.</summary>
    const float Memory = 0.25f;

    Mesh? shown, next;
    float start, lastDrawn;

    /// <summary>Whatever is shown by now, if anything was.</summary>
    public Mesh? Shown => shown;

    /// <summary>Begins anew.</summary>
    public void Forget() => (shown, next) = (null, null);

    /// <summary>What to draw while a mesh is wanted: a solid one, and perhaps another that is partly there.</summary>
    /// <param name="wanted">The mesh for this distance.</param>
    /// <param name="isSeen">Whether the body was in view, so that a sudden change would show.</param>
    public (Mesh Solid, Mesh? Clear, float Opacity) Towards(Mesh wanted, bool isSeen)
    {
        var isSequel = Clock.UnscaledTime - lastDrawn < Memory;
        lastDrawn = Clock.UnscaledTime;
        if (shown is null || !isSeen || !isSequel) (shown, next) = (wanted, null);
        else if (next is null && wanted != shown) (next, start) = (wanted, Clock.UnscaledTime);
        if (next is null) return (shown, null, 0);

        var share = (Clock.UnscaledTime - start) / Seconds;
        if (share < 0.5f) return (shown, next, 2 * share);
        if (share < 1) return (next, shown, 2 - 2 * share);
        (shown, next) = (next, null);
        return (shown, null, 0);
    }
}
