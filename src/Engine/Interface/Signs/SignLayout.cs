using Engine.Picture;

namespace Engine.Interface;

/// <summary>Gives the floating signs their places once the camera has moved.</summary>
sealed class SignLayout : WorldSystem
{
    readonly FreeRoom room = new();

    public override Phase Phase => Phase.Layout;

    public override void Step()
    {
        if (Roster<FloatingSign>.Members is not [_, ..] signs || Camera.Main is not { } camera) return;
        World.Local<InterfaceSystem>().LayOut();
        room.Reset();
        foreach (var sign in signs) sign.Settle(camera.View, room);
    }
}
