using System.Security.Cryptography;
using System.Text;
using Engine.Bodies;
using Engine.Interface;
using Engine.Picture;
using Engine.Ways;

namespace Sunmerra.Core;

/// <summary>The game's kit of small free functions. None keeps any state.</summary>
public static partial class Extensions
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

    /// <summary>Switches the objects of components on or off, passing over those that are gone.</summary>
    public static void SetActive(this IEnumerable<Component?> components, bool active) =>
        components.Select(component => component.IsAlive() ? component.Object : null).SetActive(active);

    /// <summary>Writes any value to the log as an error, where it cannot be overlooked.</summary>
    public static void Debug(object? value) => Log.Error($"{value}");

    // Nothing here calls what follows.

    /// <summary>The object's component of a type; it is added when there is none.</summary>
    public static T GetOrAddComponent<T>(this SceneObject thing) where T : Component, new() =>
        thing.Get<T>() ?? thing.Add<T>();

    /// <summary>Puts an object at its parent's origin, unturned and unscaled.</summary>
    public static void LocalReset(this SceneObject thing) =>
        (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Changes how opaque an image is, and nothing else of its colour.</summary>
    public static void SetAlpha(this Image image, float alpha) => image.Tint = image.Tint.SetA(alpha);

    /// <summary>Has one part of a mesh wear another material.</summary>
    public static void ChangeSharedMaterial(this MeshRenderer renderer, Material newMaterial, int materialIndex) =>
        renderer.Materials[materialIndex] = newMaterial;

    /// <summary>The nearest place to walk on within a distance; the place itself when none is that close.</summary>
    public static Vector3 GetPosOnNavmesh(this Vector3 place, float distance) =>
        WayMap.Current.TryNearest(place, out var nearest, distance) ? nearest : place;

    /// <summary>Where the pointer, seen through a camera, touches a shape; the origin when it touches none.</summary>
    public static Vector3 GetMousePosOnPlane(this Camera camera, Layer layers)
    {
        var hits = new List<ShapeHit>();
        Shapes.CastRay(camera.ScreenPointToRay(Input.Pointer.Position), camera.FarClip, hits, layers);
        return hits.FirstOrDefault().Point;
    }

    /// <summary>The SHA-256 digest of a text, as 64 small hexadecimal digits.</summary>
    public static string GetSHA256Hash(this string input) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
}
