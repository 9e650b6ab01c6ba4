using Engine.Picture;

namespace Engine.Interface;

/// <summary>Gives the floating signs their places once the camera has moved, the nearest first.</summary>
sealed class SignLayout : WorldSystem
{
    readonly FreeRoom room = new();
    readonly List<FloatingSign> signs = [];

    public override Phase Phase => Phase.Layout;

    public override void Step()
    {
        if (Roster<FloatingSign>.Members is not [_, ..] members || Camera.Main is not { } camera) return;

        var view = camera.View;
        signs.Clear();
        signs.AddRange(members);
        foreach (var sign in signs) sign.Measure(view);
        signs.Sort(static (one, other) => one.Precedence.CompareTo(other.Precedence));

        World.Local<InterfaceSystem>().LayOut();
        room.Reset();
        foreach (var face in Roster<KeptInSight>.Members)
            if (face.AreaIn(view) is { } area) room.Spare(area, Ground.Distance(view.Position, face.Object.Position));
        var (nearer, isAnyNear) = (0, false);
        foreach (var sign in signs)
        {
            sign.Queue(ref nearer, ref isAnyNear);
            sign.Settle(view, room);
        }
    }
}
