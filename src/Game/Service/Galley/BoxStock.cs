using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>The items that lie ready in a box, and the stand-ins that show how full it is.</summary>
sealed class BoxStock(SceneObject box, Template template, IReadOnlyList<SceneObject> display)
{
    const int Capacity = 5;

    readonly Queue<ServedItem> items = [];
    readonly (Vector3 Position, Quaternion Rotation, Vector3 Scale)[] places =
        [.. display.Select(one => (one.LocalPosition, one.LocalRotation, one.LocalScale))];
    Vector3 fullScale;
    int drawn;

    public int Count => items.Count;

    /// <summary>Where a hand takes one.</summary>
    public (Vector3 Position, Quaternion Rotation) Goal { get; set; }

    /// <summary>By which share of the way there one is drawn out of the others.</summary>
    public float DrawnBy { get; private set; }

    /// <summary>What is handed out next.</summary>
    public ServedItem? First => items.TryPeek(out var item) ? item : null;

    /// <summary>What shows the item that was put in last.</summary>
    public SceneObject Topmost => display[Top];

    /// <summary>The same as it looks at present.</summary>
    public SceneObject TopmostLook => LookOf(Topmost);

    int Top => Math.Max(0, Capacity - Count);

    public void Refill()
    {
        while (items.Count < Capacity) Put(template.Spawn<ServedItem>(box));
    }

    /// <summary>The next item, in the place of the stand-in that goes with it.</summary>
    public ServedItem Take()
    {
        var item = items.Dequeue();
        var place = display[Math.Max(0, Capacity - 1 - Count)];
        item.Object.SetPose(place.Position, place.Rotation);
        item.PackedSize = LookOf(place).WorldScale.X;
        item.Object.SetActive(true);
        Show();
        return item;
    }

    public void Put(ServedItem item)
    {
        item.ResetForPool();
        item.Object.SetActive(false);
        item.Object.SetParent(box, keepWorldPose: false);
        items.Enqueue(item);
        Show();
    }

    /// <summary>The topmost is the one to draw out from now on; one that was out before is back in its place.</summary>
    public void BeginToDraw()
    {
        Draw(0);
        drawn = Top;
        fullScale = Topmost.LocalScale / LookOf(Topmost).WorldScale;
    }

    /// <summary>Draws it out by a share of the way, and as large as it is in the hand.</summary>
    public void Draw(float share)
    {
        var (thing, place) = (display[drawn], places[drawn]);
        (thing.LocalPosition, thing.LocalRotation) = (place.Position, place.Rotation);
        thing.LocalScale = Vector3.Lerp(place.Scale, fullScale, DrawnBy = share);
        (thing.Get<Foreground>() ?? thing.Add<Foreground>()).Enabled = share > 0;
        if (share == 0) return;
        thing.SetPose(
            Vector3.Lerp(thing.Position, Goal.Position, share),
            Quaternion.Slerp(thing.Rotation, Goal.Rotation, share));
    }

    /// <summary>Some are made smaller than the items, or they would not fit in.</summary>
    static SceneObject LookOf(SceneObject standIn) => standIn.GetInChildren<HandGrip>()?.Object ?? standIn;

    void Show()
    {
        for (int index = 0; index < display.Count; index++) display[index].SetActive(index >= Capacity - items.Count);
    }
}
