using Engine.Interface;
using Sunmerra.Cabin;

namespace Sunmerra.Hud;

/// <summary>Shows on its image the city that lies outside the cabin's windows, if there is one.</summary>
public sealed class ArrivalSkyline : Component
{
    [Child(".")] Image image = null!;

    protected override void OnEnable()
    {
        var skyline = World.First<PanaromicController>()?.Shown;
        image.Sprite = skyline is null ? null : new Sprite(skyline);
    }
}
