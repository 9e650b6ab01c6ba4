using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Gate;

/// <summary>Somebody who flew in waves from the galley as a flight begins, and goes home by the rear door.</summary>
public sealed class CrewHandover : Component
{
    /// <summary>Metres within which the player would have to squeeze past.</summary>
    const float TooNear = 8;

    const float WalkSpeed = 1.6f, TurnSeconds = 0.35f;

    static readonly StateId Wave = "Wave", Leave = "Leave";

    /// <summary>Who it is if the player is the man, so that nobody waves to himself.</summary>
    [Authored] ModelFile besideHim = null!;

    /// <summary>Seconds before the first wave, while the picture fades in, and from then until it is time to go.</summary>
    [Authored(Min = 0)] float waitSeconds = 0.3f, waveSeconds = 5;

    /// <summary>The way out.</summary>
    [Authored] SceneObject door = null!;

    [Child(".")] Figure figure = null!;
    [Child(".")] Animator animator = null!;

    protected override void OnEnable() => EventManager.Subscribe<SceneLoadedEvent>(_ => Run(SayGoodbye()), WhileEnabled);

    static bool IsPlayerNear(Vector3 place) =>
        ObjectManager.Instance.FirstPersonController is { } player && Ground.Distance(player.Object.Position, place) < TooNear;

    IEnumerator<Wait> SayGoodbye()
    {
        if (IPlayerRecord.Current?.Gender == EPlayerGender.Male) figure.Body = besideHim;
        yield return Wait.Seconds(waitSeconds);
        animator.CrossFade(Wave, 0.2f);
        var end = Clock.Time + waveSeconds;
        yield return Wait.Until(() => Clock.Time > end || IsPlayerNear(Object.Position));

        animator.CrossFade(Leave, 0.3f);
        var way = door.Position - Object.Position;
        Object.TweenLocalEuler(new(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0), TurnSeconds);
        Object.TweenMove(door.Position, way.Length() / WalkSpeed).Eased(Ease.InOutSine).OnComplete(Object.Destroy);
    }
}
