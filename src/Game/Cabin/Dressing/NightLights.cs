using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Under a night sky the cabin is dimmed from take-off to arrival, and some reading lamps are lit.</summary>
public sealed class NightLights : Component
{
    const string BeamName = "reading_light_";

    /// <summary>Metres along the floor within which a lamp belongs to a row.</summary>
    const float RowReach = 0.4f;

    /// <summary>The cabin's light.</summary>
    [Authored] Lighting lighting = null!;

    /// <summary>The sky of a night flight.</summary>
    [Authored] Sky nightSky = null!;

    /// <summary>The light while it is dimmed.</summary>
    [Authored] Mood dimmed = null!;

    /// <summary>What holds the beams of the reading lamps.</summary>
    [Authored] SceneObject fuselage = null!;

    /// <summary>The share of the lamps that are lit.</summary>
    [Authored(Min = 0, Max = 1)] float litShare = 0.22f;

    readonly Scope whileDimmed = new();

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.TakeoffStarted, Dim, WhileEnabled);
        EventManager.Subscribe<SectionStart>(begun =>
        {
            if (begun.Section == Section.EndFlight) whileDimmed.Dispose();
        }, WhileEnabled);
        WhileEnabled.Add(whileDimmed.Dispose);
    }

    static bool IsOverARow(SceneObject beam) =>
        SeatController.All.Any(seat => MathF.Abs(seat.Object.Position.Z - beam.Position.Z) < RowReach);

    void Dim()
    {
        if (lighting.Sky != nightSky) return;
        lighting.Mood = dimmed;
        whileDimmed.Add(() => lighting.Mood = nightSky.Mood);

        foreach (var beam in fuselage.Subtree().Where(part => part.Name.StartsWith(BeamName) && IsOverARow(part)))
        {
            if (Chance.Value >= litShare) continue;
            beam.SetActive(true);
            whileDimmed.Add(() => beam.IfAlive()?.SetActive(false));
        }
    }
}
