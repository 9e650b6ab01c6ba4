namespace Engine.Ways;

/// <summary>The way that one walker is on, and how far along it is.</summary>
sealed class Track
{
    readonly List<Vector2> corners = [];
    int next;

    /// <summary>The walker's place on the way.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>Metres still to go.</summary>
    public float Remaining { get; private set; }

    /// <summary>Starts at a place, which may lie beside the way's first corner.</summary>
    public void Begin(Vector2 place, Way way)
    {
        Clear(place);
        for (var index = 0; index < way.Corners.Count; index++)
        {
            var corner = Ground.Of(way.Corners[index]);
            Remaining += Vector2.Distance(place, corner);
            corners.Add(place = corner);
        }
    }

    public void Clear(Vector2 place)
    {
        corners.Clear();
        (Place, Remaining, next) = (place, 0, 0);
    }

    public void Advance(float metres)
    {
        Place = Walk(metres, ref next);
        Remaining = next < corners.Count ? MathF.Max(Remaining - metres, 0) : 0;
    }

    /// <summary>The place so many metres further on, or the end.</summary>
    public Vector2 Ahead(float metres)
    {
        var corner = next;
        return Walk(metres, ref corner);
    }

    Vector2 Walk(float metres, ref int corner)
    {
        var place = Place;
        for (; corner < corners.Count; corner++)
        {
            var length = Vector2.Distance(place, corners[corner]);
            if (length > metres)
                return Vector2.Lerp(place, corners[corner], metres / length);
            metres -= length;
            place = corners[corner];
        }
        return place;
    }
}
