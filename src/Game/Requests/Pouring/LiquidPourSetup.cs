using Engine.Picture;

namespace Sunmerra.Requests;

public enum LiquidPourVariant
{
    Coffee,
    Whiskey,
    Wine,
}

/// <summary>The props of one kind of pour, authored where they stand while it pours, and its timing.</summary>
[Authored]
public sealed class LiquidPourSetup
{
    /// <summary>The cup or glass. Without one nothing is poured.</summary>
    public SceneObject? Vessel { get; init; }

    /// <summary>The drink in the vessel, which grows from its origin.</summary>
    public SceneObject? Liquid { get; init; }

    /// <summary>The pot or bottle.</summary>
    public SceneObject? Pot { get; init; }

    /// <summary>The stream.</summary>
    public Particles? PourParticle { get; init; }

    /// <summary>The vessel's lid, which closes by moving to its origin.</summary>
    public SceneObject? Cap { get; init; }

    /// <summary>The vessel's sleeve, which does the same.</summary>
    public SceneObject? Handle { get; init; }

    /// <summary>Seconds in which the item flies from its shelf to the player.</summary>
    [Authored(Min = 0)] public float TableToHandDuration { get; init; } = 0.5f;

    /// <summary>Seconds of filling.</summary>
    [Authored(Min = 0)] public float FillDuration { get; init; } = 1;

    /// <summary>Seconds in which the lid closes.</summary>
    [Authored(Min = 0)] public float CapCloseDuration { get; init; } = 0.3f;

    /// <summary>Seconds in which the sleeve slides on.</summary>
    [Authored(Min = 0)] public float HandleCloseDuration { get; init; } = 0.5f;

    /// <summary>Seconds in which the pot slides out of view.</summary>
    [Authored(Min = 0)] public float PotHideDuration { get; init; } = 0.5f;

    /// <summary>The local x at which it is out of view.</summary>
    public float PotHideLocalX { get; init; } = -1;

    /// <summary>Seconds in which the vessel flies to a passenger.</summary>
    [Authored(Min = 0)] public float VesselToPassengerDuration { get; init; } = 0.5f;

    /// <summary>How full the vessel gets, out of 100.</summary>
    [Authored(Min = 0, Max = 100)] public float FillTargetWeight { get; init; } = 80;

    /// <summary>The vessel's width at its bottom, as a share of that at the brim.</summary>
    [Authored(Min = 0, Max = 1)] public float BottomWidth { get; init; }

    /// <summary>Lets the drink stand so high, out of 100, and as wide as the vessel is there.</summary>
    internal void ShowLevel(float weight)
    {
        float level = weight / 100, width = float.Lerp(BottomWidth, 1, MathF.Sqrt(level));
        Liquid?.SetActive(level > 0);
        if (level > 0) Liquid?.LocalScale = new(width, level, width);
    }
}
