using System.Security.Cryptography;
using System.Text;

namespace Sunmerra.Core;

/// <summary>Small free functions that neither the language nor the engine's maths and chance offer.</summary>
public static class Extensions
{
    /// <summary>Switches the object that carries a component on or off.</summary>
    public static void SetObjectActive(this Component component, bool active) => component.Object.SetActive(active);

    /// <summary>Switches objects on or off, passing over those that are gone.</summary>
    public static void SetActive(this IEnumerable<SceneObject?> objects, bool active)
    {
        foreach (var thing in objects)
        {
            if (thing.IsAlive())
                thing.SetActive(active);
        }
    }

    /// <summary>The object's component of a type; it is added when there is none.</summary>
    public static T GetOrAddComponent<T>(this SceneObject thing) where T : Component, new() =>
        thing.Get<T>() ?? thing.Add<T>();

    /// <summary>Any one entry; the default value of an empty list.</summary>
    public static T? GetRandomElement<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : Chance.Pick(list);

    /// <summary>Any value of an enumeration but one; the value numbered 0 when there is no other.</summary>
    public static T GetRandomValueExcept<T>(this T exception) where T : struct, Enum =>
        Enum.GetValues<T>().Except([exception]).ToList().GetRandomElement();

    /// <summary>Takes one element out of a set; the default value of an empty one.</summary>
    public static T? SelectAndRemove<T>(this HashSet<T> set) =>
        set.FirstOrDefault() is { } first && set.Remove(first) ? first : default;

    /// <summary>Puts an item into the first free slot; false when there is none.</summary>
    public static bool AddToArrayNonAlloc<T>(this T?[] slots, T item) where T : class
    {
        var free = Array.IndexOf(slots, null);
        if (free >= 0)
            slots[free] = item;
        return free >= 0;
    }

    /// <summary>A longer array, with the item at its end.</summary>
    public static T[] AddToArray<T>(this T[] array, T item) => [.. array, item];

    /// <summary>A value carried over from one range into another, beyond their ends too.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) * (to2 - from2) / (to1 - from1) + from2;

    /// <summary>Whether two paths match point for point, within a distance.</summary>
    public static bool IsCloseToVector3List(
        this IReadOnlyList<Vector3> first, IReadOnlyList<Vector3> second, float tolerance) =>
        first.Count == second.Count
        && first.Zip(second, Vector3.Distance).All(distance => distance <= tolerance);

    /// <summary>Puts an object at its parent's origin, unturned and unscaled.</summary>
    public static void LocalReset(this SceneObject thing) =>
        (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>The SHA-256 digest of a text, as 64 small hexadecimal digits.</summary>
    public static string GetSHA256Hash(this string input) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
}
