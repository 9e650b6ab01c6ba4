using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>One kind of order in a service: where its items come from and where they go.</summary>
[Authored]
public sealed class ServeReleasePair
{
    /// <summary>The class of the boxes.</summary>
    public string ServedObjectTypeName { get; init; } = "";

    /// <summary>The class of the passengers' serve areas.</summary>
    public string ServeToAreaTypeName { get; init; } = "";

    /// <summary>The class of the passengers' interaction points.</summary>
    public string ServeToObjectTypeName { get; init; } = "NPCInteractable";

    /// <summary>The order.</summary>
    public OrderType OrderType { get; init; }

    /// <summary>Its three classes; none, with an error in the log, when the boxes or the areas are misnamed.</summary>
    internal (Type Source, Type Area, Type? Point)? Resolve()
    {
        if (TaskTypes.Resolve(ServedObjectTypeName) is not { } source) return null;
        if (TaskTypes.Find(ServeToAreaTypeName) is { } area)
            return (source, area, TaskTypes.Find(ServeToObjectTypeName));
        Log.Error("Could not find serve area type: " + ServeToAreaTypeName);
        return null;
    }
}
