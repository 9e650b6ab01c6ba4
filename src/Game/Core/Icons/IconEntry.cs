using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>One icon in its colourings.</summary>
[Authored]
public sealed class IconEntry
{
    /// <summary>What it stands for.</summary>
    public GameIconId Id { get; init; }

    /// <summary>The picture for bubbles.</summary>
    public Sprite? Colored { get; init; }

    /// <summary>The symbol for buttons and task rows.</summary>
    public Sprite? White { get; init; }

    /// <summary>The symbol for light grounds.</summary>
    public Sprite? Black { get; init; }

    /// <summary>If this icon maps to a passenger order, set the matching OrderType bit.</summary>
    public OrderType OrderType { get; init; }

    /// <summary>The wanted colouring, else the nearest that exists.</summary>
    public Sprite? Pick(IconVariant variant) => variant switch
    {
        IconVariant.Colored => Colored ?? White,
        IconVariant.White => White ?? Colored,
        _ => Black ?? White ?? Colored,
    };
}
