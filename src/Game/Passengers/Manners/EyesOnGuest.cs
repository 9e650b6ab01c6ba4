using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets the player's eyes rest on a guest: what is far behind them is out of focus, and from a step away
/// a little less is seen of what is around.
/// </summary>
sealed class EyesOnGuest(Camera camera, CameraFovControl view)
{
    /// <summary>How fast the eyes focus, and one over the 50 metres from which on nothing is blurred.</summary>
    const float Focusing = 5, Faint = 0.02f;

    /// <summary>
    /// Metres up to which a guest is seen with all that is around, and the least share of it that is seen otherwise.
    /// </summary>
    const float Close = 1.2f, LeastShare = 0.88f;

    /// <summary>
    /// Degrees from the line of sight within which the eyes rest on somebody, and beyond which they see all the others
    /// sharply.
    /// </summary>
    const float InSight = 25, Aside = 60;

    /// <summary>About half the seconds that it takes.</summary>
    const float Lag = 0.13f;

    float focus, speed;

    /// <summary>Does it for one frame.</summary>
    /// <param name="guest">Nobody, if all is to be seen again.</param>
    /// <param name="comesCloser">Whether the view narrows on them too.</param>
    public void RestOn(NpcPassenger? guest, bool comesCloser)
    {
        var eyes = camera.Object;
        var way = guest is null ? default : guest.Object.Require<Figure>().PlaceOf(Bone.Head) - eyes.Position;
        float turned = Maths.Angle(eyes.Forward, way);
        bool isSharp = guest is not null && turned < Aside;
        focus = float.Lerp(isSharp ? 1 / way.Length() : 0, focus, MathF.Exp(-Focusing * Clock.Delta));
        camera.Focus = focus < Faint ? 0 : 1 / focus;
        bool isInSight = comesCloser && turned < InSight;
        view.Share = Maths.SmoothDamp(view.Share, isInSight ? ShareFor(way.Length()) : 1, ref speed, Lag, Clock.Delta);
    }

    static float ShareFor(float metres) => Math.Clamp(Close / metres, LeastShare, 1);
}
