namespace Sunmerra.Cabin;

/// <summary>
/// Shows things on their way between a hand and their place. The rules have put them there already: each is in its
/// place whenever the game looks, and elsewhere only for the picture.
/// </summary>
[Order(-200)]
public sealed class ThingsOnTheWay : Component
{
    readonly List<Transit> ways = [];

    /// <summary>Shows how something comes to its place, instead of any way that it was on.</summary>
    public void Show(Transit way)
    {
        ways.RemoveAll(other => other.Thing == way.Thing);
        way.Begin();
        ways.Add(way);
    }

    /// <summary>Where a thing is seen now, whether it is on its way or in its place.</summary>
    public (Vector3 Position, Quaternion Rotation) PlaceOf(SceneObject thing) =>
        ways.Find(way => way.Thing == thing)?.SeenAt() ?? (thing.Position, thing.Rotation);

    protected override void Step()
    {
        for (int index = ways.Count - 1; index >= 0; index--)
        {
            ways[index].PutBack();
            if (ways[index].IsOver) ways.RemoveAt(index);
        }
    }

    protected override void LateStep()
    {
        // What carries others is shown after them, but has to be in its place before.
        for (int index = ways.Count - 1; index >= 0; index--) ways[index].Displace();
    }

    protected override void OnDisable()
    {
        ways.ForEach(way => way.PutBack());
        ways.Clear();
    }
}
