using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.PlayerBody;

/// <summary>The hand scanner: it goes out to a ticket, beeps and comes back. It rests where this object is.</summary>
public sealed class BoardingPassScanner : Component
{
    /// <summary>Metres between the nozzle and the ticket.</summary>
    [Authored(Min = 0)] float scanDistanceAlongNormal = 0.12f;

    /// <summary>Seconds of the way there, and of the way back.</summary>
    [Authored(Min = 0.01)] float scanTravelDuration = 0.25f;

    /// <summary>Seconds at the ticket.</summary>
    [Authored(Min = 0.05)] float scanHoldDuration = 0.5f;

    /// <summary>Its pivot lies in the nozzle.</summary>
    [Child] SceneObject scanProp = null!;

    [Child] Particles scanParticle = null!;

    Sequence? scan;

    /// <summary>Whether it is out of the pocket.</summary>
    public bool IsScanning => scan is { IsRunning: true };

    /// <summary>Done when the scanner starts back, or is put away before that.</summary>
    public Task Scan(SceneObject ticket)
    {
        PutAway();
        scanProp.SetActive(true);
        var (position, rotation) = BoardingPassScanPose.Compute(scanProp.Position, ticket, scanDistanceAlongNormal);
        var read = new Promise();
        scan = new Sequence(this)
            .Append(Travel(from: 0, to: 1).Eased(Ease.OutQuad))
            .Call(Beep)
            .Pause(scanHoldDuration)
            .Call(StopReading)
            .Append(Travel(from: 1, to: 0).Eased(Ease.InOutQuad));
        scan.OnComplete(PutAway).OnKilled(StopReading);
        return read.Wait(Lifetime);

        Tween Travel(float from, float to) => Tween.Value(this, from, to, scanTravelDuration, share => scanProp.SetPose(
            Vector3.Lerp(Object.Position, position, share), Quaternion.Slerp(Object.Rotation, rotation, share)));

        void StopReading()
        {
            scanParticle.Stop();
            read.Fulfil();
        }
    }

    /// <summary>Ends a scan at once, wherever it has got to.</summary>
    public void PutAway()
    {
        scan?.Kill();
        scanParticle.Clear();
        (scanProp.LocalPosition, scanProp.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        scanProp.SetActive(false);
    }

    void Beep()
    {
        ESoundType.CreditCardBeep.Play();
        scanParticle.Play();
    }
}

/// <summary>Where a scanner reads a ticket from.</summary>
public static class BoardingPassScanPose
{
    /// <summary>Beyond this cosine a direction is too near the upright to be told from it.</summary>
    const float NearlyParallel = 0.95f;

    /// <summary>On the scanner's side of the ticket, looking at it. A ticket's forward leaves its face.</summary>
    public static (Vector3 Position, Quaternion Rotation) Compute(Vector3 scanner, SceneObject ticket, float distance)
    {
        var normal = Vector3.Dot(scanner - ticket.Position, ticket.Forward) < 0 ? -ticket.Forward : ticket.Forward;
        var up = MathF.Abs(normal.Y) > NearlyParallel ? Vector3.UnitX : Vector3.UnitY;
        return (ticket.Position + normal * MathF.Max(0, distance), Rotations.Look(-normal, up));
    }
}
