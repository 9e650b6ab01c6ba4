namespace Sunmerra.Cabin;

/// <summary>
/// Shows things on their way between a hand and their place. The rules have put them there already: each is in its
/// place whenever the game looks, and elsewhere only for the picture.
/// </summary>
[Order(-200)]
public sealed class ThingsOnTheWay : Component
{
    readonly List<Way> ways = [];

    /// <summary>Shows how something comes from a pose of the world to where it is now.</summary>
    /// <param name="thing">What has just been put in its place.</param>
    /// <param name="from">Where it was seen last.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="rise">Metres by which its way is arched.</param>
    /// <param name="delay">Seconds in which it stays where it was.</param>
    /// <param name="carrier">Who had it, if they may be moving on.</param>
    /// <param name="to">Where it is seen to arrive, if it is still moving there by itself.</param>
    /// <param name="until">Seconds for which it is shown, if it waits where it arrives.</param>
    /// <param name="lift">Metres by which it is lifted before it goes anywhere, out of something with walls.</param>
    /// <param name="size">How large it was seen there, against what it is now.</param>
    /// <param name="isUpright">Whether it stays as it was turned, however the carrier turns.</param>
    /// <param name="isLow">Whether it moves aside before it is raised, and so passes no face between.</param>
    public void Show(
        SceneObject thing, (Vector3 Position, Quaternion Rotation) from, float seconds, float rise, float delay = 0,
        SceneObject? carrier = null, Vector3? to = null, float until = 0, float lift = 0,
        float size = 1, bool isUpright = false, bool isLow = false)
    {
        ways.RemoveAll(way => way.Thing == thing);
        float start = Clock.Time + delay;
        ways.Add(new(
            thing, from, carrier, to, seconds, rise, start, MathF.Max(seconds, until), lift, size, isUpright, isLow));
    }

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

    sealed class Way(
        SceneObject thing, (Vector3 Position, Quaternion Rotation) from, SceneObject? carrier, Vector3? to,
        float seconds, float rise, float start, float until, float lift, float size, bool isUpright, bool isLow)
    {
        readonly (Vector3 Position, Quaternion Rotation) held = carrier is null
            ? from
            : (carrier.ToLocal(from.Position), Quaternion.Conjugate(carrier.Rotation) * from.Rotation);

        (SceneObject? Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale)? place;

        public SceneObject Thing => thing;

        public bool IsOver => !thing.IsAlive() || Clock.Time >= start + until;

        public void Displace()
        {
            if (!thing.IsAlive()) return;
            place = (thing.Parent, thing.LocalPosition, thing.LocalRotation, thing.LocalScale);
            float time = (Clock.Time - start) / seconds;
            float share = lift > 0 ? Eased(time, 0.3f, 0.7f) : Eased(time, 0, 1);
            var (position, rotation) =
                carrier.IsAlive() ? (carrier.ToWorld(held.Position), carrier.Rotation * held.Rotation) : held;
            if (isUpright) rotation = from.Rotation;
            var end = to ?? thing.Position;
            var corner = isLow ? Beside(end) : Vector3.Lerp(position, end, 0.5f) + Vector3.UnitY * rise * 2;
            var seenAt = Vector3.Lerp(Vector3.Lerp(position, corner, share), Vector3.Lerp(corner, end, share), share);
            if (lift > 0)
                seenAt.Y = float.Lerp(position.Y + lift * Eased(time, 0, 0.4f), end.Y, Eased(time, 0.6f, 1));
            thing.SetPose(seenAt, Quaternion.Slerp(rotation, thing.Rotation, share));
            if (size != 1) thing.LocalScale *= float.Lerp(size, 1, share);
        }

        /// <summary>As far from the carrier as it was held, and straight below where it goes.</summary>
        Vector3 Beside(Vector3 end) => carrier!.ToWorld(held.Position with { X = carrier.ToLocal(end).X });

        /// <summary>Whoever has taken it elsewhere since then has also placed it.</summary>
        public void PutBack()
        {
            if (thing.IsAlive() && place is var (parent, position, rotation, scale) && thing.Parent == parent)
                (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (position, rotation, scale);
            place = null;
        }

        /// <summary>How far a part of the way has got that begins and ends at two shares of its time.</summary>
        static float Eased(float time, float begin, float end) =>
            Ease.InOutQuad.At(Math.Clamp((time - begin) / (end - begin), 0, 1));
    }
}
