using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>Announces the next phase of the flight to the HUD.</summary>
public sealed class SectionTask : InstantTask
{
    /// <summary>The phase that starts.</summary>
    [Authored] public Section Section { get; init; }

    /// <summary>The header's text. "Special Request" and "BOARDING" also bound the special-request round.</summary>
    [Authored] public string SectionName { get; init; } = "";

    /// <summary>The header's icon.</summary>
    [Authored] public Sprite? SectionIcon { get; init; }

    /// <summary>The header's background.</summary>
    [Authored] public Sprite? HeaderSprite { get; init; }

    public override bool IsWork => false;

    protected override void Run(TaskRunner runner) =>
        EventManager.Trigger(new SectionStart(SectionName, SectionIcon, HeaderSprite, Section));
}
