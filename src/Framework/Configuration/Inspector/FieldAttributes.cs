namespace Tervani;

/// <summary>Tells an editor how to draw or check a field. It changes nothing in play.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class PropertyAttribute : Attribute;

/// <summary>The field must be filled in.</summary>
public sealed class HighlightIfNullOrEmptyAttribute : PropertyAttribute
{
    public bool HighlightIfCorrect { get; set; }
}

public sealed class HideInInspectorAttribute : PropertyAttribute;

public sealed class DisableEditAttribute : PropertyAttribute;

public sealed class DisplayAsLabelAttribute : PropertyAttribute;

public sealed class DateTimeFormatAttribute : PropertyAttribute;

public sealed class TimeSpanFormatAttribute : PropertyAttribute;
