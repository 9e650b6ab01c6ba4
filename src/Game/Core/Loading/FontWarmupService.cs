using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Has the flight display's letters rasterised ahead. Each child is a label in one of its fonts.</summary>
public sealed class FontWarmupService : WarmupService
{
    /// <summary>The characters to rasterise; by default all that ASCII can print.</summary>
    [Authored] string charset = string.Concat(Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code));

    protected override void Prepare(SceneObject specimen)
    {
        var label = specimen.Require<Label>();
        (label.Plain, label.Text) = (true, charset);
    }
}
