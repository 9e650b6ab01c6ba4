using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>While it is enabled, all that wear a material show another one.</summary>
public sealed class MaterialChange : Component
{
    /// <summary>What is worn.</summary>
    [Authored] Material material = null!;

    /// <summary>What it looks like meanwhile.</summary>
    [Authored] Material look = null!;

    protected override void OnEnable()
    {
        var usual = material.Copy();
        material.CopyFrom(look);
        WhileEnabled.Add(() => material.CopyFrom(usual));
    }
}
