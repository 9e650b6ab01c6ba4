using Engine.Interface;

namespace Sunmerra.Tours;

/// <summary>Where the guide's card stands; by default, where the step before left it.</summary>
public enum TutorialPanelPosition
{
    Default, TopLeft, MiddleLeft, BottomLeft, BottomMiddle, BottomRight, MiddleRight, TopRight, TopMiddle,
}

/// <summary>Ties a key of a tour's steps to the screen that they are about.</summary>
[Authored]
public sealed class SpotlightBinding
{
    /// <summary>The key by which the steps name the screen.</summary>
    public string Key { get; init; } = "";

    /// <summary>What is lit.</summary>
    public Element Target { get; init; } = null!;

    /// <summary>Where the card stands clear of it.</summary>
    public TutorialPanelPosition PanelPosition { get; init; }

    /// <summary>The names of the controls, the target or in it, that the finger visits.</summary>
    public List<string> Hands { get; init; } = [];

    /// <summary>Those of them that show now; rows and cards are made while the game runs.</summary>
    internal List<Control> FindHands()
    {
        var shown = Target.Object.AllInChildren<Control>();
        return [.. Hands.Select(name => shown.Find(control => control.Object.Name == name)).OfType<Control>()];
    }
}
