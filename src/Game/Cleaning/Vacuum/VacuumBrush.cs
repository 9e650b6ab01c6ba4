using Engine.Picture;
using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Cleaning;

/// <summary>The nozzle. While it is active it cleans the floor that it passes over, and the dirt rattles up.</summary>
public sealed class VacuumBrush : Component
{
    /// <summary>Seconds in which the rattle follows what is sucked in.</summary>
    const float RattleSeconds = 0.18f;

    /// <summary>Crumbs a second on a clean floor. At none, their effect would end.</summary>
    const float FewestCrumbs = 0.01f;

    /// <summary>Metres that it cleans, across and along the cabin.</summary>
    [Authored] Vector2 size = new(0.32f, 0.14f);

    /// <summary>Pixels of dirt a second at which the rattle is at its loudest.</summary>
    [Authored(Min = 1)] float fullIntake = 25000;

    /// <summary>What is seen of the dirt on its way in.</summary>
    [Authored] List<Particles> crumbs = [];

    /// <summary>How many of those each effect shows in a second, at most.</summary>
    [Authored(Min = 0)] float mostCrumbs = 120;

    SoundSource? rattle;
    Vector3 lastPlace;
    float loudest, intake;

    protected override void OnEnable()
    {
        (lastPlace, intake) = (Object.Position, 0);
        rattle = ESoundType.VacuumRattle.Play();
        loudest = rattle?.Volume ?? 0;
        ShowIntake();
    }

    protected override void OnDisable() => rattle.StopSound();

    protected override void LateStep()
    {
        if (Clock.Delta <= 0) return;
        float share = MathF.Min(1, Sweep(lastPlace, Object.Position) / Clock.Delta / fullIntake);
        lastPlace = Object.Position;
        intake = Maths.Lerp(intake, share, Clock.Delta / RattleSeconds);
        ShowIntake();
    }

    /// <summary>Cleans in small steps, so that a quick push or a slow frame leaves no gap in the stripe.</summary>
    int Sweep(Vector3 from, Vector3 to)
    {
        var (surfaces, half) = (VacuumDirtSurface.Active, new Vector3(size.X, 0, size.Y) / 2);
        int steps = 1 + (int)(Ground.Distance(from, to) / (size.Y / 8));
        int erased = 0;
        for (int step = 1; step <= steps; step++)
            for (int index = 0; index < surfaces.Count; index++)
                erased += surfaces[index].Erase(Vector3.Lerp(from, to, (float)step / steps), half);
        return erased;
    }

    void ShowIntake()
    {
        rattle?.Volume = loudest * MathF.Sqrt(intake);
        foreach (var effect in crumbs) effect.Rate = FewestCrumbs + intake * mostCrumbs;
    }
}
