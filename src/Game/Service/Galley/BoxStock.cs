using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>The items that lie ready in a box, and the stand-ins that show how full it is.</summary>
sealed class BoxStock(SceneObject box, Template template, IReadOnlyList<SceneObject> display)
{
    readonly Queue<ServedItem> items = [];

    public int Capacity => display.Count;

    public int Count => items.Count;

    /// <summary>What shows the item that was put in last.</summary>
    public SceneObject Topmost => display[Math.Max(0, Capacity - Count)];

    public void FillUpTo(int count)
    {
        while (items.Count < count) Put(template.Spawn<ServedItem>(box));
    }

    /// <summary>The next item, in the place of the stand-in that goes with it.</summary>
    public ServedItem Take()
    {
        var item = items.Dequeue();
        var place = display[Math.Max(0, Capacity - 1 - Count)];
        item.Object.SetPose(place.Position, place.Rotation);
        // Large meals are seen smaller there, or they would not fit in.
        item.PackedSize = (place.GetInChildren<HandGrip>()?.Object ?? place).WorldScale.X;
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

    void Show()
    {
        for (int index = 0; index < display.Count; index++) display[index].SetActive(index >= Capacity - items.Count);
    }
}
