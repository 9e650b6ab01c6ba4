using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>One line on an outfit's card: "+5% Salary".</summary>
public sealed class BuffBadgeView : Component
{
    /// <summary>Has the names and signs.</summary>
    [Authored] BuffTypeDisplaySO buffCatalog = null!;

    [Child(".")] Label label = null!;

    /// <summary>A buff in words.</summary>
    public static string Describe(Buff buff, string name) => buff.Operation switch
    {
        BuffOperation.Multiplier => $"x{buff.Value:0.##} {name}",
        BuffOperation.Flat => $"+{MathF.Round(buff.Value)} {name}",
        _ => $"+{MathF.Round(buff.Value * 100)}% {name}",
    };

    /// <summary>Shows a buff, or hides the line.</summary>
    public void Bind(Buff? buff)
    {
        Object.SetActive(buff is not null);
        if (buff is null) return;
        var entry = buffCatalog.Get(buff.Type);
        label.Icon = entry?.Icon;
        label.Text = Describe(buff, entry is { Label.Length: > 0 } ? entry.Label : buff.Type.ToString());
    }
}
