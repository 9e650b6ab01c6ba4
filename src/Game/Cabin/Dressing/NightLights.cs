using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>
/// Under a night sky some reading lamps welcome the guests. From take-off to arrival the cabin is dimmed, and others
/// are lit.
/// </summary>
public sealed class NightLights : Component
{
    const string BeamName = "reading_light_";

    /// <summary>Metres along the floor within which a lamp belongs to a row.</summary>
    const float RowReach = 0.4f;

    /// <summary>One lamp in so many is lit at the gate, which puts it over another seat in each row.</summary>
    const int Between = 7;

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

    readonly Scope atTheGate = new(), whileDimmed = new();

    protected override void OnEnable()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        WhileEnabled.Add(() => Scenes.ActiveChanged -= OnActiveSceneChanged);
        EventManager.Subscribe(Consts.EventNames.TakeoffStarted, Dim, WhileEnabled);
        EventManager.Subscribe<SectionStart>(begun =>
        {
            if (begun.Section == Section.EndFlight) whileDimmed.Dispose();
        }, WhileEnabled);
        WhileEnabled.Add(atTheGate.Dispose);
        WhileEnabled.Add(whileDimmed.Dispose);
    }

    static bool IsOverARow(SceneObject beam) =>
        SeatController.All.Any(seat => MathF.Abs(seat.Object.Position.Z - beam.Position.Z) < RowReach);

    // The flight's sky is chosen at the same moment.
    void OnActiveSceneChanged(Scene former, Scene active)
    {
        if (active == Object.Scene) After(0, Welcome);
    }

    void Welcome()
    {
        var lamp = 0;
        if (lighting.Sky == nightSky && lighting.Mood != dimmed) Light(() => ++lamp % Between == 0, atTheGate);
    }

    void Dim()
    {
        atTheGate.Dispose();
        if (lighting.Sky != nightSky) return;
        lighting.Mood = dimmed;
        whileDimmed.Add(() => lighting.Mood = nightSky.Mood);
        Light(() => Chance.Value < litShare, whileDimmed);
    }

    void Light(Func<bool> isNextLit, Scope until)
    {
        foreach (var beam in fuselage.Subtree().Where(part => part.Name.StartsWith(BeamName) && IsOverARow(part)))
        {
            if (!isNextLit()) continue;
            beam.SetActive(true);
            until.Add(() => beam.IfAlive()?.SetActive(false));
        }
    }
}
