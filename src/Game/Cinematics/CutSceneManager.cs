using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Cinematics;

/// <summary>
/// The intro flight, made of tweens: pushback, taxiing, take-off. The player, if there is one, rides along.
/// </summary>
public sealed class CutSceneManager : LocalSingleton<CutSceneManager>
{
    const float BlackSeconds = 5;

    /// <summary>The aircraft.</summary>
    [Authored] SceneObject planeTransform = null!;

    /// <summary>The camera for the ground.</summary>
    [Authored] SceneObject cutSceneCamera = null!;

    /// <summary>The camera for the climb: it starts on the aircraft, then stays behind.</summary>
    [Authored] SceneObject cutSceneCamera2 = null!;

    int counter;

    /// <summary>Plays the intro, the first time it is called.</summary>
    public void CutSceneStart()
    {
        if (counter++ == 0) CutScene1Start();
    }

    /// <summary>The aircraft that it flies.</summary>
    public SceneObject Aircraft => planeTransform;

    /// <summary>Plays the intro; it takes 41 seconds.</summary>
    public void CutScene1Start()
    {
        var player = ObjectManager.InstanceIfExists?.FirstPersonController;
        player?.Object.SetParent(planeTransform);
        player?.DisableController();
        cutSceneCamera.SetActive(true);

        Flight()
            .CallAt(20, () => ESoundType.JetEngine.Play())
            .CallAt(29, () => cutSceneCamera2.SetActive(true))
            .CallAt(32, () => cutSceneCamera2.SetParent(null))
            .CallAt(38, () => IPlayerDisplay.Current?.SetBlackForSeconds(BlackSeconds))
            .CallAt(40, LevelOut)
            .CallAt(41, () =>
            {
                IPlayerDisplay.Current?.EnabledCrosshair(true);
                player?.EnableController();
            });
    }

    Sequence Flight() => new Sequence(this)
        .Insert(0, Move(new(0, 0, -20), 8.5f, Ease.InOutCubic))
        .Insert(2.5f, Turn(Vector3.UnitY, 90, 8.5f))
        .Insert(2.5f, Move(new(-40, 0, 0), 8.5f, Ease.InOutCubic))
        .Insert(11, Move(new(40, 0, 0), 10, Ease.InOutCubic))
        .Insert(11, Turn(Vector3.UnitY, 90, 10))
        .Insert(13, Move(new(0, 0, -50), 7, Ease.InSine))
        .Insert(21, Move(new(0, 0, -250), 5, Ease.InCubic))
        .Insert(26, Move(new(0, 0, -1000), 10, Ease.Linear))
        .Insert(26, Move(new(0, 300, 0), 10, Ease.InSine))
        .Insert(26, Turn(Vector3.UnitX, -10, 1));

    Tween Move(Vector3 metres, float seconds, Ease ease) =>
        InSteps(seconds, share => planeTransform.Position += metres * share).Eased(ease);

    Tween Turn(Vector3 axis, float degrees, float seconds) =>
        InSteps(seconds, share => planeTransform.LocalRotation *= Rotations.About(axis, degrees * share))
            .Eased(Ease.InOutCubic);

    /// <summary>Hands out only what has been added since the last frame, so that tweens that overlap add up.</summary>
    Tween InSteps(float seconds, Action<float> add)
    {
        var done = 0f;
        return Tween.Progress(this, seconds, share =>
        {
            add(share - done);
            done = share;
        });
    }

    void LevelOut()
    {
        planeTransform.Rotation = Quaternion.Identity;
        cutSceneCamera.SetActive(false);
        cutSceneCamera2.SetActive(false);
    }
}
