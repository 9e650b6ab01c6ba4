namespace Sunmerra.Service;

/// <summary>The items that lie ready in a box, and the stand-ins that show how full it is.</summary>
sealed class BoxStock(SceneObject box, Template template, IReadOnlyList<SceneObject> display)
{
    const int Capacity = 5;

    /// <summary>Metres by which a hand lifts one out of the others.</summary>
    const float Lifted = 0.11f;

    readonly Queue<ServedItem> items = [];
    readonly Vector3[] places = [.. display.Select(one => one.LocalPosition)];
    int lifted;

    public int Count => items.Count;

    /// <summary>By which share of the way one is lifted.</summary>
    public float LiftedBy { get; private set; }

    /// <summary>What is handed out next.</summary>
    public ServedItem? First => items.TryPeek(out var item) ? item : null;

    /// <summary>What shows the item that was put in last.</summary>
    public SceneObject Topmost => display[Top];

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
        item.PackedSize = place.LocalScale.X;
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

    /// <summary>The topmost is the one to lift from now on; one that was lifted before is back in its place.</summary>
    public void BeginToLift()
    {
        Lift(0);
        lifted = Top;
    }

    /// <summary>Lifts it by a share of the way.</summary>
    public void Lift(float share) =>
        display[lifted].LocalPosition = places[lifted] + Vector3.UnitY * Lifted * (LiftedBy = share);

    void Show()
    {
        for (int index = 0; index < display.Count; index++) display[index].SetActive(index >= Capacity - items.Count);
    }
}
