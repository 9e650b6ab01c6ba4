using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>Finds where an item comes from when the player serves a passenger with one press.</summary>
public static class SpecialRequestDirectServe
{
    /// <summary>The item in its galley grid, else on a trolley, else wherever it lies unpacked.</summary>
    public static InteractableObject? FindPickupProxy(Type? pickupType, Type? deliveredType, Type? releaseAreaType)
    {
        var places = GalleyAreas(releaseAreaType).Concat<BaseObject>(TaskTargets.Objects<FoodCartObject>());
        return places.Select(place => FindProxyInHierarchy(place.Object, pickupType, deliveredType))
                .FirstOrDefault(item => item is not null)
            ?? TaskTargets.Objects(pickupType).OfType<InteractableObject>().FirstOrDefault(IsValidPickupProxy);
    }

    /// <summary>The first item of either class that is to be seen below an object.</summary>
    public static InteractableObject? FindProxyInHierarchy(SceneObject root, Type? pickupType, Type? deliveredType) =>
        root.AllInChildren<InteractableObject>(includeInactive: true)
            .Find(item => item.Object.IsActive && MatchesItemTypes(item, pickupType, deliveredType));

    /// <summary>The areas of a class that belong to no passenger.</summary>
    public static IEnumerable<ReleaseAreaGrid> GalleyAreas(Type? type) =>
        TaskTargets.Objects(type).OfType<ReleaseAreaGrid>()
            .Where(area => area.Object.GetInParents<NPCInteractable>() is null);

    /// <summary>Whether something is in the cabin and no longer packed.</summary>
    public static bool IsValidPickupProxy(BaseObject item) =>
        item.Object.IsActive && item.Object.GetInParents<DeliveryBoxObject>() is null;

    /// <summary>Whether something is of one of two classes.</summary>
    public static bool MatchesItemTypes(BaseObject item, Type? pickupType, Type? deliveredType) =>
        pickupType?.IsInstanceOfType(item) == true || deliveredType?.IsInstanceOfType(item) == true;
}
