using Engine.Picture;

namespace Engine.Interface;

/// <summary>Once the camera has moved, looks which faces are hidden, and gives the floating signs their places.</summary>
sealed class SignLayout : WorldSystem
{
    readonly FreeRoom room = new();

    public override Phase Phase => Phase.Layout;

    public override void Step()
    {
        if (Camera.Main is not { } camera) return;
        foreach (var face in Roster<KeptInSight>.Members) face.Project(camera.View);
        foreach (var face in Roster<KeptInSight>.Members) face.Look();
        if (Roster<FloatingSign>.Members is not [_, ..] signs) return;
        World.Local<InterfaceSystem>().LayOut();
        room.Reset();
        foreach (var sign in signs) sign.Settle(camera.View, room);
    }
}
