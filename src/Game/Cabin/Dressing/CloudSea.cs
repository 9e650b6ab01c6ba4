using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>While it is enabled, the aircraft flies above the clouds, and its children drift past.</summary>
public sealed class CloudSea : Component
{
    /// <summary>Whose sky gets the sea of clouds.</summary>
    [Authored] Lighting lighting = null!;

    /// <summary>How fast the sea passes.</summary>
    [Authored] Vector2 drift = new(0, 0.03f);

    /// <summary>Metres a second at which the near clouds pass.</summary>
    [Authored(Min = 0)] float speed = 45;

    /// <summary>Metres behind the aircraft at which a cloud starts again as far ahead.</summary>
    [Authored(Min = 1)] float reach = 600;

    protected override void OnEnable()
    {
        var calm = lighting.CloudDrift;
        (lighting.IsAboveClouds, lighting.CloudDrift) = (true, drift);
        WhileEnabled.Add(() => (lighting.IsAboveClouds, lighting.CloudDrift) = (false, calm));
    }

    protected override void Step()
    {
        foreach (var cloud in Object.Children)
        {
            float z = cloud.LocalPosition.Z - speed * Clock.Delta;
            cloud.LocalPosition = cloud.LocalPosition with { Z = Maths.Repeat(z + reach, 2 * reach) - reach };
        }
    }
}
