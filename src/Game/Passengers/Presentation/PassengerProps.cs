using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>The things that one passenger holds and wears. Each is made when it is first needed.</summary>
public sealed class PassengerProps : Component
{
    /// <summary>Their looks and places.</summary>
    [Authored] PropCatalog catalog = null!;

    readonly Dictionary<Prop, SceneObject> made = [];
    readonly List<Prop> putAside = [];

    /// <summary>Whether nothing is shown.</summary>
    public bool IsEmpty => !made.Values.Any(prop => prop.IsActiveSelf);

    public bool IsShown(Prop prop) => Find(prop) is not null;

    /// <summary>A prop that is shown.</summary>
    public SceneObject? Find(Prop prop) => made.GetValueOrDefault(prop) is { IsActiveSelf: true } shown ? shown : null;

    /// <summary>How a prop looks and where it goes.</summary>
    public PropPlace PlaceOf(Prop prop) => catalog.Props[prop];

    /// <summary>Shows a prop in its place or, for a mirrored pose, in the other hand.</summary>
    public SceneObject Show(Prop prop, bool mirrored = false)
    {
        var place = catalog.Props[prop];
        if (!made.TryGetValue(prop, out var shown))
        {
            shown = place.Model is { } model ? Model.Spawn(model, Object).Object : new SceneObject("", Object);
            made[prop] = shown;
            shown.Name = prop.ToString();
            if (WaterLevel.IsFor(shown)) shown.Add<WaterLevel>();
        }

        var bone = (place.On, mirrored) switch
        {
            (Bone.HandL, true) => Bone.HandR,
            (Bone.HandR, true) => Bone.HandL,
            _ => place.On,
        };
        var (at, turn) = (place.Position, place.Rotation);
        Tween.KillAll(shown);
        shown.SetParent(bone is { } carrier ? Object.Require<Figure>().Socket(carrier) : Object, keepWorldPose: false);
        shown.LocalPosition = mirrored ? at with { X = -at.X } : at;
        shown.LocalRotation = mirrored ? turn with { Y = -turn.Y, Z = -turn.Z } : turn;
        shown.LocalScale = place.Scale;
        shown.SetActive(true);
        if (place.Radius > 0) Object.Require<Figure>().Grasp(bone!.Value, shown, place.Radius, place.Rim);
        TellAnimator(prop, isThere: true);
        return shown;
    }

    /// <summary>Empties both hands until <see cref="TakeUpAgain"/>.</summary>
    public void PutAside()
    {
        var figure = Object.Require<Figure>();
        var (left, right) = (figure.Socket(Bone.HandL), figure.Socket(Bone.HandR));
        foreach (var (prop, thing) in made)
        {
            if (!thing.IsActiveSelf || (thing.Parent != left && thing.Parent != right)) continue;
            putAside.Add(prop);
            thing.SetActive(false);
        }
    }

    /// <summary>Brings back what was in the hands, unless it was hidden meanwhile.</summary>
    public void TakeUpAgain()
    {
        foreach (var prop in putAside) Show(prop);
        putAside.Clear();
    }

    /// <summary>Shows or hides a prop.</summary>
    public void Set(Prop prop, bool isShown)
    {
        if (isShown) Show(prop);
        else Hide(prop);
    }

    /// <summary>Hides props, whether they are shown or not.</summary>
    public void Hide(params ReadOnlySpan<Prop> props)
    {
        foreach (var prop in props)
        {
            made.GetValueOrDefault(prop)?.SetActive(false);
            putAside.Remove(prop);
            TellAnimator(prop, isThere: false);
        }
    }

    /// <summary>Hides all that is shown.</summary>
    public void HideAll()
    {
        foreach (var prop in made.Keys) Hide(prop);
    }

    void TellAnimator(Prop prop, bool isThere)
    {
        if (catalog.Props[prop].Parameter is { } parameter) Object.Require<Animator>().SetBool(parameter, isThere);
    }
}
