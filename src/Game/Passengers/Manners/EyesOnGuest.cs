using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>Focuses the player's eyes on a guest, so that what is far behind them is blurred.</summary>
sealed class EyesOnGuest(Camera camera)
{
    /// <summary>Degrees from the line of sight beyond which the eyes see all the others sharply.</summary>
    const float Aside = 60;

    /// <summary>About half the seconds that it takes.</summary>
    const float Lag = 0.2f;

    /// <summary>One over the metres to what is seen most sharply, or 0 if all is.</summary>
    float nearness;

    float speed;

    /// <summary>Does it for one frame.</summary>
    /// <param name="guest">Nobody, if all is to be seen again.</param>
    public void RestOn(NpcPassenger? guest)
    {
        var eyes = camera.Object;
        var way = guest is null ? default : guest.Object.Require<Figure>().PlaceOf(Bone.Head) - eyes.Position;
        bool isInSight = guest is not null && Maths.Angle(eyes.Forward, way) < Aside;
        nearness = Maths.SmoothDamp(nearness, isInSight ? 1 / way.Length() : 0, ref speed, Lag, Clock.Delta);
        camera.Focus = nearness == 0 ? 0 : 1 / nearness;
    }
}
